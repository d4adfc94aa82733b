import type {Training, TrainingPlayer} from './lessonRecords';

const HOUR = 3_600_000;
const now = Date.now();
const hoursFromNow = (hours: number) => new Date(now + hours * HOUR).toISOString();

const player = (id: string, full_name: string, points: number, is_coach = false): TrainingPlayer => ({
  id,
  full_name,
  points,
  is_coach,
  avatar_url: null,
  district: 'Kadıköy',
  city: 'İstanbul',
});
const join = (user: TrainingPlayer, hoursAgo: number) => ({
  user_id: user.id,
  created_at: hoursFromNow(-hoursAgo),
  user,
});

const common = {
  city: 'İstanbul',
  district: 'Kadıköy',
  min_points: null,
  max_points: null,
  fee: 0,
  court_booked: true,
  status: 'open',
} as const;

/** What the app shows of trainings without a backend. */
export const sampleTrainings: Training[] = [
  {
    ...common,
    id: 'demo-t1',
    owner_id: 'd1',
    kind: 'ralli',
    description: 'Uzun çizgide 1 saat ralli, sonra kısa top. Top bende.',
    venue: 'Caddebostan Tenis Kortları',
    starts_at: hoursFromNow(26),
    duration_min: 90,
    capacity: 1,
    min_points: 950,
    max_points: 1150,
    created_at: hoursFromNow(-3),
    owner: player('d1', 'Okan Sezgin', 1060),
    training_joins: [],
  },
  {
    ...common,
    id: 'demo-t2',
    owner_id: 'd2',
    kind: 'ders',
    description: 'Forehand tekniği ve ayak hareketi. 4 kişilik grup dersi; raket verilebilir.',
    venue: 'Fenerbahçe Tenis Kulübü',
    starts_at: hoursFromNow(50),
    duration_min: 60,
    capacity: 4,
    fee: 450,
    created_at: hoursFromNow(-20),
    owner: player('d2', 'Sevgi Alkan', 1610, true),
    training_joins: [join(player('d3', 'Tarık Uslu', 980), 5), join(player('d4', 'Pelin Aras', 1020), 2)],
  },
  {
    ...common,
    id: 'demo-t3',
    owner_id: 'd5',
    kind: 'servis',
    description: null,
    venue: 'Moda Sahil Kortları',
    starts_at: hoursFromNow(74),
    duration_min: 60,
    capacity: 2,
    court_booked: false,
    created_at: hoursFromNow(-1),
    owner: player('d5', 'Gökhan Ünal', 1490),
    training_joins: [join(player('d6', 'Şule Tekin', 1555), 1)],
  },
];
