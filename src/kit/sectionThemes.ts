export type SectionTheme = 'default' | 'purple-cards' | 'turquoise' | 'night';

interface Look {
  surface: string;
  header: string;
  content: string;
  eyebrow: string;
  title: string;
  subtitle: string;
  note: string;
  fade: readonly [number, number, number];
  /** Cards stand out from the page instead of lying flat on it. */
  raised: boolean;
  action: {fill: string; text: string; edge?: string};
  /** How a photo behind the page melts into it; a theme without this shows none. */
  photo?: {tint: string; ground: readonly [number, number, number]};
}

const DEFAULT: Look = {
  surface: '#16181D',
  header: '#191C20',
  content: 'transparent',
  eyebrow: '#A8A8A8',
  title: '#F5F5F5',
  subtitle: '#A8A8A8',
  note: '#A8A8A8',
  fade: [22, 24, 29],
  raised: false,
  action: {fill: '#16181D', text: '#F5F5F5'},
};

const PURPLE_CARDS: Look = {
  surface: '#DDF400',
  header: '#1E2126',
  content: '#DDF400',
  eyebrow: '#F5F5F5',
  title: '#F5F5F5',
  subtitle: 'rgba(245,245,245,0.72)',
  note: '#A8A8A8',
  fade: [11, 213, 166],
  raised: true,
  action: {fill: '#262A30', text: '#FFFFFF', edge: 'rgba(255,255,255,0.14)'},
};

/** The looks of a section screen; the app's screens are all "night". */
export const SECTION_THEMES: Record<SectionTheme, Look> = {
  default: DEFAULT,
  'purple-cards': PURPLE_CARDS,
  turquoise: {
    ...PURPLE_CARDS,
    header: '#DDF400',
    note: 'rgba(255,255,255,0.72)',
    raised: false,
    action: DEFAULT.action,
    photo: {tint: 'rgba(221,244,0,0.08)', ground: [221, 244, 0]},
  },
  night: {
    surface: '#0C1014',
    header: '#0C1014',
    content: '#0C1014',
    eyebrow: '#DDF400',
    title: '#FFFFFF',
    subtitle: 'rgba(255,255,255,0.6)',
    note: 'rgba(255,255,255,0.3)',
    fade: [12, 16, 20],
    raised: true,
    action: {fill: '#DDF400', text: '#0C1014', edge: '#9DAE00'},
    photo: {tint: 'rgba(255,255,255,0.08)', ground: [12, 16, 20]},
  },
};
