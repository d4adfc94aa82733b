import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {type EloProjection, signed} from '@/matches/projectElo';

/** What a player would win and lose. */
export const Delta = ({projection: {win, loss}}: {projection: EloProjection}) => (
  <Text numberOfLines={1} style={styles.delta}>
    <Text style={styles.win}>{signed(win)}</Text>
    {' / '}
    <Text style={styles.loss}>{signed(loss)}</Text>
  </Text>
);

const styles = StyleSheet.create({
  delta: {fontFamily: Font.bold, fontSize: 11, lineHeight: 15, color: 'rgba(255,255,255,0.5)'},
  win: {color: color.accent},
  loss: {color: '#FF6B81'},
});
