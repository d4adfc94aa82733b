import {StyleSheet} from 'react-native';
import {dotRoom, Font} from './Font';

/** The texts and buttons of a mode screen's own content. */
export const modeScreenStyles = StyleSheet.create({
  text: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: 'rgba(255,255,255,0.86)'},
  /** Emphasis inside a text. */
  strong: {fontFamily: Font.semibold, color: '#FFFFFF'},
  /** A large figure. */
  big: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 30, lineHeight: 34, color: '#FFFFFF'},
  /** The main button; the screen gives its fill, border and text colour. */
  pill: {
    height: 54,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 999,
  },
  pillText: {fontFamily: Font.semibold, fontSize: 16},
  ghostPill: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.26)',
    borderTopColor: 'rgba(255,255,255,0.5)',
    backgroundColor: 'rgba(255,255,255,0.10)',
  },
  ghostPillText: {fontFamily: Font.medium, fontSize: 15, color: '#FFFFFF'},
});
