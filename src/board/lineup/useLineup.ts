import {useQuery} from '@tanstack/react-query';
import {useEffect, useMemo, useRef, useState} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {ask} from '@/kit/ask';
import {buzz, thud} from '@/kit/haptics';
import {showAlert} from '@/kit/showAlert';
import {tick} from '@/kit/tapFeedback';
import {useMatches} from '@/matches/MatchesProvider';
import {usePlayers} from '@/matches/PlayersProvider';
import {START_POINTS} from '@/matches/projectElo';
import type {Face} from './Celebration';
import {type Drawn, drawLineup, revealSteps} from './drawLineup';
import {
  clearSlot,
  districtRank,
  EMPTY_LINEUP,
  joinersOf,
  type LineupSlot,
  letOwnerPlay,
  type PairLimit,
  pairWarning,
  place,
  slotsOf,
  stakesOf,
  swap,
  teamOf,
  teamsOf,
} from './lineup';

const NO_LIMITS: PairLimit[] = [];
const SAME_TWO = 'Aynı iki oyuncu 30 günde en fazla 4 puanlı maçta rakip ya da takım arkadaşı olabilir.';

interface Settled {
  teamA: Face[];
  teamB: Face[];
  random: boolean;
}

/** The lineup of one listing while it is being set up, and everything that can be done with it. */
export function useLineup(postId: string, onClose: () => void) {
  const {isLive, posts, votes, refresh, confirmLineup} = useMatches(state => state.server);
  const players = usePlayers(state => state.players);
  const listing = posts.find(({id}) => id === postId);
  const me = useMemberId();
  const isOwner = !listing || listing.owner_id === me; // else somebody plays in the place of the member, who manages the match
  const ownPoints = useMatches(state => state.playerPoints);
  const doubles = listing?.format !== 'Tekler';
  const ranked = !listing?.friendly;

  const [lineup, setLineup] = useState(EMPTY_LINEUP);
  /** A joiner on the bench who was tapped and waits for a place. */
  const [selected, setSelected] = useState<string | null>(null);
  const [dragged, setDragged] = useState<string | null>(null);
  /** A draw runs: nothing moves by hand. */
  const [locked, setLocked] = useState(false);
  const [rolling, setRolling] = useState<{slot: LineupSlot; face: string} | null>(null);
  const [busy, setBusy] = useState(false);
  const [settled, setSettled] = useState<Settled | null>(null);

  const timers = useRef<ReturnType<typeof setTimeout>[]>([]);
  const gone = useRef(false);
  useEffect(() => {
    gone.current = false;
    return () => {
      gone.current = true;
      for (const timer of timers.current) clearTimeout(timer);
    };
  }, []);

  const {data: limits = NO_LIMITS} = useQuery({
    queryKey: ['pair limits', postId],
    enabled: listing !== undefined && ranked,
    queryFn: async () => (await supabase?.rpc('post_pair_limits', {p_post: postId}).throwOnError())?.data ?? NO_LIMITS,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });

  const joiners = useMemo(() => (listing ? joinersOf(listing, votes, players) : []), [listing, votes, players]);
  const joinerOf = (id: string | null | undefined) => joiners.find(joiner => joiner.id === id);
  const slots = slotsOf(doubles, lineup.ownerPlays);
  const filled = slots.filter(slot => joinerOf(lineup.placed[slot])).length;

  const owner = {
    id: listing?.owner_id ?? 'owner',
    name: isOwner ? 'Sen' : listing.owner.full_name?.split(' ')[0] || 'Oyuncu',
    points: (isOwner ? ownPoints : null) ?? listing?.owner?.points ?? START_POINTS,
  };
  const teams = teamsOf(lineup, slots, joiners, owner);
  const nameOf = (id: string) => (id === owner.id ? owner.name : (joinerOf(id)?.name.split(' ')[0] ?? 'Oyuncu'));
  const warningFor = (those: typeof teams) => pairWarning(those, limits, nameOf);
  const warning = warningFor(teams);

  /** What the match would bring somebody on the court; nothing in a friendly one. */
  const stakes = (member: typeof owner, side: 'A' | 'B') =>
    ranked ? stakesOf(member, side, teams, doubles, !warning) : null;
  /** The same for somebody who would come to this side. */
  function stakesIfPlaced(member: typeof owner, side: 'A' | 'B') {
    const limited = warningFor({...teams, [side]: [...teams[side], member]});
    return ranked ? stakesOf(member, side, teams, doubles, !limited) : null;
  }
  const bench = joiners
    .filter(({id}) => !slots.some(slot => lineup.placed[slot] === id))
    .map(joiner => ({
      joiner,
      ifA: doubles ? stakesIfPlaced(joiner, 'A') : null,
      ifB: stakesIfPlaced(joiner, 'B'),
    }));

  function put(id: string, slot: LineupSlot) {
    setLineup(known => place(known, id, slot));
    setSelected(null);
    thud('Medium');
  }
  function clear(slot: LineupSlot) {
    setLineup(known => clearSlot(known, slot));
    tick();
  }
  function tapSlot(slot: LineupSlot) {
    if (locked) return;
    if (joinerOf(lineup.placed[slot])) clear(slot);
    else if (selected) put(selected, slot);
    else buzz('Warning');
  }
  function tapJoiner(id: string) {
    setSelected(known => (known === id ? null : id));
    tick();
  }
  function startDrag(id: string) {
    setDragged(id);
    setSelected(null);
    tick();
  }
  const endDrag = () => setDragged(null);
  /** `from` is the piece's own place, `to` the one under the finger. */
  function drop(id: string, from: LineupSlot | null, to: LineupSlot | null, belowCourt: boolean) {
    endDrag();
    if (locked) return;
    if (!from) {
      if (to) put(id, to);
      return;
    }
    setLineup(known => ({...known, random: false}));
    if (to && to !== from) {
      setLineup(known => swap(known, from, to));
      thud('Medium');
    } else if (!to && belowCourt) clear(from);
  }

  function askToStepOut() {
    if (locked) return;
    ask(
      'Kort sizin',
      'Kort sizin, yine de kendinizi kadrodan çıkarmak istiyor musunuz? Maçta oynamazsınız ama kortu siz yönetirsiniz. Yerinize Takım 1’e bir oyuncu koyun.',
      'Çıkar',
      () => setLineup(known => letOwnerPlay(known, false)),
    );
  }
  const stepBackIn = () => setLineup(known => letOwnerPlay(known, true));

  function confirm() {
    if (!isLive || !listing || locked) return;
    if (filled < slots.length) {
      return showAlert('Yerler boş', `Önce bütün yerleri doldur: ${filled}/${slots.length}.`);
    }
    const question = warning
      ? `Bu kadroyla maç puansız olur: ${warning} ${SAME_TWO} Yine de onaylıyor musun?`
      : lineup.random
        ? 'Kadro rastgele seçildi. Oyunculara "Maça dahil oldun" bildirimiyle birlikte rastgele seçildiği yazılacak. Onaylıyor musun?'
        : 'Oyuncular yerleştirdiğin takımlarda oynayacak ve "Maça dahil oldun" bildirimi alacak. Onaylıyor musun?';
    const substitute = lineup.ownerPlays
      ? ''
      : ` Sen oynamayacaksın, kortu sen yöneteceksin; ${joinerOf(lineup.placed.A0)?.name} ilanın oyuncu sahibi olur.`;
    const send = () => submit(lineup.placed, lineup.random);
    ask('Kadroyu onayla', question + substitute, 'Onayla', send, 'default');
  }

  async function submit(placed: Drawn, random: boolean) {
    if (!isLive || !listing) return;
    const team = (side: 'A' | 'B') => slots.flatMap(slot => (teamOf(slot) === side && placed[slot]) || []);
    const faces = (side: 'A' | 'B') => team(side).flatMap(id => joinerOf(id) ?? []);
    const first = {...owner, avatar: listing.owner?.avatar_url ?? null};
    setBusy(true);
    const {error} = await confirmLineup(postId, team('A'), team('B'), {random, ownerPlays: lineup.ownerPlays});
    setBusy(false);
    if (error) {
      setLocked(false);
      showAlert('Kadro', error);
    } else if (gone.current) refresh();
    else setSettled({teamA: lineup.ownerPlays ? [first, ...faces('A')] : faces('A'), teamB: faces('B'), random});
  }

  function askToDraw() {
    if (locked) return;
    if (joiners.length < slots.length) {
      const wanted = `Rastgele seçim için en az ${slots.length} katılımcı gerekiyor.`;
      return showAlert('Rastgele seç', `${wanted} Şu an ${joiners.length}.`);
    }
    ask(
      'Rastgele seç',
      'Kadro rastgele oluşturulacak ve hemen kesinleşecek. Sonradan değiştirilemez. Emin misin?',
      'Rastgele oluştur',
      draw,
      'default',
    );
  }

  function draw() {
    const drawn = drawLineup(slots, joiners, {owner: lineup.ownerPlays ? owner.id : null, limits});
    setLocked(true);
    setSelected(null);
    setLineup(known => ({...known, random: false, placed: {}}));
    timers.current = revealSteps(slots, joiners.length).map(step =>
      setTimeout(() => {
        if ('roll' in step) {
          setRolling({slot: step.roll, face: joiners[step.face]?.id ?? ''});
          tick();
        } else if ('land' in step) {
          setRolling(null);
          setLineup(known => ({...known, placed: {...known.placed, [step.land]: drawn[step.land]}}));
          thud('Heavy');
        } else {
          setLineup(known => ({...known, random: true}));
          buzz('Success');
          submit(drawn, true);
        }
      }, step.at),
    );
  }

  /** The listings are loaded again only now, since the board moves this match as soon as it knows. */
  function close() {
    if (settled) refresh();
    onClose();
  }

  return {
    listing,
    doubles,
    owner: {...owner, rank: listing ? districtRank(players, listing, owner.id, owner.points) : null},
    joiners,
    bench,
    slots,
    filled,
    isOwner,
    ownerPlays: lineup.ownerPlays,
    random: lineup.random,
    playerAt: (slot: LineupSlot) => joinerOf(lineup.placed[slot]),
    warning: warning && `${warning} ${SAME_TWO}`,
    selected,
    dragged,
    locked,
    rolling,
    busy,
    settled,
    joinerOf,
    stakes,
    tapSlot,
    tapJoiner,
    startDrag,
    endDrag,
    drop,
    askToStepOut,
    stepBackIn,
    confirm,
    askToDraw,
    close,
  };
}

export type LineupControls = ReturnType<typeof useLineup>;
