import {useQuery} from '@tanstack/react-query';
import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {supabase} from '@/backend/client';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useFocusReload} from '@/kit/useFocusReload';

/** Invites a member to the level test for as long as they have neither taken it nor played for points. */
export function LevelTestPrompt({userId}: {userId: string}) {
  const {data: invited, refetch} = useQuery({
    queryKey: ['level-test', userId],
    queryFn: () => isInvited(userId),
    staleTime: 0,
  });
  useFocusReload(refetch);
  if (!invited) return null;
  return (
    <Pressable
      accessibilityRole="button"
      style={({pressed}) => [styles.card, pressed && styles.pressed]}
      onPress={() => router.push('/level-test')}
    >
      <View style={styles.badge}>
        <Text style={styles.badgeIcon}>
          <Ic name="speedometer" size={22} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text style={styles.title}>Seviye testini yap</Text>
        <Text style={styles.text}>
          6 soruda seviyeni belirle, profilinde görünsün. Puanını etkilemez, herkes 1.000 ile başlar.
        </Text>
      </View>
      <Text style={styles.arrow}>
        <Ic name="chevron-forward" size={20} />
      </Text>
    </Pressable>
  );
}

async function isInvited(userId: string): Promise<boolean> {
  const answer = await supabase
    ?.from('profiles')
    .select('rated_matches, level_test_at')
    .eq('id', userId)
    .maybeSingle()
    .throwOnError();
  return answer?.data?.level_test_at === null && !answer.data.rated_matches;
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.4)',
    backgroundColor: 'rgba(221,244,0,0.08)',
  },
  pressed: {opacity: 0.85},
  badge: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
  },
  badgeIcon: {color: color.onAccent},
  copy: {flex: 1, gap: 3},
  title: {fontFamily: Font.bold, fontSize: 16, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.soft},
  arrow: {color: color.accent},
});
