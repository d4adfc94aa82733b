import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import type {DrawPhaseState} from '@/tournaments/draw/drawPhase';
import {useDrawPhase} from '@/tournaments/draw/useDrawPhase';
import {Banner} from './Banner';
import {entryName} from './entryName';
import type {Tournament} from './tournamentRecords';
import type {TournamentView} from './tournamentView';

interface Props {
  view: TournamentView;
  phase: DrawPhaseState['phase'];
}

/** What is special about a tournament now: it is off, it has a champion, its draw runs. */
export function TournamentBanners({view: {tournament, entriesById}, phase}: Props) {
  const champion = entriesById.get(tournament.champion_entry ?? '');
  return (
    <>
      {tournament.status === 'cancelled' && (
        <Banner icon="close-circle" tone={P.red}>
          Turnuva iptal edildi
        </Banner>
      )}
      {champion && (
        <View style={styles.champion}>
          <Text style={styles.trophy}>
            <Ic name="trophy" size={34} />
          </Text>
          <Text style={styles.championLabel}>ŞAMPİYON</Text>
          <Text style={styles.championName}>{entryName(champion)}</Text>
        </View>
      )}
      {(phase === 'countdown' || phase === 'revealing') && <LiveDraw tournament={tournament} />}
    </>
  );
}

/** A part of its own, so that a passing second draws nothing else. */
function LiveDraw({tournament}: {tournament: Tournament}) {
  const {phase, secondsToStart} = useDrawPhase(tournament);
  return (
    <Pressable
      accessibilityRole="button"
      style={({pressed}) => [styles.live, pressed && styles.pressed]}
      onPress={() => router.push(`/tournament/draw/${tournament.id}`)}
    >
      <View style={styles.dot} />
      <View style={styles.liveCopy}>
        <Text style={styles.liveTitle}>
          {phase === 'countdown' ? `Kura ${secondsToStart} sn sonra başlıyor` : 'Kura şu an canlı'}
        </Text>
        <Text style={styles.liveText}>Eşleşmeleri canlı izle</Text>
      </View>
      <Text style={styles.liveTitle}>
        <Ic name="chevron-forward" size={20} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  champion: {
    alignItems: 'center',
    gap: 4,
    padding: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: P.gold,
    backgroundColor: 'rgba(255,213,74,0.1)',
  },
  trophy: {color: P.gold},
  championLabel: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 2, color: P.gold},
  championName: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 24,
    lineHeight: 29,
    color: P.text,
    textAlign: 'center',
  },
  live: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 20,
    backgroundColor: '#C2153A',
  },
  pressed: {opacity: 0.85},
  dot: {width: 10, height: 10, borderRadius: 5, backgroundColor: '#FFFFFF'},
  liveCopy: {flex: 1},
  liveTitle: {fontFamily: Font.bold, fontSize: 16, lineHeight: 22, fontVariant: ['tabular-nums'], color: P.text},
  liveText: {fontFamily: Font.medium, fontSize: 13.5, lineHeight: 19, color: 'rgba(255,255,255,0.85)'},
});
