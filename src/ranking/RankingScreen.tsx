import {useCallback, useMemo, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSegment} from '@/kit/GlassSegment';
import {HeaderFade} from '@/kit/HeaderFade';
import {Ic} from '@/kit/Ic';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {lower} from '@/kit/lower';
import {navScrollProps} from '@/kit/navScroll';
import {PeltoBrand} from '@/kit/PeltoBrand';
import {Pressable} from '@/kit/Pressable';
import {RowList} from '@/kit/RowList';
import {TopLight} from '@/kit/TopLight';
import {upper} from '@/kit/upper';
import {useClearEnd} from '@/kit/useClearEnd';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {useSmallPhone} from '@/kit/useSmallPhone';
import {useMatches} from '@/matches/MatchesProvider';
import {usePlayers} from '@/matches/PlayersProvider';
import type {Player, RankingScope} from '@/matches/players';
import {useRankChanges, useWeekAgoPoints} from '@/matches/ratingHistory';
import {SeasonCountdown} from '@/matches/SeasonCountdown';
import {useCurrentRanking} from '@/matches/useCurrentRanking';
import {useFollows} from '@/social/FollowsProvider';
import {MoversTicker} from './MoversTicker';
import {moversOf} from './movers';
import {RankingFilterSheet} from './RankingFilterSheet';
import {RankingRow, ROW_HEIGHT} from './RankingRow';
import {RankingSearch} from './RankingSearch';
import {activeFilterCount, EMPTY_FILTERS, matchesFilters} from './rankingFilters';

const RANKING_SCOPES: {value: RankingScope; label: string}[] = [
  {value: 'district', label: 'SEMT'},
  {value: 'city', label: 'ŞEHİR'},
  {value: 'country', label: 'TÜRKİYE'},
];

/** What moves while no backend is there. */
const DEMO_RANK_CHANGES: ReadonlyMap<string, number> = new Map([
  ['irem-soylu', 1],
  ['bora-ergin', -1],
]);

const HEADER = 40;

