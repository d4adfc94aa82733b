import {useEffect} from 'react';
import {StyleSheet, type ViewStyle} from 'react-native';
import Animated, {Easing, useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

/** Lies over a screen that opens and clears at once, so that the screen comes into focus. */
export function BlurReveal() {
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(withTiming(0, {duration: 900, easing: Easing.out(Easing.cubic)}));
  }, [opacity]);
  const clearing = useAnimatedStyle(() => ({opacity: opacity.get()}));
  return <Animated.View style={[styles.blur, clearing]} />;
}

const styles = StyleSheet.create({
  blur: {
    ...StyleSheet.absoluteFill,
    zIndex: 1000,
    backgroundColor: 'rgba(16,19,23,0.10)',
    // Where the system has no such filter the ground alone clears.
    backdropFilter: 'blur(14px)',
    pointerEvents: 'none',
  } as ViewStyle,
});
