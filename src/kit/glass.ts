import type {ViewStyle} from 'react-native';

/** The platform's own glass is used nowhere: what could ask for it draws the plain look. */
export const hasNativeGlass: boolean = false;

function pane(backgroundColor: string, borderColor: string, borderTopColor: string, shadow: string) {
  return {
    borderWidth: 1,
    backgroundColor,
    borderColor,
    borderTopColor,
    boxShadow: `0px 4px 12px ${shadow}`,
  } satisfies ViewStyle;
}

/** Faces of buttons, chips and tabs on dark grounds. Size, corners and padding are the caller's. */
export const glass = {
  normal: pane('rgba(255,255,255,0.10)', 'rgba(255,255,255,0.26)', 'rgba(255,255,255,0.5)', 'rgba(0,0,0,0.22)'),
  primary: pane('rgba(221,244,0,0.14)', 'rgba(221,244,0,0.7)', 'rgba(240,255,140,0.95)', 'rgba(221,244,0,0.35)'),
  teal: pane('rgba(221,244,0,0.16)', 'rgba(221,244,0,0.75)', 'rgba(221,244,0,0.95)', 'rgba(221,244,0,0.3)'),
  gold: pane('rgba(255,213,74,0.14)', 'rgba(255,213,74,0.7)', 'rgba(255,236,170,0.95)', 'rgba(255,213,74,0.25)'),
  danger: pane('rgba(255,90,110,0.14)', 'rgba(255,90,110,0.7)', 'rgba(255,170,180,0.9)', 'rgba(255,90,110,0.25)'),
};

/** The same on light grounds. */
export const glassOnLight = {
  normal: pane('rgba(22,24,29,0.08)', 'rgba(22,24,29,0.2)', 'rgba(255,255,255,0.9)', 'rgba(22,24,29,0.1)'),
  primary: pane('rgba(22,24,29,0.82)', 'rgba(221,244,0,0.65)', 'rgba(240,255,140,0.9)', 'rgba(22,24,29,0.2)'),
};

/** The text colour that belongs to each face. */
export const glassText = {
  normal: '#FFFFFF',
  primary: '#DDF400',
  teal: '#DDF400',
  gold: '#FFD54A',
  danger: '#FF8A98',
  onLight: '#16181D',
  onLightPrimary: '#DDF400',
};
