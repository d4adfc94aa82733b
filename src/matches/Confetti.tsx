import {useEffect} from 'react';
import {StyleSheet, View} from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';

const COLORS = ['#DDF400', '#DDF400', '#FF5A6E', '#FFD54A', '#A5A8AC'];
const PIECES = Array.from({length: 18}, (_, index) => index);

/** Paper that keeps falling from the top edge, for as long as it is shown. */
export function Confetti() {
  const fall = useSharedValue(0);
  useEffect(() => {
    fall.set(withRepeat(withTiming(1, {duration: 3200, easing: Easing.linear}), -1));
  }, [fall]);
  return (
    <View style={styles.sky}>
      {PIECES.map(index => (
        <Piece key={index} index={index} fall={fall} />
      ))}
    </View>
  );
}

function Piece({index, fall}: {index: number; fall: SharedValue<number>}) {
  const falling = useAnimatedStyle(() => ({
    transform: [
      {translateY: -60 - (index % 5) * 80 + fall.get() * 960},
      {rotate: `${index * 20 + fall.get() * 360}deg`},
    ],
  }));
  const looks = {
    left: `${(index * 53) % 100}%`,
    width: 6 + (index % 3) * 3,
    height: 10 + (index % 4) * 3,
    backgroundColor: COLORS[index % COLORS.length],
  } as const;
  return <Animated.View style={[styles.piece, looks, falling]} />;
}

const styles = StyleSheet.create({
  sky: {...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none'},
  piece: {position: 'absolute', top: 0, borderRadius: 2},
});
