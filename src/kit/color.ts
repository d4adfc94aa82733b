/** The app's colours. Lime is for what is chosen, counted or pressed next; everything else stays dark and calm. */
export const color = {
  accent: '#DDF400',
  /** Text and icons on the accent. */
  onAccent: '#0C1014',

  page: '#0C1014',
  sheet: '#121418',
  card: '#16181D',
  /** A card that stands out from its page. */
  raised: '#1E2126',
  /** A button or field on any of the grounds. */
  fill: 'rgba(255,255,255,0.08)',
  line: 'rgba(255,255,255,0.12)',

  text: '#FFFFFF',
  /** Running text. */
  soft: 'rgba(255,255,255,0.78)',
  /** Notes and labels: the faintest white that is still easily read on every ground. */
  faint: 'rgba(255,255,255,0.6)',

  /** A member who has the app open. */
  online: '#3DDC84',
  /** The heart of what a member likes. */
  like: '#FF4D6A',
  danger: '#FF8A98',
  dangerFill: 'rgba(255,90,110,0.16)',
} as const;
