import {useQuery} from '@tanstack/react-query';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {LoadFailed} from '@/kit/LoadFailed';
import {fetchPlayerResults} from '@/matches/fetchPlayerResults';
import type {MatchResult} from '@/matches/matchRecords';
import {usePlayers} from '@/matches/PlayersProvider';
import {resultTeams} from '@/matches/resultTeams';
import {ProfileCard} from './ProfileCard';

/** The member's latest results that count, as they went for the member. */
export function RecentMatches({memberId}: {memberId: string}) {
  const isLive = usePlayers(state => state.isLive);
  const {
    data: results = [],
    isLoading,
    isLoadingError,
    refetch,
  } = useQuery({
    queryKey: ['player-results', memberId],
    enabled: isLive,
    queryFn: () => fetchPlayerResults(memberId),
    staleTime: 0, // a score may have come in a moment ago
  });
  return (
    <ProfileCard eyebrow="MAÇ GEÇMİŞİ" title="Son maçlar">
      {isLoading && <ActivityIndicator color={color.accent} style={styles.loading} />}
      {isLoadingError && <LoadFailed small message="Maçlar yüklenemedi." onRetry={refetch} />}
      {!isLoading && !isLoadingError && results.length === 0 && (
        <Text style={styles.none}>Henüz onaylı maç sonucu yok.</Text>
      )}
      {results.map(result => (
        <ResultRow key={result.id} result={result} memberId={memberId} />
      ))}
    </ProfileCard>
  );
}

const PINK = '#FF7A93';

function ResultRow({result, memberId}: {result: MatchResult; memberId: string}) {
  const {draw, iWon, otherSideName, score, myUnranked, myChange} = resultTeams(result, memberId);
  const change = myChange ?? 0;
  const {post} = result;
  const [letter, word, ground] = draw
    ? ['B', 'Berabere', '#9A9DA1']
    : iWon
      ? ['G', 'Galibiyet', color.accent]
      : ['M', 'Mağlubiyet', PINK];
  return (
    <View style={styles.row}>
      <View role="img" accessibilityLabel={word} style={[styles.mark, {backgroundColor: ground}]}>
        <Text style={styles.letter}>{letter}</Text>
      </View>
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.opponent}>
          {result.format === 'Çiftler' && 'Çiftler · '}Rakip: {otherSideName}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {[post?.match_date, score, post?.venue].filter(Boolean).join(' · ')}
        </Text>
      </View>
      <Text style={[styles.change, !myUnranked && change < 0 && styles.lost]}>
        {myUnranked ? 'Puansız' : change > 0 ? `+${change}` : change}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  loading: {marginVertical: 18},
  none: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 11,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: color.line,
  },
  mark: {width: 32, height: 32, borderRadius: 11, alignItems: 'center', justifyContent: 'center'},
  letter: {fontFamily: Font.black, fontSize: 14, color: color.onAccent},
  copy: {flex: 1, minWidth: 0, gap: 2},
  opponent: {fontFamily: Font.semibold, fontSize: 14.5, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 12.5, color: color.faint},
  change: {fontFamily: Font.extrabold, fontSize: 15, color: color.accent},
  lost: {color: PINK},
});
