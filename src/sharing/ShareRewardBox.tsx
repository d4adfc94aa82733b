import {useQuery} from '@tanstack/react-query';
import {useState} from 'react';
import {Linking, StyleSheet, Text, TextInput, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {queryClient} from '@/backend/queryClient';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {
  fetchMyShareReward,
  PELTO_INSTAGRAM,
  PELTO_INSTAGRAM_URL,
  requestShareReward,
  SHARE_REWARD_LIMIT,
  SHARE_REWARD_POINTS,
  type ShareReward,
} from './shareRewards';

const openAccount = () => Linking.openURL(PELTO_INSTAGRAM_URL).catch(() => {});

/** Points for a match that was shared with the app's account in it: what there is to win, and how the member's wish stands. */
export function ShareRewardBox({postId}: {postId: string}) {
  const memberId = useMemberId();
  if (!memberId || postId.startsWith('demo')) return null;
  return (
    <View style={styles.box}>
      <Text style={styles.title}>
        <Ic name="logo-instagram" size={17} />
        {`  Instagram'da paylaş, +${SHARE_REWARD_POINTS} puan kazan`}
      </Text>
      <Text style={styles.body}>
        {'Paylaşırken '}
        <Text role="link" style={styles.account} onPress={openAccount}>{`@${PELTO_INSTAGRAM}`}</Text>
        {` hesabını etiketle. Kontrol edilince puanın eklenir (ayda en fazla ${SHARE_REWARD_LIMIT} maç).`}
      </Text>
      <Request key={postId} postId={postId} memberId={memberId} />
    </View>
  );
}

const ANSWERS: Record<string, {icon: IconName; text: string}> = {
  pending: {icon: 'time-outline', text: 'Onay bekliyor'},
  approved: {icon: 'checkmark-circle', text: `Onaylandı · +${SHARE_REWARD_POINTS} puan`},
  rejected: {icon: 'close-circle-outline', text: 'Bu paylaşım onaylanmadı'},
};

function Request({postId, memberId}: {postId: string; memberId: string}) {
  const queryKey = ['share-reward', memberId, postId];
  const {data: request, isPending} = useQuery({
    queryKey,
    queryFn: () => fetchMyShareReward(postId, memberId),
    staleTime: 0, // an operator may have decided since
  });
  const [link, setLink] = useState<string | null>(null); // null while the form is closed
  const [sending, setSending] = useState(false);

  async function send() {
    setSending(true);
    const {data, error} = await requestShareReward(postId, link ?? '');
    setSending(false);
    if (error) return showAlert('Paylaşım ödülü', error);
    queryClient.setQueryData<Partial<ShareReward>>(queryKey, {status: 'pending'});
    setLink(null);
    const {used = 1, limit = SHARE_REWARD_LIMIT} = data ?? {};
    showAlert(
      'Onaya gönderildi',
      `Paylaşımın kontrol edilince +${SHARE_REWARD_POINTS} puan hesabına eklenir. Bu ay ${used}/${limit}.`,
    );
  }

  if (isPending) return null;
  const answer = request && ANSWERS[request.status];
  if (answer) {
    return (
      <Text style={[styles.answer, request.status === 'approved' && styles.approved]}>
        <Ic name={answer.icon} size={16} />
        {`  ${answer.text}`}
      </Text>
    );
  }
  if (link === null) {
    return (
      <View style={styles.choices}>
        <Pressable accessibilityRole="button" style={styles.outlined} onPress={openAccount}>
          <Text numberOfLines={1} style={styles.outlinedText}>{`@${PELTO_INSTAGRAM}`}</Text>
        </Pressable>
        <LimePill style={styles.pill} textStyle={styles.pillText} onPress={() => setLink('')}>
          Etiketleyerek paylaştım
        </LimePill>
      </View>
    );
  }
  return (
    <View style={styles.form}>
      <TextInput
        value={link}
        onChangeText={setLink}
        placeholder="Gönderi linki (isteğe bağlı, hikâyede boş bırak)"
        placeholderTextColor={color.faint}
        keyboardType="url"
        autoCapitalize="none"
        autoCorrect={false}
        maxLength={500}
        style={styles.input}
      />
      <LimePill busy={sending} style={styles.pill} textStyle={styles.pillText} onPress={send}>
        Onaya gönder
      </LimePill>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {gap: 8, padding: 14, borderRadius: 20, borderWidth: 1, borderColor: color.line, backgroundColor: color.fill},
  title: {fontFamily: Font.extrabold, fontSize: 15, lineHeight: 20, color: color.text},
  body: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.soft},
  account: {fontFamily: Font.bold, textDecorationLine: 'underline', color: color.text},
  answer: {fontFamily: Font.bold, fontSize: 14, lineHeight: 20, color: color.soft},
  approved: {color: color.accent},
  choices: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 2},
  outlined: {
    flexGrow: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.3)',
  },
  outlinedText: {fontFamily: Font.bold, fontSize: 13.5, color: color.text},
  pill: {alignSelf: 'auto', flexGrow: 2, minHeight: 44, borderRadius: 22, paddingHorizontal: 14},
  pillText: {fontFamily: Font.extrabold, fontSize: 14},
  form: {gap: 8, marginTop: 2},
  input: {
    height: 46,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(0,0,0,0.25)',
    fontFamily: Font.medium,
    fontSize: 13,
    color: color.text,
  },
});
