import {useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {useInTime} from '@/kit/useInTime';
import {useNow} from '@/kit/useNow';
import {useMatches} from '@/matches/MatchesProvider';
import {START_POINTS} from '@/matches/projectElo';
import {resultTeams} from '@/matches/resultTeams';
import {CompletedResultsTicker} from './CompletedResultsTicker';
import {demoBoard} from './demoBoard';
import {MyMatches} from './MyMatches';
import {PointsCalculator} from './PointsCalculator';
import {ResultInbox} from './ResultInbox';
import {demoResults, recentResults} from './tickerItems';
import {reloadBoard, useBoard} from './useBoard';
import {useDeviceListings} from './useDeviceListings';

/** The matches tab, over the backend or on sample data. */
export function MatchesScreen() {
  const me = useMemberId();
  return me ? <LiveMatches me={me} /> : <SampleMatches />;
}

function LiveMatches({me}: {me: string}) {
  const {post: linkedId} = useLocalSearchParams<{post?: string}>();
  const {tickets, loading, failed} = useBoard(me, linkedId);
  // A match that the board doesn't know is new or gone: it waits a moment for it.
  const linked = useInTime(!linkedId || tickets.some(({postId}) => postId === linkedId));
  const server = useMatches(state => state.server);
  const recent = recentResults(server.results, useNow());
  return (
    <MyMatches
      tickets={tickets}
      loading={loading || linked === 'waiting'}
      onRetry={failed ? () => reloadBoard(me) : undefined}
      ticker={recent.length > 0 && <CompletedResultsTicker items={recent} />}
      linkedId={linkedId}
      inbox={<ResultInbox server={server} myId={me} linkedId={linkedId} />}
      inboxFirst={server.results.some(result => result.post_id === linkedId && resultTeams(result, me).canConfirm)}
    />
  );
}

function SampleMatches() {
  const points = useMatches(state => state.playerPoints) ?? START_POINTS;
  const matches = useMatches(state => state.matches);
  const [tickets] = useState(() => demoBoard(Date.now(), points));
  const [scoredId, setScoredId] = useState<string | null>(null);
  const listings = useDeviceListings(setScoredId);
  return (
    <>
      <MyMatches
        tickets={tickets}
        ticker={<CompletedResultsTicker items={demoResults(matches)} />}
        listings={listings}
      />
      <PointsCalculator match={matches.find(({id}) => id === scoredId)} onClose={() => setScoredId(null)} />
    </>
  );
}
