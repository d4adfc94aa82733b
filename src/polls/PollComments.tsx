import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {useAsOf} from '@/kit/useNow';
import {deletePollComment} from './pollComments';
import {commentAge, type PollComment} from './pollRules';

interface Props {
  pollId: string;
  comments: PollComment[];
  memberId: string;
  /** The poll's owner may delete every comment. */
  isOwner: boolean;
}

export function PollComments({pollId, comments, memberId, isOwner}: Props) {
  const askDelete = (id: number) =>
    ask('Yorumu sil', 'Bu yorum silinsin mi?', 'Sil', () => deletePollComment(pollId, id));
  return (
    <View style={styles.comments}>
      <Text style={styles.label}>YORUMLAR</Text>
      {!comments.length && (
        <Text style={styles.none}>İlk yorumu sen yaz: hangi saat sana uyar, kortu kim ayarlar?</Text>
      )}
      {comments.map(({id, userId, name, avatar, body, createdAt}) => {
        const isMine = userId === memberId;
        return (
          <Pressable
            key={id}
            accessibilityRole="button"
            style={styles.comment}
            onPress={() => !isMine && router.push(`/player/${userId}`)}
            onLongPress={() => (isMine || isOwner) && askDelete(id)}
          >
            <MemberPhoto name={name} url={avatar} size={34} />
            <View style={styles.copy}>
              <Text style={styles.body}>
                <Text style={styles.name}>{isMine ? 'Sen' : name}</Text>
                {`  ${body}`}
              </Text>
              <Age createdAt={createdAt} />
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

function Age({createdAt}: {createdAt: string}) {
  return <Text style={styles.age}>{useAsOf(now => commentAge(createdAt, now))}</Text>;
}

const styles = StyleSheet.create({
  comments: {gap: 14},
  label: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.1, color: color.faint},
  none: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 20, color: color.soft},
  comment: {flexDirection: 'row', gap: 11},
  copy: {flex: 1, minWidth: 0},
  body: {fontFamily: Font.regular, fontSize: 15, lineHeight: 20, color: color.soft},
  name: {fontFamily: Font.bold, color: color.text},
  age: {fontFamily: Font.regular, fontSize: 12, lineHeight: 17, color: color.faint},
});
