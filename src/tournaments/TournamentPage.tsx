import {router} from 'expo-router';
import {useEffect, useMemo, useRef, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import Animated, {type SharedValue, useAnimatedScrollHandler} from 'react-native-reanimated';
import {useMemberId} from '@/account/useMemberId';
import {reload} from '@/backend/reload';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {useClearEnd} from '@/kit/useClearEnd';
import {useAsOf, useNow} from '@/kit/useNow';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {drawPhase} from '@/tournaments/draw/drawPhase';
import {Bracket} from './Bracket';
import {EntryControl} from './EntryControl';
import {GroupTables} from './GroupTables';
import {LeagueTable} from './LeagueTable';
import {MatchRow} from './MatchRow';
import {MyMatches} from './MyMatches';
import {Participants} from './Participants';
import {PlayedMatch, playedMatches} from './PlayedMatch';
import {TournamentBanners} from './TournamentBanners';
import {TournamentHero} from './TournamentHero';
import {type TournamentTab, TournamentTabs, tabsOf} from './TournamentTabs';
import type {TournamentBundle, TournamentMatch} from './tournamentRecords';
import {tournamentsKey} from './tournaments';
import {isOpen, matchTitle, type TournamentView, tournamentView} from './tournamentView';

interface Props {
  bundle: TournamentBundle;
  /** Is told how far the page has been scrolled. */
  scrolled: SharedValue<number>;
}

/** What stands under a tournament's header. Long lists of matches are the rows of the page's own list. */
export function TournamentPage({bundle, scrolled}: Props) {
  const column = useClearEnd(styles.column);
  const me = useMemberId();
  const view = useMemo(() => tournamentView(bundle, me), [bundle, me]);
  const {tournament, entries, matches, entriesById, myEntry, myMatches} = view;
  const now = useNow();
  const phase = useAsOf(moment => drawPhase(tournament, moment).phase, 1000);
  const drawLive = phase === 'countdown' || phase === 'revealing';
  useReloadAfter(drawLive, tournament.id);
  const {control} = usePullRefresh();
  const onScroll = useAnimatedScrollHandler(({contentOffset}) => scrolled.set(contentOffset.y));

  const tabs = tabsOf(tournament);
  const [chosen, choose] = useState<TournamentTab>();
  const tab = tabs.find(known => known === chosen) ?? tabs[0];
  const hidden = drawLive && tab !== 'players';
  const league = tournament.format === 'league' && (tab === 'groups' || tab === 'players');
  const myEntryId = myEntry?.id ?? null;

  const played = league ? playedMatches(matches) : [];
  const others = tab === 'matches' ? matches.filter(match => match.status !== 'bye' && !myMatches.includes(match)) : [];
  const renderMatch = ({item: match}: {item: TournamentMatch}) =>
    league ? (
      <PlayedMatch match={match} entries={entriesById} myEntryId={myEntryId} />
    ) : (
      <MatchRow match={match} entries={entriesById} myEntryId={myEntryId} title={matchTitle(match, view)} now={now} />
    );
  return (
    <Animated.FlatList
      onScroll={onScroll}
      data={hidden ? [] : [...played, ...others]}
      keyExtractor={({id}) => id}
      renderItem={renderMatch}
      refreshControl={control}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={column}
      ListHeaderComponentStyle={styles.head}
      ListHeaderComponent={
        <>
          <TournamentHero view={view} />
          <TournamentBanners view={view} phase={phase} />
          <EntryControl view={view} now={now} />
          {phase === 'done' && (
            <>
              {myMatches.some(match => isOpen(match, view)) && (
                <Text style={styles.hint}>
                  <Ic name="information-circle" size={14} />
                  {'  Rakibinle mesajlaşıp kortu ve saati ayarlayın; maçtan sonra skoru ikinizden biri girer.'}
                </Text>
              )}
              <Pressable
                accessibilityRole="button"
                style={styles.replay}
                onPress={() => router.push(`/tournament/draw/${tournament.id}`)}
              >
                <Text style={styles.replayText}>
                  <Ic name="shuffle" size={15} />
                  {'  Kurayı izle'}
                </Text>
              </Pressable>
            </>
          )}
          <TournamentTabs tournament={tournament} tabs={tabs} chosen={tab} onChoose={choose} />
          {hidden ? (
            <Text style={styles.hidden}>Kura sürüyor; sonuçlar kura bitince burada.</Text>
          ) : (
            <TabContent tab={tab} view={view} now={now} drawDone={phase === 'done'} />
          )}
          {played.length > 0 && !hidden && <LimeHeading>{`YAPILAN MAÇLAR (${played.length})`}</LimeHeading>}
        </>
      }
      ListFooterComponent={
        <View style={styles.foot}>
          {league && !hidden && entries.some(({status}) => status !== 'withdrawn') && (
            <Text style={styles.note}>
              O: oynanan maç · P: puan (galibiyet 3, beraberlik 1, mağlubiyet 0) · AV: bu turnuvadaki oyun averajı. 1.
              olan şampiyon olur. Ücreti ödenmemiş kayıtlar, kesinleşene kadar maç yapmaz.
            </Text>
          )}
        </View>
      }
    />
  );
}

interface ContentProps {
  tab: TournamentTab;
  view: TournamentView;
  now: number;
  drawDone: boolean;
}

/** What a tab shows above the matches that the list adds. */
function TabContent({tab, view, now, drawDone}: ContentProps) {
  const {tournament, matches, standings, entriesById, myEntry, myMatches} = view;
  const shared = {entries: entriesById, myEntryId: myEntry?.id ?? null};
  if (tab === 'matches') {
    return (
      <>
        {myMatches.length > 0 && <MyMatches view={view} now={now} drawDone={drawDone} />}
        <LimeHeading>TÜM MAÇLAR</LimeHeading>
      </>
    );
  }
  if (tab === 'bracket') return <Bracket matches={matches} {...shared} />;
  if (tournament.format === 'league') return <LeagueTable view={view} />;
  return tab === 'groups' ? <GroupTables standings={standings} {...shared} /> : <Participants view={view} />;
}

/** The tables of a draw are shown when it has been revealed, so the page loads them once more then. */
function useReloadAfter(drawLive: boolean, id: string) {
  const wasLive = useRef(drawLive);
  useEffect(() => {
    if (wasLive.current && !drawLive) reload([...tournamentsKey, id]);
    wasLive.current = drawLive;
  }, [drawLive, id]);
}

const styles = StyleSheet.create({
  column: {gap: 10, paddingTop: 6, paddingHorizontal: 16, paddingBottom: 40},
  head: {gap: 14},
  hint: {fontFamily: Font.medium, fontSize: 13, lineHeight: 19, color: P.muted, textAlign: 'center'},
  replay: {
    alignSelf: 'center',
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: P.lime,
    backgroundColor: 'rgba(10,13,17,0.4)',
  },
  replayText: {fontFamily: Font.bold, fontSize: 14, color: P.lime},
  hidden: {paddingVertical: 28, fontFamily: Font.medium, fontSize: 15, color: P.muted, textAlign: 'center'},
  foot: {paddingTop: 4},
  note: {fontFamily: Font.regular, fontSize: 12, lineHeight: 17, color: P.muted},
});
