/** The colours of tournaments, challenges and trainings: white on near-black, translucent cards, lime for what counts. */
export const P = {
  bg: '#121418',
  card: 'rgba(255,255,255,0.06)',
  /** A raised part of a card: a match's box, a field, a round button. */
  card2: 'rgba(255,255,255,0.1)',
  line: 'rgba(255,255,255,0.12)',

  text: '#FFFFFF',
  muted: 'rgba(255,255,255,0.64)',
  /** Notes, placeholders and whoever is out. */
  faint: 'rgba(255,255,255,0.4)',

  lime: '#DDF400',
  limeText: '#16181D',
  /** What is done or switched on. */
  teal: '#DDF400',
  red: '#FF5A6E',
  /** Honours, and what should not be missed. */
  gold: '#FFD54A',
  /** The ground of a stage or a page's first card. */
  purple: '#262A30',
} as const;
