import {readItems, writeItem} from '@/kit/storage';
import type {MatchItem} from './matchItems';
import {parseRegions, type SavedRegions} from './playerRegions';
import {START_POINTS} from './projectElo';
import type {VoteTallies} from './voteTallies';

export interface SocialLinks {
  whatsapp: string | null;
  instagram: string | null;
}

/** What this device keeps for one member, or for whoever uses the app without signing in. */
export interface DeviceData {
  saved: SavedRegions;
  avatar: string | null;
  matches: MatchItem[];
  // Members have the next three in their profile.
  points: number;
  age: number | null;
  links: SocialLinks;
  // Not stored
  /** Whose profile these data have taken over. */
  profileId: string | null;
  votes: VoteTallies;
}

const KEYS = {
  saved: 'pelto-player-regions',
  avatar: 'pelto-player-avatar',
  matches: 'pelto-player-matches',
  points: 'pelto-player-points',
  age: 'pelto-player-age',
  links: 'pelto-player-socials',
} as const;
/** Holds "1000" once stored points count from 1000 and no longer from 0. */
const SCALE_KEY = 'pelto-points-scale';

type Entry = keyof typeof KEYS;
const ALL = Object.keys(KEYS) as Entry[];
const MEMBERS_ENTRIES: Entry[] = ['saved', 'avatar', 'matches'];

const keyOf = (key: string, memberId: string | null) => (memberId ? `${key}:${memberId}` : key);

const HOME = {city: 'İstanbul', district: 'Kadıköy'};

export function startingData(memberId: string | null): DeviceData {
  return {
    saved: memberId ? {regions: [], active: null} : {regions: [HOME], active: HOME},
    avatar: null,
    matches: [],
    points: START_POINTS,
    age: memberId ? null : 28,
    links: {whatsapp: null, instagram: null},
    profileId: null,
    votes: {},
  };
}

export async function loadDeviceData(memberId: string | null): Promise<DeviceData> {
  const key = (entry: Entry) => keyOf(KEYS[entry], memberId);
  const texts = await readItems([...ALL.map(key), SCALE_KEY]);
  const data = startingData(memberId);
  for (const entry of memberId ? MEMBERS_ENTRIES : ALL) {
    const text = texts[key(entry)];
    // An entry that cannot be read costs only itself, and stays as it is until the member changes it.
    const stored = text ? PARSE[entry](text) : null;
    if (stored !== null) Object.assign(data, {[entry]: stored});
  }
  if (!memberId && texts[SCALE_KEY] !== '1000') {
    if (PARSE.points(texts[KEYS.points] ?? '') !== null) {
      data.points += START_POINTS;
      writeItem(KEYS.points, String(data.points));
    }
    writeItem(SCALE_KEY, '1000');
  }
  return data;
}

/** Stores what has changed since `before`. */
export function saveDeviceData(memberId: string | null, data: DeviceData, before: DeviceData): void {
  for (const entry of memberId ? MEMBERS_ENTRIES : ALL) {
    const value = data[entry];
    if (value === before[entry]) continue;
    const text = value === null || typeof value === 'string' ? value : JSON.stringify(value);
    writeItem(keyOf(KEYS[entry], memberId), text);
  }
}

/** Each answers null for a text that it cannot use. */
const PARSE: {[Name in Entry]: (text: string) => DeviceData[Name] | null} = {
  saved: text => parseRegions(json(text)),
  avatar: text => text,
  matches(text) {
    const stored = json(text);
    return Array.isArray(stored) && stored.every(isMatch) ? stored : null;
  },
  points(text) {
    const points = text.trim() ? Number(text) : Number.NaN;
    return Number.isFinite(points) && points >= 0 ? points : null;
  },
  age(text) {
    const age = Number(text);
    return Number.isInteger(age) && age >= 1 && age <= 120 ? age : null;
  },
  links(text) {
    const stored = json(text) as Partial<SocialLinks> | null;
    if (typeof stored !== 'object' || !stored) return null;
    const link = (value: unknown) => (typeof value === 'string' ? value : null);
    return {whatsapp: link(stored.whatsapp), instagram: link(stored.instagram)};
  },
};

function json(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

const isMatch = (stored: Partial<MatchItem> | null) =>
  typeof stored?.id === 'string' &&
  typeof stored.date === 'string' &&
  ['boolean', 'undefined'].includes(typeof stored.completed);
