import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useReportBlockMenu} from '@/account/useReportBlockMenu';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {type AlertButton, showAlert} from '@/kit/showAlert';
import {useAsOf} from '@/kit/useNow';
import type {FeedComment} from './comments';
import {timeAgo} from './feedPosts';
import {openMember} from './openMember';

interface Props {
  comment: FeedComment;
  myId: string | null;
  /** Whether the viewer wrote the post above. */
  isPostOwner: boolean;
  onLike: (comment: FeedComment) => void;
  onRemove: (comment: FeedComment) => void;
  onPin: (comment: FeedComment) => void;
}

export const CommentRow = memo(function CommentRow({comment, myId, isPostOwner, onLike, onRemove, onPin}: Props) {
  const {author, author_id, body, pinned, created_at, likedByMe, likeCount} = comment;
  const name = author?.full_name ?? 'Oyuncu';
  const mine = author_id === myId;
  const age = useAsOf(now => timeAgo(created_at, now));
  const about = useReportBlockMenu(mine ? null : {id: author_id, name, commentId: comment.id});
  const openAuthor = () => openMember(author_id, myId);

  function openOptions() {
    const options: (AlertButton | false)[] = [
      isPostOwner && {text: pinned ? 'Sabitlemeyi kaldır' : 'Yorumu sabitle', onPress: () => onPin(comment)},
      (isPostOwner || mine) && {
        text: mine ? 'Yorumumu sil' : 'Yorumu kaldır',
        style: 'destructive',
        onPress: () => onRemove(comment),
      },
      !mine && {text: 'Şikâyet et / Engelle', onPress: about.open},
      {text: 'Vazgeç', style: 'cancel'},
    ];
    showAlert(
      name,
      undefined,
      options.filter(option => option !== false),
    );
  }
  return (
    <View style={[styles.box, pinned && styles.pinned]}>
      {pinned && (
        <Text style={styles.pin}>
          <Ic name="pin" size={12} />
          {'  Sabitlendi'}
        </Text>
      )}
      <View style={styles.row}>
        <Pressable accessibilityRole="button" accessibilityLabel={`${name} profilini aç`} onPress={openAuthor}>
          <MemberPhoto name={name} url={author?.avatar_url ?? null} size={38} />
        </Pressable>
        <Pressable style={styles.middle} delayLongPress={350} onLongPress={openOptions}>
          <Text style={styles.name} onPress={openAuthor}>
            {name}
            <Text style={styles.age}>{`  ${age}`}</Text>
          </Text>
          <Text style={styles.body}>{body}</Text>
        </Pressable>
        <View style={styles.side}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={likedByMe ? 'Beğeniyi geri al' : 'Beğen'}
            accessibilityState={{selected: likedByMe}}
            hitSlop={8}
            onPress={() => onLike(comment)}
          >
            <Text style={[styles.icon, likedByMe && styles.liked]}>
              <Ic name={likedByMe ? 'heart' : 'heart-outline'} size={19} />
            </Text>
          </Pressable>
          {likeCount > 0 && <Text style={styles.count}>{grouped(likeCount)}</Text>}
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Yorum seçenekleri"
            hitSlop={8}
            onPress={openOptions}
          >
            <Text style={styles.icon}>
              <Ic name="ellipsis-horizontal" size={17} />
            </Text>
          </Pressable>
        </View>
      </View>
      {about.modal}
    </View>
  );
});

const styles = StyleSheet.create({
  box: {padding: 12, borderRadius: 18, borderWidth: 1, borderColor: 'transparent', backgroundColor: color.card},
  pinned: {borderColor: color.accent},
  pin: {fontFamily: Font.bold, fontSize: 12, marginBottom: 8, color: color.accent},
  row: {flexDirection: 'row', gap: 11},
  middle: {flex: 1, minWidth: 0, gap: 2},
  name: {fontFamily: Font.bold, fontSize: 14.5, lineHeight: 19, color: color.text},
  age: {fontFamily: Font.regular, fontSize: 13, color: color.faint},
  body: {fontFamily: Font.regular, fontSize: 15.5, lineHeight: 22, color: color.soft},
  side: {alignItems: 'center', gap: 4, minWidth: 24},
  icon: {color: color.faint},
  liked: {color: color.like},
  count: {fontFamily: Font.semibold, fontSize: 12, color: color.faint},
});
