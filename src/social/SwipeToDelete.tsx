import {type PropsWithChildren, useRef} from 'react';
import {StyleSheet, Text} from 'react-native';
import {Gesture, GestureDetector, State} from 'react-native-gesture-handler';
import Animated, {interpolate, useAnimatedStyle, useSharedValue, withSpring, withTiming} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';

interface Props {
  accessibilityLabel: string;
  onPress: () => void;
  onDelete: () => void;
}

/** A row that a tap opens and a swipe to the left deletes. Other drags scroll the list. */
export function SwipeToDelete({accessibilityLabel, onPress, onDelete, children}: PropsWithChildren<Props>) {
  const dragged = useRef(false);
  const x = useSharedValue(0);
  const startX = useSharedValue(0);
  const startY = useSharedValue(0);

  function press() {
    if (!dragged.current) onPress(); // a browser also clicks what was dragged
  }
  function noteDrag(is: boolean) {
    dragged.current = is;
  }

  const drag = Gesture.Pan()
    .manualActivation(true)
    .onTouchesDown(event => {
      scheduleOnRN(noteDrag, false);
      startX.set(event.allTouches[0]?.absoluteX ?? 0);
      startY.set(event.allTouches[0]?.absoluteY ?? 0);
    })
    .onTouchesMove((event, state) => {
      if (event.state === State.ACTIVE) return; // or it would spring back when the finger sinks at the end
      const across = Math.abs((event.allTouches[0]?.absoluteX ?? 0) - startX.get());
      const down = Math.abs((event.allTouches[0]?.absoluteY ?? 0) - startY.get());
      if (across > 12 && across > 1.5 * down) state.activate();
      else if (down > 12) state.fail();
    })
    .onStart(() => scheduleOnRN(noteDrag, true))
    .onUpdate(event => x.set(Math.min(0, event.translationX)))
    .onEnd(event => {
      // The way of the finger: the row set out a little later.
      if (event.absoluteX - startX.get() < -110 || event.velocityX < -800)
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
        <Animated.View style={moved}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={accessibilityLabel}
            accessibilityActions={[{name: 'delete', label: 'Sil'}]}
            onAccessibilityAction={onDelete}
            style={({pressed}) => [styles.row, pressed && styles.pressed]}
            onPress={press}
          >
            {children}
          </Pressable>
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: 14,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    backgroundColor: color.page,
  },
  pressed: {backgroundColor: color.card},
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
