import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {OUTCOMES, type Outcome} from './matchRecord';

interface Props {
  outcome: Outcome;
  size?: number;
  /** A dot in place of a rounded square. */
  round?: boolean;
  grounds?: Record<Outcome, string>;
}

/** G, B or M: won, drew or lost. */
export function OutcomeMark({outcome, size = 29, round = false, grounds}: Props) {
  const {letter, word, color: ground} = OUTCOMES[outcome];
  const shape = {
    width: size,
    height: size,
    borderRadius: round ? size / 2 : size / 3,
    backgroundColor: grounds?.[outcome] ?? ground,
  };
  return (
    <View role="img" accessibilityLabel={word} style={[styles.mark, shape]}>
      <Text style={[styles.letter, {fontSize: size * 0.48}]}>{letter}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {alignItems: 'center', justifyContent: 'center'},
  letter: {fontFamily: Font.black, color: color.onAccent},
});
