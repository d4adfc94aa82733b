const LEVELS = [
  {label: 'Gelişen oyuncu', min: 800, max: 950},
  {label: 'Başlangıç seviyesi', min: 950, max: 1100},
  {label: 'Orta seviye', min: 1100, max: 1250},
  {label: 'İleri seviye', min: 1250, max: 1400},
  {label: 'Elit', min: 1400, max: 1600},
] as const;

/** The level that a member's points are in, and how far they have come in it, in whole percent. */
export function levelOf(points: number) {
  const level = LEVELS.find(({max}) => max > points) ?? LEVELS[4];
  const share = (points - level.min) / (level.max - level.min);
  return {...level, percent: Math.round(Math.min(Math.max(share, 0.03), 1) * 100)};
}
