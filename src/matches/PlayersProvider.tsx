import {useQuery} from '@tanstack/react-query';
import {createContext, type PropsWithChildren, useCallback, useEffect, useMemo, useRef} from 'react';
import {useAuth} from '@/account/AuthProvider';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {queryClient} from '@/backend/queryClient';
import {useForeground} from '@/backend/useForeground';
import {onAppRefresh} from '@/kit/appRefresh';
import {type StateStore, useStateStore, useStore} from '@/kit/stateStore';
import {useMatches} from './MatchesProvider';
import {loadPlayers, loadTraits, type PlayerTraits} from './playerDirectory';
import {type Player, type PlayerRow, playerOf, rankPlayers, sampleMembers} from './players';
import {START_POINTS} from './projectElo';

export interface PlayersState {
  /** By member id; they come after the list. */
  traits: Record<string, PlayerTraits>;
  /** The members with the most points, at most 1,000, in ranking order. */
  players: Player[];
  isLive: boolean;
  loading: boolean;
  error: string | null;
  refresh(): Promise<void>;
  findPlayer(id: string): Player | undefined;
}

const Players = createContext<StateStore<PlayersState> | null>(null);

const NOBODY: Player[] = [];
const NO_TRAITS: Record<string, PlayerTraits> = {};
const key = (me: string | null) => ['players', me];

export function PlayersProvider({children}: PropsWithChildren) {
  const {hiddenIds} = useBlocks();
  const me = useMemberId();
  const photo = useMatches(state => state.currentPlayerAvatarUri);
  const samples = useSamplePlayers(hiddenIds);

  const directory = useQuery({
    queryKey: [...key(me), 'list'],
    enabled: me !== null,
    queryFn: ({signal}) => loadPlayers(signal),
    refetchInterval: ({state}) => state.status === 'error' && 10_000,
    select: useCallback(
      (rows: PlayerRow[]) =>
        rankPlayers(
          rows.map(row => playerOf(row, me, photo)),
          hiddenIds,
        ),
      [me, photo, hiddenIds],
    ),
  });
  const {data: traits = NO_TRAITS} = useQuery({
    queryKey: [...key(me), 'traits'],
    enabled: me !== null,
    queryFn: ({signal}) => loadTraits(signal),
  });
  const refresh = useCallback(async () => {
    if (me) await queryClient.refetchQueries({queryKey: key(me)});
  }, [me]);
  useForeground(refresh);
  useEffect(() => onAppRefresh(refresh), [refresh]);
  useOwnPointsChange(refresh);

  const players = me ? (directory.data ?? NOBODY) : samples;
  const {isFetching, isError} = directory;
  const state = useMemo<PlayersState>(() => {
    const byId = new Map(players.map(player => [player.id, player]));
    return {
      traits,
      players,
      isLive: me !== null,
      loading: isFetching,
      error: isError ? 'Oyuncu listesi yüklenemedi.' : null,
      refresh,
      findPlayer: id => byId.get(id),
    };
  }, [traits, players, me, isFetching, isError, refresh]);
  return <Players value={useStateStore(state)}>{children}</Players>;
}

export function usePlayers<Part = PlayersState>(select?: (state: PlayersState) => Part): Part {
  return useStore(Players, 'usePlayers must be used inside PlayersProvider', select);
}

/** Whom the app shows without a backend: the sample players, and the member as this device knows them. */
function useSamplePlayers(hiddenIds: ReadonlySet<string>): Player[] {
  const {playerName, playerPoints, activePlayerRegion, matches, currentPlayerAvatarUri} = useMatches();
  return useMemo(() => {
    const own = {
      id: 'me',
      name: playerName,
      username: null,
      points: playerPoints ?? START_POINTS,
      wins: matches.filter(({completed, resultWon}) => completed && resultWon).length,
      city: activePlayerRegion?.city ?? '',
      district: activePlayerRegion?.district ?? '',
      avatarUrl: currentPlayerAvatarUri,
      isMe: true,
    };
    return rankPlayers([...sampleMembers, own], hiddenIds);
  }, [playerName, playerPoints, activePlayerRegion, matches, currentPlayerAvatarUri, hiddenIds]);
}

/** What moves the member's points moves others' too. */
function useOwnPointsChange(refresh: () => void) {
  const points = useAuth().profile?.points;
  const before = useRef(points);
  useEffect(() => {
    if (points !== undefined && before.current !== undefined && points !== before.current) refresh();
    before.current = points;
  }, [points, refresh]);
}
