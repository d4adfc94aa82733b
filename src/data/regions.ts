import names from './regionNames.json';

/** A province with its districts, each in the order of the Turkish alphabet. */
export interface TennisRegion {
  city: string;
  districts: string[];
}

export const tennisRegions: TennisRegion[] = Object.entries(names).map(([city, districts]) => ({city, districts}));

/** The quick choices of the region screens. */
export const featuredTennisRegions = ['İstanbul', 'Ankara', 'İzmir', 'Bursa', 'Antalya'].flatMap(
  name => tennisRegions.find(({city}) => city === name) ?? [],
);
