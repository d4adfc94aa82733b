import {StyleSheet, Text, View} from 'react-native';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {deleteMatchPoll, togglePollLike} from './matchPolls';
import type {MatchPoll} from './pollRules';
import {sharePollWhatsApp} from './sharePoll';

/** What a member does with a whole poll: like it, share it, and delete their own. */
export function PollActions({poll, commentCount, isOwner}: {poll: MatchPoll; commentCount: number; isOwner: boolean}) {
  const onceInFront = useOnceInFront();
  async function like() {
    const {error} = await togglePollLike(poll);
    if (error) showAlert('Beğeni', error);
  }
  async function remove() {
    const {error} = await deleteMatchPoll(poll.id);
    if (error) showAlert('Silinemedi', error);
    else onceInFront(() => goBack());
  }
  const askRemove = () =>
    ask(
      'Anketi sil',
      'Anket, oylar ve yorumlarla birlikte silinsin mi? Bu anketten açılmış ilanlar silinmez.',
      'Sil',
      remove,
    );
  return (
    <View style={styles.social}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`Beğen, ${poll.likeCount} beğeni`}
        accessibilityState={{selected: poll.likedByMe}}
        style={styles.action}
        onPress={like}
      >
        <Label icon={poll.likedByMe ? 'heart' : 'heart-outline'} count={poll.likeCount} tint={poll.likedByMe && RED} />
      </Pressable>
      <View style={styles.action}>
        <Label icon="chatbubble-outline" count={commentCount} />
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="WhatsApp'ta paylaş"
        style={styles.action}
        onPress={() => sharePollWhatsApp(poll).catch(() => {})}
      >
        <Label icon="logo-whatsapp" />
      </Pressable>
      {isOwner && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Anketi sil"
          style={[styles.action, styles.last]}
          onPress={askRemove}
        >
          <Label icon="trash-outline" />
        </Pressable>
      )}
    </View>
  );
}

function Label({icon, count = 0, tint}: {icon: IconName; count?: number; tint?: string | false}) {
  return (
    <Text style={[styles.label, tint && {color: tint}]}>
      <Ic name={icon} size={22} />
      {count > 0 && <Text style={styles.figure}>{` ${count}`}</Text>}
    </Text>
  );
}

const RED = '#FF4D6D';

const styles = StyleSheet.create({
  social: {flexDirection: 'row', alignItems: 'center', gap: 18, marginVertical: 4},
  action: {minHeight: 44, justifyContent: 'center'},
  last: {marginLeft: 'auto'},
  label: {color: color.soft},
  figure: {fontFamily: Font.semibold, fontSize: 14.5},
});
