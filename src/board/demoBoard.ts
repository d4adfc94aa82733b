import matchLayerRacket from '@assets/images/match-layer-racket.jpg';
import matchLayerSingles from '@assets/images/match-layer-singles.jpg';
import {type BoardPerson, type BoardTicket, HOUR_MS, LIVE_WINDOW_MS, RESULT_WINDOW_MS} from '@/board/rows/BoardTicket';
import type {MatchPhoto} from '@/board/rows/boardRows';
import {withoutStakes, withStakes} from '@/board/rows/ticketPlayers';
import {DAY_MS} from '@/matches/leagueSeason';
import {matchClock, matchDay} from '@/matches/matchTime';
import {completedMatches} from '@/matches/sampleMatches';

// What the board shows without a backend.

export const demoPhotos: MatchPhoto[] = [
  {id: 'demo-photo-1', post_id: 'demo-r1', url: matchLayerSingles},
  {id: 'demo-photo-2', post_id: 'demo-r1', url: matchLayerRacket},
];

const likers = (count: number) => Array.from({length: count}, (_, index) => `demo-liker-${index}`);
export const demoLikes: Record<string, string[]> = {
  'demo-play': likers(12),
  'demo-r1': likers(5),
  'demo-other': likers(3),
};

/** One match of each kind around this moment, with the member in most of them. */
export function demoBoard(now: number, myPoints: number): BoardTicket[] {
  const me: BoardPerson = {id: 'me', name: 'Sen', avatar: null, points: myPoints, me: true};
  const ticket = (
    key: string,
    startsIn: number,
    facts: Pick<BoardTicket, 'stage' | 'venue' | 'teamA' | 'teamB'> & Partial<BoardTicket>,
  ): BoardTicket => {
    const matchAt = now + startsIn;
    const doubles = facts.teamA.length > 1 || facts.teamB.length > 1;
    return {
      key,
      postId: key,
      format: doubles ? 'Çiftler' : 'Tekler',
      date: matchDay(matchAt),
      time: matchClock(matchAt),
      matchAt,
      canScore: false,
      canObject: false,
      canAddPhoto: false,
      mine: false,
      ...facts,
    };
  };
  const finished = (sample: (typeof completedMatches)[number] | undefined) => ({
    stage: 'played' as const,
    outcome: 'confirmed' as const,
    score: sample?.score,
    venue: sample?.detail.split(' · ')[1] ?? '',
    canAddPhoto: true,
    mine: true,
    aWon: true,
    draw: false,
  });

  return [
    ticket('demo-up', 26 * HOUR_MS, {
      stage: 'upcoming',
      time: '19:00',
      venue: 'Kalamış Tenis Kulübü',
      ...withStakes([me], [ECE]),
      mine: true,
    }),
    ticket('demo-open', 50 * HOUR_MS, {
      stage: 'open',
      time: '18:00',
      venue: 'Caddebostan Tenis Kortları',
      teamA: withoutStakes([OKAN, SEDA]),
      teamB: withoutStakes([TUNA]),
      openSlots: {joined: 2, need: 3},
      open: {
        place: 'Kadıköy/İstanbul',
        owner: false,
        courtBooked: true,
        courtFee: 'split',
        pickMode: 'first',
        confirmAt: new Date(now + 26 * HOUR_MS).toISOString(),
        full: false,
      },
    }),
    ticket('demo-other', 27.5 * HOUR_MS, {
      stage: 'upcoming',
      date: matchDay(now + 26 * HOUR_MS),
      time: '20:30',
      venue: 'Moda Sahili Kortları',
      ...withStakes([DENIZ], [UMAY]),
    }),
    ticket('demo-wait', -4 * HOUR_MS, {
      stage: 'played',
      outcome: 'awaiting',
      venue: 'Caddebostan Tenis Kortları',
      deadline: now - 4 * HOUR_MS + LIVE_WINDOW_MS + RESULT_WINDOW_MS,
      ...withStakes([me], [TUNA]),
      canScore: true,
      canAddPhoto: true,
      mine: true,
    }),
    ticket('demo-play', (-50 * HOUR_MS) / 60, {
      stage: 'playing',
      venue: 'Pendik Çamlık Spor Tesisi',
      ...withStakes([UMAY, me], [LEVENT, PELIN]),
      canScore: true,
      canAddPhoto: true,
      mine: true,
    }),
    ticket('demo-r1', -DAY_MS, {
      ...finished(completedMatches[0]),
      time: '18:30',
      teamA: [{person: me, change: 43}],
      teamB: [{person: HAZAL, change: -43}],
      won: true,
      deadline: now + 48 * HOUR_MS,
      canObject: true,
    }),
    ticket('demo-r2', -8 * DAY_MS, {
      ...finished(completedMatches[1]),
      time: '20:00',
      teamA: [{person: RUZGAR, change: 32}],
      teamB: [{person: me, change: -32}],
      won: false,
    }),
  ];
}

const sample = (id: string, name: string, points: number): BoardPerson => ({id, name, avatar: null, points, me: false});
const ECE = sample('d1', 'Ece Tamer', 1085);
const OKAN = sample('d2', 'Okan Baysal', 1095);
const SEDA = sample('d3', 'Seda Ilgaz', 1060);
const TUNA = sample('d4', 'Tuna Ermiş', 1010);
const DENIZ = sample('d6', 'Deniz Alkan', 1180);
const UMAY = sample('d7', 'Umay Serter', 1120);
const LEVENT = sample('d9', 'Levent Ongun', 1040);
const PELIN = sample('d10', 'Pelin Akay', 990);
const HAZAL = sample('d11', 'Hazal Yener', 1060);
const RUZGAR = sample('d12', 'Rüzgar Elmas', 1140);
