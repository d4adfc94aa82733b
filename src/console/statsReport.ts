/** The operators' report as the backend makes it. Every list stands in the order in which it is shown. */
export interface StatsReport {
  today: Record<'new_members' | 'active' | 'posts' | 'played' | 'disputes' | 'reports' | 'support', number>;
  growth: {
    members: number;
    this_week: number;
    last_week: number;
    daily: {d: string; n: number}[];
    never_played: number;
  };
  activity: {day: number; week: number; top_players: {name: string; district?: string | null; matches: number}[]};
  matches: {
    daily: DailyMatches[];
    singles: number;
    doubles: number;
    friendly: number;
    filled: number;
    expired_unfilled: number;
    avg_fill_hours: number | null;
  };
  places: Record<'by_players' | 'by_matches' | 'no_posts', DistrictCount[]>;
  community: Record<
    'tournaments_open' | 'tournament_entries' | 'posts_week' | 'comments_week' | 'likes_week' | 'invited',
    number
  >;
}

export interface DailyMatches {
  d: string;
  posts: number;
  confirmed: number;
  played: number;
}

export interface DistrictCount {
  city: string;
  district: string;
  n: number;
}

/** "%25"; nothing where there is no whole to be a part of. */
export const shareOf = (part: number, whole: number): string | undefined =>
  whole ? `%${Math.round((part / whole) * 100)}` : undefined;

/** How many more members joined than the week before, in percent; null when nobody joined then. */
export const weekChange = ({this_week, last_week}: StatsReport['growth']): number | null =>
  last_week ? Math.round(((this_week - last_week) / last_week) * 100) : null;
