import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';

/** A player's place in the district, over the corner of their photo. */
export const RankTag = ({rank, small = false}: {rank: number | null; small?: boolean}) =>
  rank ? <Text style={[styles.tag, small && styles.small]}>#{rank}</Text> : null;

const styles = StyleSheet.create({
  tag: {
    position: 'absolute',
    top: -4,
    left: -4,
    minWidth: 24,
    height: 20,
    paddingHorizontal: 4,
    borderRadius: 10,
    borderWidth: 1.5,
    borderColor: color.accent,
    overflow: 'hidden',
    fontFamily: Font.displayBlack,
    fontSize: 10.5,
    lineHeight: 18,
    color: color.accent,
    textAlign: 'center',
    backgroundColor: color.page,
  },
  small: {top: -5, left: -5, minWidth: 22, height: 18, fontSize: 10, lineHeight: 16},
});
