export interface PlayerRegion {
  city: string;
  district: string;
}

/** Where a member plays: at most three regions, one of them active while there is any. */
export interface SavedRegions {
  regions: PlayerRegion[];
  active: PlayerRegion | null;
}

/** As many regions as a member may keep. */
export const MOST_REGIONS = 3;

export const sameRegion = (a: PlayerRegion | null, b: PlayerRegion | null) =>
  a?.city === b?.city && a?.district === b?.district;

const has = (regions: PlayerRegion[], region: PlayerRegion) => regions.some(saved => sameRegion(saved, region));

export function withRegion(saved: SavedRegions, region: PlayerRegion): SavedRegions {
  if (saved.regions.length >= MOST_REGIONS || has(saved.regions, region)) return saved;
  return {...saved, regions: [...saved.regions, region]};
}

export function withoutRegion({regions, active}: SavedRegions, region: PlayerRegion): SavedRegions {
  const rest = regions.filter(saved => !sameRegion(saved, region));
  return {regions: rest, active: sameRegion(active, region) ? (rest[0] ?? null) : active};
}

/** The region that the member's profile names becomes the active one; a new one goes first. */
export function withProfileRegion({regions}: SavedRegions, region: PlayerRegion): SavedRegions {
  return {regions: has(regions, region) ? regions : [region, ...regions].slice(0, MOST_REGIONS), active: region};
}

/** The stored regions, or null when they cannot be used. */
export function parseRegions(stored: unknown): SavedRegions | null {
  const {regions, active} = (stored ?? {}) as {regions?: unknown; active?: PlayerRegion | null};
  if (!Array.isArray(regions) || regions.length > MOST_REGIONS) return null;
  if (!regions.every(region => typeof region?.city === 'string' && typeof region.district === 'string')) return null;
  return {regions, active: regions.find(region => sameRegion(region, active ?? null)) ?? regions[0] ?? null};
}
