import {StyleSheet} from 'react-native';
import {color} from '@/kit/color';

/** What an hour of a poll and the line to decline it have in common: a row with a box to tick. */
export const pollStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    padding: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(255,255,255,0.04)',
  },
  box: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    borderWidth: 2,
    borderColor: 'rgba(255,255,255,0.35)',
  },
  mark: {color: color.onAccent},
});
