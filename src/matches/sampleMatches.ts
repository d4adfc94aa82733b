import {DAY_MS} from './leagueSeason';
import type {MatchFormat} from './matchRecords';

// What the matches tab and the board show without a backend.

export const completedMatches = [
  {
    eyebrow: 'TAMAMLANDI · TEKLER',
    title: 'Mert A.  6–4, 6–2  Bora E.',
    detail: 'Dün · Kalamış Tenis Kulübü',
    /** How it ended for the first side. */
    trailing: 'W',
    teams: [['M. Aydın'], ['B. Ergin']],
    score: '6–4  ·  6–2',
  },
  {
    eyebrow: 'TAMAMLANDI · TEKLER',
    title: 'Selin K.  7–5, 3–6, 6–4  Naz Ö.',
    detail: '28 Ekim · Moda Sahili Kortları',
    trailing: 'W',
    teams: [['S. Karaca'], ['N. Öztürk']],
    score: '7–5  ·  3–6  ·  6–4',
  },
  {
    eyebrow: 'TAMAMLANDI · ÇİFTLER',
    title: 'Çağrı T. & İrem S.  6–4, 3–6, 10–7  Emir Ş. & Lara G.',
    detail: 'Bugün · Pendik Çamlık Spor Tesisi',
    trailing: 'W',
    teams: [
      ['Çağrı T.', 'İrem S.'],
      ['Emir Ş.', 'Lara G.'],
    ],
    score: '6–4  ·  3–6  ·  10–7',
  },
];

export interface ExampleMatchPost {
  id: string;
  ownerName: string;
  ownerInitials: string;
  format: MatchFormat;
  date: string;
  time: string;
  venue: string;
  region: string;
  courtBooked: boolean;
  courtFee: 'split' | 'host';
  activeDays: number;
  expiresAt: string;
  joinVoters: string[];
  passVoters: string[];
}

/** They stay open for this many days from the app's start. */
const openFor = (days: number) => ({activeDays: days, expiresAt: new Date(Date.now() + days * DAY_MS).toISOString()});

export const exampleMatchPosts: ExampleMatchPost[] = [
  {
    id: 'sample-pendik-singles',
    ownerName: 'Emir Şahin',
    ownerInitials: 'EŞ',
    format: 'Tekler',
    date: '04.11.2026',
    time: '19:00',
    venue: 'Pendik Çamlık Spor Tesisi (Açık kort)',
    region: 'Pendik, İstanbul',
    courtBooked: false,
    courtFee: 'split',
    ...openFor(3),
    joinVoters: ['Mert Aydın', 'Lara Güven'],
    passVoters: ['Bora Ergin'],
  },
  {
    id: 'sample-kadikoy-doubles',
    ownerName: 'Selin Karaca',
    ownerInitials: 'SK',
    format: 'Çiftler',
    date: '05.11.2026',
    time: '18:30',
    venue: 'Bostancı Sahil Spor Tesisi (Açık kort)',
    region: 'Kadıköy, İstanbul',
    courtBooked: true,
    courtFee: 'host',
    ...openFor(2),
    joinVoters: ['Çağrı Tuna', 'İrem Soylu', 'Kutay Deniz', 'Naz Öztürk', 'Rüzgar Acar'],
    passVoters: [],
  },
  {
    id: 'sample-maltepe-singles',
    ownerName: 'İpek Yaman',
    ownerInitials: 'İY',
    format: 'Tekler',
    date: '06.11.2026',
    time: '20:00',
    venue: 'Maltepe Orhangazi Spor Tesisi (Kapalı kort)',
    region: 'Maltepe, İstanbul',
    courtBooked: true,
    courtFee: 'split',
    ...openFor(5),
    joinVoters: [],
    passVoters: [],
  },
];
