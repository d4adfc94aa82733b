import type {RegionFeature} from '@/data/regionShapes';
import type {MemberCounts} from '@/feed/communityFeed';
import {plainLetters} from '@/kit/plainLetters';

/** The drawing's own units. */
export const WIDTH = 600;
export const HEIGHT = 340;
/** Outlines keep to a grid of this many units: a phone shows no finer ones, even close up. */
export const GRID = 0.4;

export interface MapRegion {
  kind: 'city' | 'district';
  name: string;
  /** Its outline as an SVG path, in steps of the grid. */
  path: string;
}
export interface MapLabel {
  x: number;
  y: number;
  count: number;
}

type Ring = [number, number][];
const polygonsOf = ({geometry}: RegionFeature): Ring[][] =>
  geometry.type === 'Polygon' ? [geometry.coordinates] : geometry.coordinates;

/** The provinces, or the districts of one of them, fitted into the drawing with north up. */
export function drawRegions(features: RegionFeature[], city: string | null, counts: MemberCounts) {
  const shown = features.filter(({properties}) =>
    city === null
      ? properties.kind === 'city'
      : properties.kind === 'district' && plainLetters(properties.city) === plainLetters(city),
  );
  const project = projectionOf(shown);
  const regions: MapRegion[] = shown.map(feature => ({
    kind: feature.properties.kind,
    name: feature.properties.name,
    path: polygonsOf(feature)
      .flat()
      .map(ring => pathOf(ring.map(project)))
      .join(''),
  }));
  return {regions, labels: labelsOf(shown, counts, project, city === null ? 22 : 17)};
}

function projectionOf(features: RegionFeature[]): (point: [number, number]) => [number, number] {
  const points = features.flatMap(polygonsOf).flat(2);
  const latitude = points.reduce((sum, [, y]) => sum + y, 0) / (points.length || 1);
  const narrowing = Math.cos((latitude * Math.PI) / 180);
  let [left, right, bottom, top] = [Infinity, -Infinity, Infinity, -Infinity];
  for (const [longitude, y] of points) {
    const x = longitude * narrowing;
    left = Math.min(left, x);
    right = Math.max(right, x);
    bottom = Math.min(bottom, y);
    top = Math.max(top, y);
  }
  const scale = Math.min(590 / (right - left), 330 / (top - bottom));
  const fromLeft = (WIDTH - (right - left) * scale) / 2;
  const fromTop = (HEIGHT - (top - bottom) * scale) / 2;
  return ([longitude, y]) => [fromLeft + (longitude * narrowing - left) * scale, fromTop + (top - y) * scale];
}

/**
 * Each point as steps on the grid from the one before. Points that fall onto one another are drawn once: neighbours share
 * their border, so they lose the same ones.
 */
function pathOf(ring: Ring): string {
  let path = '';
  let [atX, atY] = [0, 0];
  for (const [x, y] of ring) {
    const [toX, toY] = [Math.round(x / GRID), Math.round(y / GRID)];
    if (path && toX === atX && toY === atY) continue;
    path += path ? `l${toX - atX} ${toY - atY}` : `M${toX} ${toY}`;
    [atX, atY] = [toX, toY];
  }
  return `${path}z`;
}

/** Where the figures stand. The larger come first, and a smaller one gives way where they would touch. */
function labelsOf(
  features: RegionFeature[],
  counts: MemberCounts,
  project: (point: [number, number]) => [number, number],
  distance: number,
): MapLabel[] {
  const labels: MapLabel[] = [];
  const countOf = ({properties}: RegionFeature) => counts[properties.name] ?? 0;
  for (const feature of [...features].sort((a, b) => countOf(b) - countOf(a))) {
    const outlines = polygonsOf(feature).map(([outer = []]) => outer);
    const largest = outlines.reduce((most, outline) => (outline.length > most.length ? outline : most), []);
    if (!countOf(feature) || !largest.length) continue;
    const mean = (axis: 0 | 1) => largest.reduce((sum, point) => sum + point[axis], 0) / largest.length;
    const [x, y] = project([mean(0), mean(1)]);
    if (labels.some(placed => Math.hypot(placed.x - x, placed.y - y) < distance)) continue;
    labels.push({x: Math.round(x * 10) / 10, y: Math.round(y * 10) / 10, count: countOf(feature)});
  }
  return labels;
}
