import type {PlayLevel, PlayTime} from '@/account/playStyle';
import type {GenderCode} from '@/account/profile';
import type {PlayerTraits} from '@/matches/playerDirectory';
import type {Player} from '@/matches/players';

/** What narrows the ranking. Each choice holds one value. */
export interface RankingFilters {
  level: PlayLevel | null;
  format: 'tekler' | 'ciftler' | null;
  time: PlayTime | null;
  /** The value of an age band of either list. */
  age: string | null;
  gender: GenderCode | null;
  following: boolean;
  withPhoto: boolean;
}

export const EMPTY_FILTERS: RankingFilters = {
  level: null,
  format: null,
  time: null,
  age: null,
  gender: null,
  following: false,
  withPhoto: false,
};

interface AgeBand {
  value: string;
  label: string;
  /** Both ages belong to the band. */
  min: number;
  max: number;
}

export const AGE_BANDS: AgeBand[] = [
  {value: '13-25', label: '13–25', min: 13, max: 25},
  {value: '26-35', label: '26–35', min: 26, max: 35},
  {value: '36-50', label: '36–50', min: 36, max: 50},
  {value: '50+', label: '50+', min: 51, max: 200},
];
/** The classes in which seniors play. */
export const CATEGORY_AGES: AgeBand[] = [35, 45, 55].map(min => ({
  value: `${min}+`,
  label: `${min}+`,
  min,
  max: 200,
}));

export const activeFilterCount = (filters: RankingFilters): number => Object.values(filters).filter(Boolean).length;

export function matchesFilters(
  {id, isMe, avatarUrl}: Pick<Player, 'id' | 'isMe' | 'avatarUrl'>,
  traits: PlayerTraits | undefined,
  filters: RankingFilters,
  isFollowing: (id: string) => boolean,
): boolean {
  const {level, format, time, gender} = filters;
  const band = [...AGE_BANDS, ...CATEGORY_AGES].find(({value}) => value === filters.age);
  const age = traits?.age ?? 0;
  return (
    (!filters.following || isMe || isFollowing(id)) &&
    (!filters.withPhoto || Boolean(avatarUrl)) &&
    (!level || traits?.level === level) &&
    (!format || traits?.play_format === format || traits?.play_format === 'ikisi') &&
    (!time || Boolean(traits?.play_times?.includes(time))) &&
    (!gender || traits?.gender === gender) &&
    (!band || (band.min <= age && age <= band.max))
  );
}
