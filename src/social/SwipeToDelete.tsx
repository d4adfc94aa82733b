import type {PropsWithChildren} from 'react';
import {StyleSheet, Text} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {interpolate, useAnimatedStyle, useSharedValue, withSpring, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';

/** A row that a swipe to the left deletes. Other drags scroll the list. */
export function SwipeToDelete({onDelete, children}: PropsWithChildren<{onDelete: () => void}>) {
  const x = useSharedValue(0);
  const startX = useSharedValue(0);
  const startY = useSharedValue(0);

  const drag = Gesture.Pan()
    .manualActivation(true)
    .onTouchesDown(event => {
      startX.set(event.allTouches[0]?.absoluteX ?? 0);
      startY.set(event.allTouches[0]?.absoluteY ?? 0);
    })
    .onTouchesMove((event, state) => {
      const across = Math.abs((event.allTouches[0]?.absoluteX ?? 0) - startX.get());
      const down = Math.abs((event.allTouches[0]?.absoluteY ?? 0) - startY.get());
      if (across > 12 && across > 1.5 * down) state.activate();
      else if (down > 12) state.fail();
    })
    .onUpdate(event => x.set(Math.min(0, event.translationX)))
    .onEnd(event => {
      if (event.translationX < -110 || event.velocityX < -800)
        x.set(
          withTiming(-500, {duration: 180}, finished => {
            if (finished) scheduleOnRN(onDelete);
          }),
        );
      else x.set(withSpring(0));
    })
    .onFinalize((_, success) => {
      if (!success) x.set(withSpring(0));
    });

  const moved = useAnimatedStyle(() => ({transform: [{translateX: x.get()}]}));
  const revealed = useAnimatedStyle(() => ({opacity: interpolate(x.get(), [-120, -20, 0], [1, 0.4, 0], 'clamp')}));
  return (
    <Animated.View>
      <Animated.View style={[styles.under, revealed]} aria-hidden>
        <Text style={styles.text}>
          <Ic name="trash" size={17} />
          {'  Sil'}
        </Text>
      </Animated.View>
      <GestureDetector gesture={drag} touchAction="pan-y">
        <Animated.View style={moved}>{children}</Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  under: {
    ...StyleSheet.absoluteFill,
    alignItems: 'flex-end',
    justifyContent: 'center',
    paddingRight: 24,
    backgroundColor: '#E0405E',
    pointerEvents: 'none',
  },
  text: {fontFamily: Font.bold, fontSize: 15, color: color.text},
});
