import {useEffect} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import Animated, {Easing, useAnimatedProps, useSharedValue, withTiming} from 'react-native-reanimated';
import Svg, {Circle} from 'react-native-svg';
import {color} from './color';
import {Ic} from './Ic';
import {Pressable} from './Pressable';

interface Props {
  /** The page's place, from 0. */
  index: number;
  total: number;
  onPress?: () => void;
  busy?: boolean;
}

/** The way to the next page. Its ring fills as the pages go by. */
export function ProgressRing({index, total, onPress, busy = false}: Props) {
  const target = (index + 1) / total;
  const shown = useSharedValue(target);
  useEffect(() => {
    shown.set(withTiming(target, {duration: 520, easing: Easing.out(Easing.cubic)}));
  }, [shown, target]);
  const arc = useAnimatedProps(() => ({strokeDashoffset: CIRCUMFERENCE * (1 - shown.get())}));

  const idle = busy || !onPress;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`Devam, adım ${index + 1} / ${total}`}
      accessibilityState={{busy, disabled: idle}}
      disabled={idle}
      onPress={onPress}
      style={({pressed}) => [styles.ring, !onPress && styles.inert, pressed && styles.pressed]}
    >
      <Svg width={SIZE} height={SIZE} style={styles.arc}>
        <Circle {...CIRCLE} stroke="#FFFFFF" strokeOpacity={0.15} />
        <AnimatedCircle
          {...CIRCLE}
          stroke={color.accent}
          strokeLinecap="round"
          strokeDasharray={CIRCUMFERENCE}
          animatedProps={arc}
        />
      </Svg>
      <View style={styles.disc}>
        {busy ? (
          <ActivityIndicator color={color.accent} />
        ) : (
          <Text style={styles.icon}>
            <Ic name="arrow-forward" size={24} />
          </Text>
        )}
      </View>
    </Pressable>
  );
}

const SIZE = 70;
const CIRCLE = {cx: SIZE / 2, cy: SIZE / 2, r: 33, strokeWidth: 3, fill: 'none'};
const CIRCUMFERENCE = 2 * Math.PI * CIRCLE.r;
const AnimatedCircle = Animated.createAnimatedComponent(Circle);

const styles = StyleSheet.create({
  ring: {width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center'},
  inert: {opacity: 0.45},
  pressed: {transform: [{scale: 0.94}]},
  arc: {position: 'absolute', transform: [{rotate: '-90deg'}]},
  disc: {
    width: 54,
    height: 54,
    borderRadius: 27,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.15)',
  },
  icon: {color: color.accent},
});