/** The ranking tab: everybody's place in the member's district, city and the whole country. */
export function RankingScreen() {
  const content = useClearEnd(styles.content);
  const {top} = useSafeAreaInsets();
  const {control} = usePullRefresh({overlayTop: top + HEADER});
  useCurrentRanking();
  const {players, traits, isLive, loading, error, refresh} = usePlayers();
  const isFollowing = useFollows(state => state.isFollowing);
  const region = useMatches(state => state.activePlayerRegion);
  const [scope, setScope] = useState<RankingScope>('district');
  const [query, setQuery] = useState<string | null>(null); // while the search is open
  const [filters, setFilters] = useState(EMPTY_FILTERS);
  const [filtering, setFiltering] = useState(false);
  const [expandedId, setExpandedId] = useState<string | null>(null);
  const toggle = useCallback((id: string) => setExpandedId(known => (known === id ? null : id)), []);

  const place = {
    district: region?.district ?? 'Semt seç',
    city: region?.city ?? 'Şehir seç',
    country: 'Türkiye',
  }[scope];
  // The directory is in ranking order, and stays so.
  const ranking = useMemo(
    () => players.filter(player => scope === 'country' || player[scope] === place),
    [players, scope, place],
  );
  const weekAgo = useWeekAgoPoints(isLive);
  const changesLive = useRankChanges(ranking, weekAgo);
  const changes = isLive ? changesLive : DEMO_RANK_CHANGES;
  const movers = useMemo(() => moversOf(ranking, changes), [ranking, changes]);

  const shown = useMemo(() => {
    const text = lower(query?.trim() ?? '');
    return ranking.filter(
      player =>
        matchesFilters(player, traits[player.id], filters, isFollowing) && lower(player.name ?? '').includes(text),
    );
  }, [ranking, traits, filters, isFollowing, query]);

  const searching = query !== null;
  const filterCount = activeFilterCount(filters);
  const nameLines = useSmallPhone() ? 2 : 1; // one holds hardly more than a first name there
  const renderRow = (player: Player, index: number) => (
    <RankingRow
      player={player}
      place={index + 1}
      change={changes.get(player.id) ?? 0}
      withDistrict={scope !== 'district'}
      nameLines={nameLines}
      isLive={isLive}
      expanded={player.id === expandedId}
      onToggle={toggle}
    />
  );
  return (
    <KeyboardRoom style={styles.page}>
      <TopLight />
      <RowList
        {...navScrollProps}
        rows={shown}
        renderRow={renderRow}
        rowHeight={ROW_HEIGHT}
        atFirst={6}
        searching={searching}
        refreshControl={control}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[content, {paddingTop: top + HEADER + 18}]}
        header={
          <View style={styles.top}>
            {!searching && <SeasonCountdown />}
            <View style={styles.tools}>
              <Pressable
                accessibilityRole="button"
                accessibilityLabel="Filtrele"
                style={[styles.filter, filterCount > 0 && styles.filterOn]}
                onPress={() => setFiltering(true)}
              >
                <Text style={[styles.filterText, filterCount > 0 && {color: color.accent}]}>
                  <Ic name="options-outline" size={17} />
                  {'  Filtrele'}
                </Text>
                {filterCount > 0 && <Text style={styles.badge}>{filterCount}</Text>}
              </Pressable>
              <RankingSearch onSearch={setQuery} />
            </View>
            <GlassSegment options={RANKING_SCOPES} value={scope} onChange={setScope} />
            <View style={styles.columns}>
              <Text style={styles.column}>SIRA</Text>
              <Text style={[styles.column, styles.wide]}>OYUNCU</Text>
              <Text style={styles.column}>PUAN</Text>
            </View>
          </View>
        }
        none={
          players.length ? (
            <Text style={styles.empty}>Bu filtrede oyuncu bulunamadı.</Text>
          ) : error ? (
            <LoadFailed message={error} onRetry={refresh} />
          ) : loading ? (
            <Loading />
          ) : null
        }
        footer={
          <View style={styles.footer}>
            <Text style={styles.footerTitle}>{upper(place)} · SEZON SIRALAMASI</Text>
            <Text style={styles.footerText}>
              Haftada en az bir maç yapmayan oyuncunun puanından Pazartesi gecesi 2 PELTO puanı düşer.
            </Text>
          </View>
        }
      />
      <View style={[styles.header, {paddingTop: top, height: top + HEADER}]}>
        <HeaderFade id="ranking-header" extra={20} />
        <PeltoBrand compact />
        {weekAgo && players.length > 0 && <MoversTicker movers={movers} place={place} />}
      </View>
      <RankingFilterSheet
        visible={filtering}
        filters={filters}
        resultCount={shown.length}
        onChange={setFilters}
        onClose={() => setFiltering(false)}
      />
    </KeyboardRoom>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 16,
  },
  content: {paddingHorizontal: 14, paddingBottom: 130},
  top: {gap: 12, marginBottom: 6},
  tools: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8},
  filter: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 15,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: color.fill,
  },
  filterOn: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.12)'},
  filterText: {fontFamily: Font.semibold, fontSize: 15, color: color.text},
  badge: {
    minWidth: 20,
    overflow: 'hidden',
    borderRadius: 10,
    textAlign: 'center',
    fontFamily: Font.bold,
    fontSize: 12,
    lineHeight: 20,
    color: color.onAccent,
    backgroundColor: color.accent,
  },
  columns: {flexDirection: 'row', gap: 10, marginTop: 4, paddingLeft: 8, paddingRight: 42},
  column: {fontFamily: Font.bold, fontSize: 11, letterSpacing: 0.8, color: color.faint},
  wide: {flex: 1, marginLeft: 12},
  empty: {paddingVertical: 36, fontFamily: Font.medium, fontSize: 15, color: color.soft, textAlign: 'center'},
  footer: {gap: 6, marginTop: 22, paddingHorizontal: 8},
  footerTitle: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1, color: color.soft},
  footerText: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
});
