import court1 from '@assets/images/share-bg/court-01.jpg';
import court2 from '@assets/images/share-bg/court-02.jpg';
import court3 from '@assets/images/share-bg/court-03.jpg';
import court4 from '@assets/images/share-bg/court-04.jpg';
import court5 from '@assets/images/share-bg/court-05.jpg';
import court6 from '@assets/images/share-bg/court-06.jpg';
import court7 from '@assets/images/share-bg/court-07.jpg';
import court8 from '@assets/images/share-bg/court-08.jpg';
import court9 from '@assets/images/share-bg/court-09.jpg';
import court10 from '@assets/images/share-bg/court-10.jpg';
import court11 from '@assets/images/share-bg/court-11.jpg';
import court12 from '@assets/images/share-bg/court-12.jpg';
import court13 from '@assets/images/share-bg/court-13.jpg';
import court14 from '@assets/images/share-bg/court-14.jpg';
import court15 from '@assets/images/share-bg/court-15.jpg';

/** What lies behind the photo card: one of the courts, or the member's own photo. */
export interface CardBackground {
  /** "court-0" to "court-14", or "own" */
  key: string;
  /** A picture that the app brings along, or the address of a photo. */
  source: number | string;
}

const COURTS = [
  [court1, court2, court3, court4, court5],
  [court6, court7, court8, court9, court10],
  [court11, court12, court13, court14, court15],
].flat();

export const COURT_BACKGROUNDS: CardBackground[] = COURTS.map((source, index) => ({key: `court-${index}`, source}));

/** The same text always leads to the same court. */
export function courtFor(seed: string): CardBackground {
  let hash = 0;
  // A sign outside the basic letters counts as one, by the first half of its code.
  for (const sign of seed) hash = (Math.imul(hash, 31) + sign.charCodeAt(0)) >>> 0;
  return COURT_BACKGROUNDS[hash % COURT_BACKGROUNDS.length] as CardBackground;
}
