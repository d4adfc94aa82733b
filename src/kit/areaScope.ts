/** How far around their home a member looks. */
export type AreaScope = 'district' | 'city' | 'all';

export interface Place {
  city: string | null;
  district: string | null;
}

const same = (a: string | null, b: string | null) =>
  (a ?? '').toLocaleLowerCase('tr') === (b ?? '').toLocaleLowerCase('tr');

/** Districts of one name lie in several cities, so both count. */
export const isInArea = (place: Place, home: Place, scope: AreaScope): boolean =>
  scope === 'all' || (same(place.city, home.city) && (scope === 'city' || same(place.district, home.district)));
