import {router} from 'expo-router';
import {StyleSheet, Text} from 'react-native';
import {GlassCard} from '@/kit/GlassCard';
import {Ic} from '@/kit/Ic';
import {modeScreenStyles} from '@/kit/modeScreenStyles';
import {Pressable} from '@/kit/Pressable';
import {useFocusReload} from '@/kit/useFocusReload';
import {askForAccount} from './askForAccount';
import {SKY, useMyCoachApplication} from './lessons';

const texts: Record<string, string> = {
  pending: "Koç başvurun inceleniyor. Sonuç PELTO SUPPORT'tan ve bildirimle gelecek.",
  rejected: 'Önceki başvurun onaylanmadı. Bilgilerini güncelleyip yeniden başvurabilirsin.',
};
const invitation =
  "Ders vermek için PELTO'ya başvur. Onaylanınca profilinde KOÇ rozeti görünür ve burada ders ilanı verebilirsin.";

/** The way to become a coach, for everyone who is none. */
export function CoachPanel({me}: {me: string | null}) {
  const {data, refetch} = useMyCoachApplication(me);
  useFocusReload(refetch);
  const status = data?.status ?? '';
  const pending = status === 'pending';
  return (
    <GlassCard title="Koç musun?" icon="ribbon" accent={SKY}>
      <Text style={modeScreenStyles.text}>{texts[status] ?? invitation}</Text>
      <Pressable
        accessibilityRole="button"
        style={[modeScreenStyles.pill, styles.pill]}
        onPress={() => askForAccount(me) && router.push('/coach/apply')}
      >
        <Text style={[modeScreenStyles.pillText, styles.text]}>
          <Ic name={pending ? 'hourglass' : 'ribbon'} size={16} />
          {pending ? '  Başvurumu gör' : '  Koç olarak başvur'}
        </Text>
      </Pressable>
    </GlassCard>
  );
}

const styles = StyleSheet.create({pill: {borderWidth: 1, borderColor: SKY}, text: {color: SKY}});
