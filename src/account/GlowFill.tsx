import {StyleSheet} from 'react-native';
import Animated, {interpolate, type SharedValue, useAnimatedStyle} from 'react-native-reanimated';
import Svg, {Defs, LinearGradient, Rect, Stop} from 'react-native-svg';

interface Props {
  offset: SharedValue<number>;
  /** How far the ball can go. */
  half: number;
  /** 1 for the right side, -1 for the left. */
  direction: 1 | -1;
  color: string;
}

/** The light between the middle of the track and the ball, on one side. */
export function GlowFill({offset, half, direction, color}: Props) {
  const id = `glow${direction}`;
  const follow = useAnimatedStyle(() => {
    const way = Math.min(1, Math.max(0, (offset.get() * direction) / half));
    return {opacity: interpolate(way, [0, 0.05, 1], [0, 0.6, 1]), transform: [{scaleX: way}]};
  });
  return (
    <Animated.View style={[styles.glow, {width: half}, direction === 1 ? styles.right : styles.left, follow]}>
      <Svg width="100%" height="100%" viewBox="0 0 10 10" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1={direction === 1 ? 0 : 1} y1="0" x2={direction === 1 ? 1 : 0} y2="0">
            <Stop offset={0} stopColor={color} stopOpacity={0} />
            <Stop offset={1} stopColor={color} stopOpacity={0.42} />
          </LinearGradient>
        </Defs>
        <Rect width="10" height="10" fill={`url(#${id})`} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  glow: {position: 'absolute', top: 5, height: 50, pointerEvents: 'none'},
  right: {left: '50%', transformOrigin: 'left'},
  left: {right: '50%', transformOrigin: 'right'},
});
