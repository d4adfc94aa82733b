import {router} from 'expo-router';
import {StyleSheet, Text} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useReportBlockMenu} from '@/account/useReportBlockMenu';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {type AlertButton, showAlert} from '@/kit/showAlert';
import {authorName} from './postTexts';
import type {FeedPost} from './readFeed';

interface Props {
  post: FeedPost;
  isMine: boolean;
  /** Without it the menu offers no deletion. */
  onDelete?: () => void;
}

const CANCEL: AlertButton = {text: 'Vazgeç', style: 'cancel'};

/** The three dots of a post, with what its author, an operator or any other member may do. */
export function PostMenu({post, isMine, onDelete}: Props) {
  const isAdmin = useBlocks(state => state.isAdmin);
  const about = useReportBlockMenu(isMine ? null : {id: post.author_id, name: authorName(post), postId: post.id});
  if (isMine && !onDelete) return null;

  const remove = () => onDelete?.();
  const askToDelete = () =>
    ask('Gönderi silinsin mi?', 'Beğeniler ve yorumlar da silinir. Bu işlem geri alınamaz.', 'Sil', remove);
  const askToRemove = () =>
    ask('Gönderiyi kaldır', 'Yönetici olarak kaldırılacak; beğeniler ve yorumlar da silinir.', 'Kaldır', remove);
  const edit = () => router.push({pathname: '/new-post', params: {edit: post.id}});

  function open() {
    if (isMine) {
      showAlert('Gönderi', undefined, [
        ...(post.result ? [] : [{text: 'Düzenle', onPress: edit}]),
        {text: 'Gönderiyi sil', style: 'destructive', onPress: askToDelete},
        CANCEL,
      ]);
    } else if (isAdmin && onDelete) {
      showAlert('Gönderi', undefined, [
        {text: 'Şikâyet et / engelle', onPress: about.open},
        {text: 'Gönderiyi kaldır (yönetici)', style: 'destructive', onPress: askToRemove},
        CANCEL,
      ]);
    } else about.open();
  }
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Seçenekler"
        hitSlop={6}
        style={styles.button}
        onPress={open}
      >
        <Text style={styles.icon}>
          <Ic name="ellipsis-horizontal" size={20} />
        </Text>
      </Pressable>
      {about.modal}
    </>
  );
}

const styles = StyleSheet.create({
  button: {width: 36, height: 36, alignItems: 'center', justifyContent: 'center'},
  icon: {color: color.faint},
});
