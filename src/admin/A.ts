/** The colours of the operators' pages. */
export const A = {
  page: '#0A1220',
  card: '#121C2E',
  card2: '#18243A',
  line: 'rgba(148,180,255,0.14)',
  text: '#E8EEF9',
  muted: 'rgba(232,238,249,0.55)',
  faint: 'rgba(232,238,249,0.35)',
  accent: '#FFA62B',
  accent2: '#5BB8FF',
  danger: '#FF6B6B',
  ok: '#3DD68C',
} as const;
