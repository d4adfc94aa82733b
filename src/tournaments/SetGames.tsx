import {StyleSheet, Text, type TextStyle, View} from 'react-native';
import {parseSets} from '@/sharing/shareCardData';

interface Props {
  /** With side A's games in front. */
  score: string | null;
  side: 'A' | 'B';
  fontSize: number;
  style: TextStyle | false | (TextStyle | false)[];
}

/** One side's games in every set. Each has room for "10", so that the sets of both sides stand one under the other. */
export const SetGames = ({score, side, fontSize, style}: Props) => (
  <View style={[styles.sets, {columnGap: fontSize * 0.4}]}>
    {parseSets(score).map(([a, b], set) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a set is known by its place
      <Text key={set} style={[styles.games, {minWidth: fontSize * 1.3, fontSize}, style]}>
        {side === 'A' ? a : b}
      </Text>
    ))}
  </View>
);

const styles = StyleSheet.create({
  sets: {flexDirection: 'row'},
  games: {fontVariant: ['tabular-nums'], textAlign: 'center'},
});
