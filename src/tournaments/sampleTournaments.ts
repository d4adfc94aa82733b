import type {
  DrawRevealStep,
  Tournament,
  TournamentBundle,
  TournamentEntry,
  TournamentMatch,
  TournamentPlayer,
} from './tournamentRecords';

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const now = Date.now();
const inDays = (days: number) => new Date(now + days * DAY).toISOString();

const PLAYERS = [
  'Alp Sönmez',
  'Melisa Tekin',
  'Doruk Yaman',
  'Ceyda Akın',
  'Emir Baysal',
  'Nisan Oktay',
  'Rüzgar Tan',
  'İdil Soylu',
];
const PARTNERS = ['Kuzey Aras', 'Lara Güney', 'Poyraz Can', 'Ada Kural', 'Mira Seçkin'];
const POINTS = [1840, 1795, 1760, 1650, 1610, 1555, 1490, 1450];

const player = (id: string, full_name: string, points: number): TournamentPlayer => ({
  id,
  full_name,
  points,
  avatar_url: null,
  city: 'İstanbul',
  district: 'Kadıköy',
});

function entry(tournament_id: string, index: number, fields: Partial<TournamentEntry> = {}): TournamentEntry {
  const points = POINTS[index] ?? 0;
  return {
    id: `${tournament_id}-e${index}`,
    tournament_id,
    player_id: `demo-p${index}`,
    player: player(`demo-p${index}`, PLAYERS[index] ?? '', points),
    partner_id: null,
    partner: null,
    status: 'confirmed',
    rating: points,
    seed: null,
    group_no: null,
    slot: null,
    paid_at: null,
    left_by: null,
    created_at: new Date(now - 5 * DAY + index * HOUR).toISOString(),
    ...fields,
  };
}

const tournament = (fields: Pick<Tournament, 'id' | 'title' | 'reg_deadline'> & Partial<Tournament>): Tournament => ({
  description: null,
  format: 'knockout',
  kind: 'Tekler',
  capacity: 8,
  fee: 0,
  fee_note: null,
  prize: null,
  venue: null,
  city: 'İstanbul',
  district: null,
  min_points: null,
  max_points: null,
  min_age: null,
  max_age: null,
  gender: null,
  draw_at: null,
  round_days: 7,
  image_url: null,
  status: 'registration',
  draw_started_at: null,
  draw_step: 4,
  draw_reveal: null,
  bracket_size: null,
  champion_entry: null,
  owner_id: null,
  created_by: null,
  created_at: inDays(-2),
  ...fields,
});

const openId = 'demo-acik';
const open: TournamentBundle = {
  tournament: tournament({
    id: openId,
    title: 'Kış Çiftler Turnuvası',
    description: 'Arkadaşınla takım ol: grup aşaması ve eleme. Kura canlı yayında çekilir, herkes izleyebilir.',
    format: 'groups',
    kind: 'Çiftler',
    capacity: 16,
    fee: 750,
    fee_note: 'Ödeme kayıttan sonra IBAN ile yapılır; yönetici onaylayınca kaydın kesinleşir.',
    prize: 'Toplam 10.000 TL ödül havuzu',
    venue: 'Fenerbahçe Tenis Kulübü',
    min_points: 900,
    reg_deadline: inDays(9),
    draw_at: inDays(10),
  }),
  entries: PARTNERS.map((name, index) =>
    entry(openId, index, {
      partner_id: `demo-q${index}`,
      partner: player(`demo-q${index}`, name, 1500 - 40 * index),
      status: index < 4 ? 'confirmed' : 'pending_payment',
    }),
  ),
  matches: [],
  standings: [],
};

const cupId = 'demo-kupa';
/** The place in the first round of each entry, the strongest first. */
const SLOTS = [0, 4, 6, 2, 3, 7, 5, 1];
const seedOf = (index: number) => (index < 2 ? index + 1 : null);
const step = (index: number): DrawRevealStep => ({
  entry: `${cupId}-e${index}`,
  slot: SLOTS[index] ?? null,
  seed: seedOf(index),
  group: null,
});

interface Played {
  winner: number;
  score: string;
  daysAgo: number;
}
function match(
  place: [number: number, round: number, slot: number],
  sides: (number | null)[],
  ends: number,
  played?: Played,
): TournamentMatch {
  const idOf = (index: number | null | undefined) => (index == null ? null : `${cupId}-e${index}`);
  const [number, round, slot] = place;
  return {
    id: `m${number}`,
    tournament_id: cupId,
    stage: 'ko',
    group_no: null,
    round,
    slot,
    entry_a: idOf(sides[0]),
    entry_b: idOf(sides[1]),
    winner_entry: idOf(played?.winner),
    score: played?.score ?? null,
    status: played ? 'played' : 'pending',
    deadline: inDays(ends),
    played_at: played ? inDays(-played.daysAgo) : null,
    changes: null,
    submitted_by: null,
    by_operator: false,
    disputed_by: null,
    dispute_reason: null,
    scheduled_at: null,
    venue: null,
  };
}

const cup: TournamentBundle = {
  tournament: tournament({
    id: cupId,
    title: 'Kadıköy Sonbahar Kupası',
    description: 'Semtin en iddialı 8 tekler oyuncusu. Her tur 7 gün içinde oynanır; kortu eşleşen oyuncular ayarlar.',
    prize: 'Şampiyona PELTO kupası ve tenis çantası',
    venue: 'Caddebostan Tenis Kortları',
    district: 'Kadıköy',
    reg_deadline: inDays(-8),
    draw_at: inDays(-7),
    draw_started_at: inDays(-7),
    draw_reveal: [0, 1, 4, 2, 7, 5, 3, 6].map(step),
    bracket_size: 8,
    status: 'live',
    created_at: inDays(-14),
  }),
  entries: PLAYERS.map((_, index) => entry(cupId, index, {seed: seedOf(index), slot: SLOTS[index] ?? null})),
  matches: [
    match([1, 1, 0], [0, 7], -2, {winner: 0, score: '6-2 6-3', daysAgo: 3}),
    match([2, 1, 1], [3, 4], -2, {winner: 4, score: '4-6 6-4 10-7', daysAgo: 3}),
    match([3, 1, 2], [1, 6], -2, {winner: 1, score: '6-1 6-4', daysAgo: 4}),
    match([4, 1, 3], [2, 5], 1),
    match([5, 2, 0], [0, 4], 5),
    match([6, 2, 1], [1, null], 5),
    match([7, 3, 0], [null, null], 12),
  ],
  standings: [],
};

/** What the app shows of tournaments without a backend. */
export const DEMO_TOURNAMENTS: TournamentBundle[] = [open, cup];
