import {queryOptions, useQueries} from '@tanstack/react-query';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {usePlayers} from './PlayersProvider';
import {readPlayers} from './playerDirectory';
import {type PlayerRow, playerOf, type Unranked} from './players';

interface Members {
  /** In the order of the ids, without those whom a block hides. */
  members: Unranked[];
  findMember(id: string): Unranked | undefined;
  load: 'pending' | 'error' | 'success';
  retry(): void;
}

/** These members: the directory holds those with the most points, all others are read together. */
export function useMembers(ids: string[]): Members {
  const me = useMemberId();
  const findPlayer = usePlayers(state => state.findPlayer);
  const isLive = usePlayers(state => state.isLive);
  const directory = usePlayers(({players, error}) => (players.length ? 'success' : error ? 'error' : 'pending'));
  const refresh = usePlayers(state => state.refresh);
  const isHidden = useBlocks(state => state.isHidden);

  const missing = isLive && directory === 'success' ? ids.filter(id => !findPlayer(id) && !isHidden(id)) : [];
  const reads = useQueries({queries: missing.map(id => memberQuery(me, id))});
  const others = new Map(reads.flatMap(({data}) => (data ? [[data.id, playerOf(data, me, null)]] : [])));
  const findMember = (id: string) => findPlayer(id) ?? others.get(id);
  const failed = reads.some(({isLoadingError}) => isLoadingError);
  const pending = reads.some(({isPending}) => isPending);
  return {
    members: ids.flatMap(id => findMember(id) ?? []),
    findMember,
    load: directory !== 'success' ? directory : failed ? 'error' : pending ? 'pending' : 'success',
    retry: refresh,
  };
}

/** One member, for a row or a note; nobody while they are read. */
export const useMember = (id: string | null): Unranked | undefined => useMembers(id ? [id] : []).members[0];

// Below the directory's key, so that a refresh reads them anew too
const memberQuery = (me: string | null, id: string) =>
  queryOptions({queryKey: ['players', me, 'other', id], queryFn: () => readTogether(id)});

const wanted = new Set<string>();
let reading: Promise<Map<string, PlayerRow>> | null = null;

/** Whoever is asked for in the same moment is read in one go: a list asks for each of its rows. */
async function readTogether(id: string): Promise<PlayerRow | null> {
  wanted.add(id);
  reading ??= new Promise(resolve => setTimeout(resolve)).then(() => {
    const ids = [...wanted];
    wanted.clear();
    reading = null;
    return readPlayers(ids);
  });
  return (await reading).get(id) ?? null;
}
