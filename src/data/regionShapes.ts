type Position = [longitude: number, latitude: number];

/** A province or one of its districts with its outline. Rings run either way: fill them by the even-odd rule. */
export interface RegionFeature {
  type: 'Feature';
  properties: {kind: 'city'; name: string} | {kind: 'district'; name: string; city: string};
  geometry: {type: 'Polygon'; coordinates: Position[][]} | {type: 'MultiPolygon'; coordinates: Position[][][]};
}

/** The outlines weigh more than all names of the app together, so only the map loads them. */
export async function loadRegionShapes(): Promise<RegionFeature[]> {
  const {default: map} = await import('./regionShapes.json');
  return map.features as RegionFeature[];
}
