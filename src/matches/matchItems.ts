import {regionKey} from '@/data/regionKey';
import type {MatchFormat, MatchPost, MatchResult} from './matchRecords';
import {resultTeams} from './resultTeams';

/** What the create form hands over. */
export interface ListingDraft {
  opponent: string;
  venue: string;
  format: MatchFormat;
  /** "Kadıköy, İstanbul" */
  region: string;
  /** DD.MM.YYYY */
  date: string;
  /** HH:MM */
  time: string;
  courtBooked: boolean;
  courtFee?: MatchPost['court_fee'];
  pickMode?: MatchPost['pick_mode'];
  confirmHours?: number | null;
  confirmAt?: string | null;
  activeDays: number;
  /** The start of the match. */
  expiresAt: string;
  friendly?: boolean;
  pollId?: string | null;
}

/** One of the member's own matches: an open listing or a result that counts. */
export interface MatchItem extends ListingDraft {
  id: string;
  ownerName: string;
  ownerAvatarUri: string | null;
  completed?: boolean;
  completedAt?: string;
  pointsChange?: number;
  unranked?: boolean;
  resultWon?: boolean;
  resultDraw?: boolean;
}

export interface Person {
  id: string | null;
  name: string;
  avatarUri: string | null;
}

/** The member's open listings that nobody has entered a score for, then their results that count. */
export function ownMatches(me: Person, posts: MatchPost[], results: MatchResult[]): MatchItem[] {
  const owner = {ownerName: me.name, ownerAvatarUri: me.avatarUri};
  const played = new Set(results.map(({post_id}) => post_id));
  const listings = posts
    .filter(post => post.owner_id === me.id && post.status === 'open' && !played.has(post.id))
    .map(post => ({
      ...owner,
      id: post.id,
      opponent: '',
      venue: post.venue,
      date: post.match_date,
      time: post.match_time,
      format: post.format,
      region: regionKey(post),
      courtBooked: post.court_booked,
      courtFee: post.court_fee ?? 'split',
      activeDays: post.active_days,
      expiresAt: post.expires_at,
      friendly: Boolean(post.friendly),
    }));
  const counted = results
    .filter(({status}) => status === 'confirmed')
    .map(result => {
      const view = resultTeams(result, me.id);
      const countedAt = result.confirmed_at ?? result.created_at;
      return {
        ...owner,
        id: `result-${result.id}`,
        opponent: view.otherSideName,
        venue: result.post?.venue ?? '',
        date: result.post?.match_date ?? '',
        time: result.post?.match_time ?? '',
        format: result.format,
        region: '',
        courtBooked: true,
        activeDays: 1,
        expiresAt: countedAt,
        completed: true,
        completedAt: countedAt,
        pointsChange: view.myChange ?? 0,
        unranked: view.myUnranked,
        resultWon: view.iWon,
        resultDraw: view.draw,
      };
    });
  return [...listings, ...counted];
}
