export interface RankingEntry {
  id: string;
  points: number;
  wins?: number | null;
  name?: string | null;
}

const turkish = new Intl.Collator('tr');

/** Sorts members into the order of every ranking: points, then wins, then the name. */
export const compareRanking = (a: Omit<RankingEntry, 'id'>, b: Omit<RankingEntry, 'id'>): number =>
  b.points - a.points || (b.wins ?? 0) - (a.wins ?? 0) || turkish.compare(a.name ?? '', b.name ?? '');
