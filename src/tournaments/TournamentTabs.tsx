import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {LimeHeading} from '@/kit/LimeHeading';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import type {Tournament} from './tournamentRecords';
import {isPairs} from './tournamentView';

export type TournamentTab = 'groups' | 'bracket' | 'matches' | 'players';

/** Before the draw there are only players. */
export function tabsOf({status, format, draw_started_at}: Tournament): [TournamentTab, ...TournamentTab[]] {
  if (status === 'registration' || !draw_started_at) return ['players'];
  if (format === 'groups') return ['groups', 'bracket', 'matches', 'players'];
  if (format === 'league') return ['groups', 'matches', 'players'];
  return ['bracket', 'matches', 'players'];
}

interface Props {
  tournament: Tournament;
  tabs: TournamentTab[];
  chosen: TournamentTab;
  onChoose: (tab: TournamentTab) => void;
}

/** What to see of a tournament; a heading while there is no choice. */
export function TournamentTabs({tournament, tabs, chosen, onChoose}: Props) {
  const league = tournament.format === 'league';
  if (tabs.length === 1) {
    return <LimeHeading>{!league ? 'KATILIMCILAR' : isPairs(tournament) ? 'TAKIMLAR' : 'OYUNCULAR'}</LimeHeading>;
  }
  const labels = {
    groups: league ? 'Puan durumu' : 'Gruplar',
    bracket: 'Ağaç',
    matches: 'Maçlar',
    players: 'Katılımcılar',
  };
  return (
    <View role="tablist" style={styles.bar}>
      {tabs.map(tab => (
        <Pressable
          key={tab}
          accessibilityRole="tab"
          accessibilityState={{selected: tab === chosen}}
          style={[styles.tab, tab === chosen && styles.on]}
          onPress={() => onChoose(tab)}
        >
          <Text numberOfLines={1} style={[styles.label, tab === chosen && styles.labelOn]}>
            {labels[tab]}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {flexDirection: 'row', padding: 4, borderRadius: 24, backgroundColor: 'rgba(10,13,17,0.5)'},
  tab: {
    flexGrow: 1,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 20,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  on: {borderColor: P.lime, backgroundColor: 'rgba(221,244,0,0.08)'},
  label: {fontFamily: Font.bold, fontSize: 13, color: P.muted},
  labelOn: {color: P.lime},
});
