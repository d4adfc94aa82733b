import photo from '@assets/images/match-layer-doubles.jpg';
import {router} from 'expo-router';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {isSupabaseConfigured} from '@/backend/client';
import {inServerTime} from '@/backend/serverTime';
import {GlassCard} from '@/kit/GlassCard';
import {Ic, type IconName} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {LoadFailed} from '@/kit/LoadFailed';
import {ModeScreen} from '@/kit/ModeScreen';
import {modeScreenStyles} from '@/kit/modeScreenStyles';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';
import {showAlert} from '@/kit/showAlert';
import {useFocusReload} from '@/kit/useFocusReload';
import {TournamentCard} from './TournamentCard';
import type {TournamentListItem} from './tournamentRecords';
import {useTournaments} from './tournaments';

const FINISHED_SHOWN = 6;

/** The tournament mode: what is open, what is being played and what is over. */
export function PeltoTournamentScreen() {
  const me = useMemberId();
  const {data: tournaments, error, dataUpdatedAt, refetch} = useTournaments();
  useFocusReload(refetch);
  const now = inServerTime(dataUpdatedAt);
  const of = (status: TournamentListItem['status']) => tournaments?.filter(item => item.status === status) ?? [];

  function apply() {
    if (me) router.push('/tournament/request');
    else if (isSupabaseConfigured) router.push('/auth');
    else showAlert('Demo modu', 'Turnuva başvurusu için giriş yapmalısın.');
  }
  return (
    <ModeScreen
      modeIndex={2}
      source={photo}
      tint="rgba(38,42,48,0.45)"
      shade={[24, 4, 36]}
      chip={{icon: 'trophy', text: 'Turnuva · puanlı'}}
      title="Turnuva"
      subtitle="Kayıt ol, kurayı canlı izle, kupayı kaldır"
      accent={P.lime}
      accentText={P.limeText}
    >
      <View style={styles.ways}>
        <Way icon="paper-plane" text="Turnuva başvurusu" label="Kendi turnuvan için başvuru yap" onPress={apply} />
        <Way icon="tennisball" text="Lig maçı yap" onPress={() => router.push('/pelto-league')} />
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Maç oluştur"
        style={({pressed}) => [modeScreenStyles.pill, styles.create, pressed && styles.pressed]}
        onPress={() => router.push('/create-match')}
      >
        <Text style={[modeScreenStyles.pillText, styles.createText]}>
          <Ic name="add-circle" size={18} />
          {'  Maç oluştur'}
        </Text>
      </Pressable>
      {!tournaments && !error && <ActivityIndicator color={P.lime} style={styles.spinner} />}
      {error && (
        <GlassCard>
          <LoadFailed small message={error.message} onRetry={refetch} />
        </GlassCard>
      )}
      {tournaments?.length === 0 && !error && (
        <GlassCard title="Şu an açık turnuva yok" icon="trophy-outline" accent={P.lime}>
          <Text style={modeScreenStyles.text}>
            Yeni turnuvalar açıldığında burada ve bildirimlerde göreceksin. Bu arada lig maçlarıyla puanını yükselt.
          </Text>
        </GlassCard>
      )}
      {!isSupabaseConfigured && !SCREENSHOT_MODE && tournaments && tournaments.length > 0 && (
        <Text style={styles.demo}>Örnek turnuvalar · gerçek turnuvalar giriş yapınca görünür</Text>
      )}
      <Section title="KAYIT AÇIK" tournaments={of('registration')} now={now} />
      <Section title="DEVAM EDİYOR" tournaments={of('live')} now={now} />
      <Section title="TAMAMLANAN" tournaments={of('finished').slice(0, FINISHED_SHOWN)} now={now} />
    </ModeScreen>
  );
}

interface WayProps {
  icon: IconName;
  text: string;
  /** Where the text alone doesn't say it. */
  label?: string;
  onPress: () => void;
}

function Way({icon, text, label, onPress}: WayProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({pressed}) => [modeScreenStyles.ghostPill, styles.way, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={modeScreenStyles.ghostPillText}>
        <Ic name={icon} size={15} />
      </Text>
      <Text style={[modeScreenStyles.ghostPillText, styles.wayText]}>{text}</Text>
    </Pressable>
  );
}

function Section({title, tournaments, now}: {title: string; tournaments: TournamentListItem[]; now: number}) {
  if (!tournaments.length) return null;
  return (
    <>
      <LimeHeading>{title}</LimeHeading>
      {tournaments.map(tournament => (
        <TournamentCard key={tournament.id} tournament={tournament} now={now} />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  ways: {flexDirection: 'row', gap: 10},
  way: {
    flexGrow: 1,
    flexBasis: 0,
    minWidth: 0,
    height: 'auto',
    minHeight: 50,
    flexDirection: 'row',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 12,
  },
  wayText: {flexShrink: 1, fontSize: 14, lineHeight: 18},
  create: {backgroundColor: P.lime},
  createText: {color: P.limeText},
  pressed: {opacity: 0.85},
  spinner: {paddingVertical: 16},
  demo: {...modeScreenStyles.text, fontSize: 12.5},
});
