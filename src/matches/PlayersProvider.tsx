import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useContext, useMemo} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {useBlocks} from '@/account/BlocksProvider';
import {supabase} from '@/backend/client';

export interface Player {
  id: string;
  name: string | null;
  username: string | null;
  points: number;
  wins: number;
  city: string;
  district: string;
  avatarUrl: string | null;
  isMe: boolean;
  /** The place in the whole country, from 1. */
  rank: number;
}

export interface PlayersState {
  /** In the order of the ranking. */
  players: Player[];
  findPlayer(id: string): Player | undefined;
}

const Players = createContext<PlayersState | null>(null);

/** The members with the most points, without those whom a block hides. */
export function PlayersProvider({children}: PropsWithChildren) {
  const me = useAuth().session?.user.id ?? null;
  const {hiddenIds} = useBlocks();
  const {data} = useQuery({queryKey: ['players', me], enabled: supabase !== null && me !== null, queryFn: loadPlayers});
  const state = useMemo(() => {
    const players = (data ?? [])
      .map((player, index) => ({...player, isMe: player.id === me, rank: index + 1}))
      .filter(player => player.isMe || !hiddenIds.has(player.id));
    const byId = new Map(players.map(player => [player.id, player]));
    return {players, findPlayer: (id: string) => byId.get(id)};
  }, [data, me, hiddenIds]);
  return <Players value={state}>{children}</Players>;
}

export function usePlayers(): PlayersState {
  const state = useContext(Players);
  if (!state) throw new Error('usePlayers must be used inside PlayersProvider');
  return state;
}

async function loadPlayers() {
  const answer = await supabase
    ?.from('profiles')
    .select('id, full_name, username, points, wins, city, district, avatar_url')
    .order('points', {ascending: false})
    .order('created_at')
    .limit(1000)
    .throwOnError();
  return (answer?.data ?? []).map(({full_name, avatar_url, city, district, ...profile}) => ({
    ...profile,
    name: full_name,
    avatarUrl: avatar_url,
    city: city ?? '',
    district: district ?? '',
  }));
}
