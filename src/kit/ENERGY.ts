/** The colours of full-screen moments, sheets and prominent actions. */
export const ENERGY = {
  neon: '#DDF400',
  /** The same lime: a gradient between the two is flat. */
  teal: '#DDF400',
  purple: '#16181D',
  deep: '#0C1014',
} as const;
