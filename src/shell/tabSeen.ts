/** When the member last arrived on the tabs that show a dot, in ms. */
export interface TabSeen {
  matches: number;
  feed: number;
}

export const tabSeenKey = (memberId: string | undefined) => `pelto-tab-seen:${memberId ?? 'guest'}`;

/** The stored record, or null when there is none that can be read. */
export function parseTabSeen(text: string | null): TabSeen | null {
  try {
    const {matches, feed} = JSON.parse(text ?? '');
    return typeof matches === 'number' && typeof feed === 'number' ? {matches, feed} : null;
  } catch {
    return null;
  }
}

interface Listing {
  owner_id: string;
  status: string;
  created_at: string | null;
  roster_confirmed_at: string | null;
}

interface Result {
  status: string;
  created_at: string | null;
  confirmed_at: string | null;
}

const time = (moment: string | null) => (moment ? Date.parse(moment) : 0);

/** The moment of the newest thing on the matches tab that is news to the member: others' listings and confirmed results. */
export function newestMatchesTime(memberId: string, posts: Listing[], results: Result[]): number {
  const listings = posts
    .filter(post => post.owner_id !== memberId && post.status !== 'cancelled')
    .map(post => Math.max(time(post.created_at), time(post.roster_confirmed_at)));
  const confirmed = results
    .filter(result => result.status === 'confirmed')
    .map(result => time(result.confirmed_at ?? result.created_at));
  return Math.max(0, ...listings, ...confirmed);
}
