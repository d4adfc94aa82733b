export const ONLINE_WINDOW_MS = 180_000;

/** One request between two members, in the direction in which it was made. */
export interface Friendship {
  id: string;
  requester_id: string;
  addressee_id: string;
  status: string;
  created_at: string;
}

export interface Presence {
  user_id: string;
  last_seen_at: string;
}

/** A friend who has just come online. */
export interface FriendArrival {
  id: string;
  at: number;
}

/** What the last loads found. */
export interface FriendsData {
  rows: Friendship[];
  lastSeen: Record<string, string>;
  /** Every online test compares with this moment, not with the clock. */
  evaluatedAt: number;
  /** Who was online at the last presence read; null before the first one. */
  online: string[] | null;
  arrival: FriendArrival | null;
}

export const noFriends = (now: number): FriendsData => ({
  rows: [],
  lastSeen: {},
  evaluatedAt: now,
  online: null,
  arrival: null,
});

const seenLately = (time: string, now: number) => now - Date.parse(time) < ONLINE_WINDOW_MS;

export function friendIdsOf(rows: Friendship[], me: string): string[] {
  return rows
    .filter(row => row.status === 'accepted')
    .map(row => (row.requester_id === me ? row.addressee_id : row.requester_id));
}

/** The state after a load. `presence` is null when it was not read: what was known of it stays. */
export function friendsAfter(
  known: FriendsData,
  rows: Friendship[],
  presence: Presence[] | null,
  now: number,
): FriendsData {
  if (!presence) return {...known, rows, evaluatedAt: now};
  const online = presence.filter(({last_seen_at}) => seenLately(last_seen_at, now)).map(({user_id}) => user_id);
  const arrived = known.online && online.find(id => !known.online?.includes(id));
  return {
    rows,
    lastSeen: Object.fromEntries(presence.map(({user_id, last_seen_at}) => [user_id, last_seen_at])),
    evaluatedAt: now,
    online,
    arrival: arrived ? {id: arrived, at: now} : known.arrival,
  };
}

export function isOnline({lastSeen, evaluatedAt}: FriendsData, id: string): boolean {
  const time = lastSeen[id];
  return time !== undefined && seenLately(time, evaluatedAt);
}

export function formatLastSeen(time: string | null, now: number): string {
  if (!time) return 'Görülmedi';
  const minutes = Math.max(1, Math.round((now - Date.parse(time)) / 60_000));
  if (minutes < 60) return `${minutes} dk önce`;
  const hours = Math.round(minutes / 60);
  return hours < 24 ? `${hours} sa önce` : `${Math.round(hours / 24)} gün önce`;
}
