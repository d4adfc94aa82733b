import {SAMPLE_LABEL} from '@/kit/sampleLabel';
import type {MatchResult} from '@/matches/matchRecords';
import type {FeedPost} from './readFeed';

// What the feed shows without a backend, and to visitors.

const HOUR_MS = 3_600_000;
const hoursAgo = (hours: number) => new Date(Date.now() - hours * HOUR_MS).toISOString();

const cagri = {id: 'cagri-tuna', full_name: 'Çağrı Tuna', district: 'Kadıköy'};
const bora = {id: 'bora-ergin', full_name: 'Bora Ergin', district: 'Kadıköy'};
const selin = {id: 'selin-karaca', full_name: 'Selin Karaca', district: 'Beşiktaş'};

const player = (full_name: string) => ({full_name, avatar_url: null}) as MatchResult['reporter'];

/** What a result's card reads. */
const result: Partial<MatchResult> = {
  id: 'demo-r',
  post_id: 'demo-p',
  format: 'Çiftler',
  status: 'confirmed',
  score: '6-4 3-6 10-7',
  winner_id: cagri.id,
  reporter_id: cagri.id,
  partner_id: 'irem-soylu',
  opponent_id: 'emir-sahin',
  opponent2_id: 'lara-guven',
  reporter_change: 24,
  opponent_change: -24,
  changes: {[cagri.id]: 24, 'irem-soylu': 22, 'emir-sahin': -24, 'lara-guven': -22},
  unranked_ids: null,
  created_at: hoursAgo(3),
  confirmed_at: hoursAgo(3),
  reporter: player(cagri.full_name),
  partner: player('İrem Soylu'),
  opponent: player('Emir Şahin'),
  opponent2: player('Lara Güven'),
  post: {venue: 'Pendik Çamlık Spor Tesisi', match_date: '12.11.2026', match_time: '19:00', format: 'Çiftler'},
};

type Sample = Pick<FeedPost, 'likeCount' | 'commentCount'> & Partial<FeedPost>;

const post = (number: number, {id, ...author}: typeof cagri, text: string, hours: number, more: Sample): FeedPost => ({
  id: `demo-${number}`,
  author_id: id,
  author: {...author, avatar_url: null, city: 'İstanbul'},
  body: SAMPLE_LABEL + text,
  image_url: null,
  created_at: hoursAgo(hours),
  result: null,
  likedByMe: false,
  likers: [],
  pinnedComment: null,
  ...more,
});

export const samplePosts: FeedPost[] = [
  post(0, cagri, "Süper tie-break'te 7-7'den çıktık, kalbim hâlâ hızlı atıyor.", 3, {
    result: result as MatchResult,
    likeCount: 21,
    commentCount: 4,
  }),
  post(1, bora, 'Dün akşamki çiftler maçı çok keyifliydi. Hafta sonu için rakip arıyorum, yazın bana!', 1, {
    likeCount: 12,
    commentCount: 3,
    pinnedComment: {body: 'Harika oynadınız, rövanşı bekliyorum!', authorName: selin.full_name},
  }),
  post(2, selin, 'Yeni raketimle ilk maçımı oynadım. Bu sezonki hedefim semtimde ilk üç.', 5, {
    likeCount: 8,
    commentCount: 0,
  }),
];
