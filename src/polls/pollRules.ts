import {dateOf} from '@/kit/dateText';
import {twoDigits} from '@/kit/twoDigits';

/** A member as polls show them. */
export interface PollVoter {
  id: string;
  name: string;
  avatar: string | null;
}

export interface PollDecline extends PollVoter {
  reason: string;
}

/** An open poll: which hour of one day suits the players of a district. */
export interface MatchPoll {
  id: string;
  ownerId: string;
  ownerName: string;
  city: string;
  district: string;
  format: string;
  /** DD.MM.YYYY */
  date: string;
  /** HH:00, ascending */
  slots: string[];
  venue: string | null;
  note: string | null;
  closesAt: string;
  /** By slot */
  votes: Record<string, PollVoter[]>;
  likeCount: number;
  likedByMe: boolean;
  commentCount: number;
  /** The oldest first. */
  declines: PollDecline[];
}

export interface PollComment {
  id: number;
  userId: string;
  name: string;
  avatar: string | null;
  body: string;
  createdAt: string;
}

export const MAX_POLL_SLOTS = 5;

/** How long a poll stays open; null is until its last hour. */
export const POLL_DURATIONS: {hours: number | null; label: string}[] = [
  {hours: 6, label: '6 saat'},
  {hours: 12, label: '12 saat'},
  {hours: 24, label: '1 gün'},
  {hours: 48, label: '2 gün'},
  {hours: null, label: 'Son saate kadar'},
];

export const DECLINE_REASONS = [
  'O gün müsait değilim',
  'Saatler bana uymuyor',
  'Kort bana uzak',
  'Sakatlığım var',
  'Başka maçım var',
];

const SECOND = 1000;
const URGENT = 3 * 3600 * SECOND;

/** What is left until a poll closes: "1g 02:05:00", "1 gün 2 saat". */
export function pollCountdown(closesAt: string, now: number) {
  const ms = Date.parse(closesAt) - now;
  if (ms <= 0) return {ms: 0, short: 'Kapandı', long: 'Anket kapandı', urgent: true};
  const all = Math.floor(ms / SECOND);
  const days = Math.floor(all / 86_400);
  const hours = Math.floor((all % 86_400) / 3600);
  const minutes = Math.floor((all % 3600) / 60);
  const seconds = all % 60;
  const clock = [hours, minutes, seconds].map(twoDigits).join(':');
  const parts = [
    days > 0 && `${days} gün`,
    hours > 0 && `${hours} saat`,
    !days && minutes > 0 && `${minutes} dakika`,
    !days && !hours && `${seconds} saniye`,
  ];
  return {ms, short: days ? `${days}g ${clock}` : clock, long: parts.filter(Boolean).join(' '), urgent: ms < URGENT};
}

const day = new Intl.DateTimeFormat('tr-TR', {weekday: 'long', day: 'numeric', month: 'long'});

/** "05.12.2026" is "5 Aralık Cumartesi". */
export const pollDayLabel = (date: string): string => day.format(dateOf(date));

/** So many votes bring a slot its full colour. */
const HEAT_FULL = 8;
const COLD = [90, 93, 97];
const HOT = [221, 244, 0];

/** From grey without a vote to the accent. */
export function heatColor(count: number, opacity = 1): string {
  const heat = Math.min(Math.max(count / HEAT_FULL, 0), 1);
  const channels = COLD.map((cold, channel) => Math.round(cold + ((HOT[channel] ?? 0) - cold) * heat));
  return `rgba(${[...channels, opacity].join(',')})`;
}

/** The most votes that a slot has, and every slot that has them; none while nobody voted. */
export function topSlots({slots, votes}: Pick<MatchPoll, 'slots' | 'votes'>): {max: number; top: string[]} {
  const count = (slot: string) => votes[slot]?.length ?? 0;
  const max = Math.max(0, ...slots.map(count));
  return {max, top: max ? slots.filter(slot => count(slot) === max) : []};
}

/** How many members voted, each once however many slots they chose. */
export const voterCount = ({votes}: Pick<MatchPoll, 'votes'>): number =>
  new Set(Object.values(votes).flatMap(voters => voters.map(({id}) => id))).size;

/** How long ago a comment was written: "şimdi", "12 dk", "3 sa", "2 g" */
export function commentAge(createdAt: string, now: number): string {
  const minutes = Math.max(0, Math.floor((now - Date.parse(createdAt)) / 60_000));
  if (minutes < 1) return 'şimdi';
  if (minutes < 60) return `${minutes} dk`;
  const hours = Math.floor(minutes / 60);
  return hours < 24 ? `${hours} sa` : `${Math.floor(hours / 24)} g`;
}
