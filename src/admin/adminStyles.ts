import {StyleSheet} from 'react-native';
import {Font} from '@/kit/Font';
import {A} from './A';

/** What the operators' forms and lists have in common. */
export const adminStyles = StyleSheet.create({
  input: {
    minHeight: 44,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: A.line,
    backgroundColor: A.card2,
    fontFamily: Font.medium,
    fontSize: 14,
    color: A.text,
  },
  inputMulti: {minHeight: 80, textAlignVertical: 'top'},
  /** In capitals. */
  label: {fontFamily: Font.black, fontSize: 10, letterSpacing: 1.2, color: A.muted},
  /** The same in small letters, which stand closer. */
  caption: {fontFamily: Font.bold, fontSize: 11.5, lineHeight: 16, color: A.muted},
  text: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: A.text},
  muted: {fontFamily: Font.regular, fontSize: 12, lineHeight: 17, color: A.muted},
  strong: {fontFamily: Font.bold, fontSize: 15, color: A.text},
  row: {flexDirection: 'row', alignItems: 'center', gap: 8},
  fill: {flex: 1, minWidth: 0},
  wrapRow: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: A.line,
    backgroundColor: A.card2,
  },
  chipOn: {borderColor: 'rgba(255,166,43,0.8)', backgroundColor: 'rgba(255,166,43,0.18)'},
  chipText: {fontFamily: Font.bold, fontSize: 13, color: A.text},
  chipTextOn: {color: A.accent},
  loading: {marginVertical: 32},
  empty: {
    fontFamily: Font.regular,
    fontSize: 13,
    lineHeight: 19,
    color: A.muted,
    textAlign: 'center',
    paddingVertical: 24,
  },
});
