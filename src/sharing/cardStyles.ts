import {StyleSheet} from 'react-native';
import {color} from '@/kit/color';
import {CARD_WIDTH} from './shareCardData';

/** A loss of points, on every card. */
const LOSS = '#FF5A6E';

export const changeColor = (change: number) => (change > 0 ? color.accent : change < 0 ? LOSS : color.text);

/** The frame of every card, which shows nothing beyond it. */
export const cardStyles = StyleSheet.create({
  card: {width: CARD_WIDTH, overflow: 'hidden', backgroundColor: '#16181D'},
});
