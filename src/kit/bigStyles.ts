import {StyleSheet} from 'react-native';
import {color} from './color';
import {Font} from './Font';

/** What the pages with one question each have in common. */
export const bigStyles = StyleSheet.create({
  label: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.2, color: color.faint, marginTop: 14},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: color.line,
  },
  rowText: {fontFamily: Font.semibold, fontSize: 17, color: color.text},
  rowTextOn: {color: color.accent},
  rowArrow: {color: color.faint},
  hint: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
  error: {fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: '#FF8FA3'},
  wide: {minHeight: 56, borderRadius: 28, boxShadow: '0 6px 20px rgba(221,244,0,0.28)'},
});
