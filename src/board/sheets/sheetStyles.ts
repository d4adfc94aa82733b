import {StyleSheet} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';

/** The sheets around an own listing share the orange of open listings. */
const LISTING = '#FF9F43';

export const sheetStyles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    gap: 10,
    paddingTop: 10,
    paddingHorizontal: 16,
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: `${LISTING}59`,
    backgroundColor: color.sheet,
  },
  handle: {alignSelf: 'center', width: 44, height: 5, borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.3)'},
  kicker: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.2, color: LISTING},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 28, marginBottom: 4, color: color.text},
});
