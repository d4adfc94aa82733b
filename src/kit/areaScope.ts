import {lower} from './lower';

/** How far around their home a member looks. */
export type AreaScope = 'district' | 'city' | 'all';

export interface Place {
  city: string | null;
  district: string | null;
}

const same = (a: string | null, b: string | null) => lower(a ?? '') === lower(b ?? '');

/** Districts of one name lie in several cities, so both count. */
export const isInArea = (place: Place, home: Place, scope: AreaScope): boolean =>
  scope === 'all' || (same(place.city, home.city) && (scope === 'city' || same(place.district, home.district)));
