import {useQuery} from '@tanstack/react-query';
import {useFocusEffect} from 'expo-router';
import {type ReactNode, useCallback} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {refusal} from '@/backend/refusal';
import {APP_SHARE_URL} from '@/backend/settings';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {Ic, type IconName} from '@/kit/Ic';
import {IconLabel} from '@/kit/IconLabel';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {shareText} from '@/kit/shareText';
import {space} from '@/kit/space';
import {RedeemBox} from './RedeemBox';

interface InviteStats {
  code: string;
  joined: number;
  rewarded: number;
  can_redeem: boolean;
  referred: boolean;
}

const statsKey = (me: string | null) => ['invite-stats', me];

export function InviteScreen() {
  const me = useMemberId();
  const enabled = me !== null;
  const {data: stats, error, refetch} = useQuery({queryKey: statsKey(me), enabled, queryFn: loadStats, staleTime: 0});
  const reload = useCallback(() => {
    queryClient.invalidateQueries({queryKey: statsKey(me)});
  }, [me]);
  useFocusEffect(reload);

  let body: ReactNode = <Loading />;
  if (!enabled) body = <Notice icon="gift-outline" title="Davet kodunu görmek için giriş yapmalısın." />;
  else if (stats) body = <Invitation stats={stats} onRedeemed={reload} />;
  else if (error) body = <LoadFailed message={error.message} onRetry={refetch} />;
  return (
    <View style={styles.page}>
      <PageHeader title="Arkadaşını davet et" parent="/profile" />
      <FormScroll style={styles.body}>{body}</FormScroll>
    </View>
  );
}

function Invitation({stats, onRedeemed}: {stats: InviteStats; onRedeemed: () => void}) {
  return (
    <>
      <View style={styles.ticket}>
        <Text style={styles.label}>DAVET KODUN</Text>
        <Text selectable style={styles.code}>
          {stats.code}
        </Text>
        <Pressable accessibilityRole="button" style={styles.share} onPress={() => shareText(invitation(stats.code))}>
          <Text style={styles.shareText}>
            <IconLabel icon={<Ic name="share-social" size={17} />} label="Davet gönder" />
          </Text>
        </Pressable>
      </View>
      <View style={styles.stats}>
        <Stat icon="people" value={stats.joined} label="KATILAN" />
        <Stat icon="trophy" value={stats.rewarded} label="İLK MAÇINI YAPAN" />
      </View>
      {stats.can_redeem && <RedeemBox onRedeemed={onRedeemed} />}
      {!stats.can_redeem && stats.referred && (
        <Text style={styles.joined}>
          <Text style={styles.check}>
            <Ic name="checkmark-circle" size={18} />
          </Text>
          {'  Bir davetle katıldın.'}
        </Text>
      )}
    </>
  );
}

function Stat({icon, value, label}: {icon: IconName; value: number; label: string}) {
  return (
    <View style={styles.stat}>
      <Text style={styles.statIcon}>
        <Ic name={icon} size={20} />
      </Text>
      <Text style={styles.value}>{value}</Text>
      <Text style={styles.statLabel}>{label}</Text>
    </View>
  );
}

const invitation = (code: string) =>
  `PELTO Tenis'te benimle maç yap! Kayıt olurken davet kodumu gir: ${code}\n${APP_SHARE_URL}`;

async function loadStats(): Promise<InviteStats | null> {
  const answer = await supabase?.rpc('my_invite_stats');
  if (answer?.error) {
    const missing = 'Davet sistemi henüz sunucuda kurulu değil.';
    throw new Error(refusal(answer.error, 'Davet bilgilerin yüklenemedi.', {missing}));
  }
  return answer?.data?.[0] ?? null;
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  body: {flexGrow: 1, gap: space.md, padding: space.lg, paddingBottom: space.xxl},
  ticket: {
    alignItems: 'center',
    gap: space.sm,
    padding: space.xl,
    borderRadius: 28,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.35)',
    backgroundColor: 'rgba(221,244,0,0.08)',
  },
  label: {fontFamily: Font.black, fontSize: 12, letterSpacing: 2, color: color.soft},
  code: {fontFamily: Font.displayBlack, fontSize: 46, lineHeight: 54, letterSpacing: 6, color: color.accent},
  share: {
    alignSelf: 'stretch',
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: space.sm,
    borderRadius: 26,
    backgroundColor: color.accent,
  },
  shareText: {fontFamily: Font.bold, fontSize: 16, color: color.onAccent},
  stats: {flexDirection: 'row', gap: space.md},
  stat: {flex: 1, alignItems: 'center', gap: 2, padding: space.lg, borderRadius: 22, backgroundColor: color.card},
  statIcon: {color: color.accent},
  value: {fontFamily: Font.displayBlack, fontSize: 30, lineHeight: 36, color: color.text},
  statLabel: {fontFamily: Font.bold, fontSize: 11.5, letterSpacing: 0.6, color: color.faint, textAlign: 'center'},
  joined: {fontFamily: Font.medium, fontSize: 15, color: color.soft, textAlign: 'center', padding: space.md},
  check: {color: color.accent},
});
