import {type ReactNode, useEffect, useState} from 'react';
import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native';
import {Gesture, GestureDetector, State} from 'react-native-gesture-handler';
import Animated, {cancelAnimation, useAnimatedStyle, useSharedValue, withSpring} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import {color} from './color';
import {Font} from './Font';
import {GlassSurface} from './GlassSurface';
import {Pressable} from './Pressable';
import {tick} from './tapFeedback';

export interface SegmentOption<Value> {
  value: Value;
  label: string;
  disabled?: boolean;
  /** Makes the option a button: it runs this, reports nothing and is never shown as chosen. */
  onSelect?: () => void;
  /** Replaces the label. */
  render?: (selected: boolean) => ReactNode;
}

interface Props<Value> {
  options: SegmentOption<Value>[];
  /** May match no option: then none is chosen. */
  value: Value | null | undefined;
  onChange: (value: Value) => void;
  height?: number;
  style?: StyleProp<ViewStyle>;
}

const PADDING = 3;
/** A quick settle with a slight overshoot. */
const SPRING = {stiffness: 512, damping: 33.5, mass: 1};

/** Options that share one row, chosen by a tap or by dragging the pill onto one. */
export function GlassSegment<const Value>({options, value, onChange, height = 40, style}: Props<Value>) {
  const [width, setWidth] = useState(0);
  const slot = width > 0 ? (width - 2 * PADDING) / options.length : 0;
  const matched = options.findIndex(option => option.value === value);
  const current = Math.max(matched, 0);
  const home = current * slot;

  const position = useSharedValue(0);
  const dragStart = useSharedValue(0);
  const touchX = useSharedValue(0); // the library's translation counts from a little later
  const touchY = useSharedValue(0);
  const hovered = useSharedValue(0);
  const dragged = useSharedValue(false);

  useEffect(() => {
    if (slot > 0) position.set(withSpring(home, SPRING));
  }, [position, slot, home]);

  function choose(index: number) {
    const option = options[index];
    const chosen = option && !option.disabled && !option.onSelect && index !== matched;
    if (chosen) {
      onChange(option.value);
      return;
    }
    position.set(withSpring(home, SPRING));
    if (!option?.disabled) option?.onSelect?.();
  }

  const drop = (offset: number) => choose(nearestOption(options, offset / slot));

  function press(index: number) {
    // A browser ends a drag with a click on the option where it began.
    if (dragged.get()) dragged.set(false);
    else choose(index);
  }

  const last = slot * (options.length - 1);
  const drag = Gesture.Pan()
    .enabled(slot > 0)
    .manualActivation(true)
    .onBegin(event => {
      dragged.set(false);
      touchX.set(event.x);
      touchY.set(event.y);
    })
    .onTouchesMove(({allTouches: [touch], state}, manager) => {
      if (!touch || state === State.ACTIVE) return;
      const across = Math.abs(touch.x - touchX.get());
      const down = Math.abs(touch.y - touchY.get());
      // A tap drifts by less.
      if (across > 12 && across > 1.2 * down) manager.activate();
      else if (down > 12) manager.fail();
    })
    .onStart(() => {
      dragged.set(true);
      cancelAnimation(position);
      dragStart.set(position.get());
      hovered.set(current);
    })
    .onUpdate(event => {
      const offset = Math.min(Math.max(dragStart.get() + event.x - touchX.get(), 0), last);
      position.set(offset);
      const under = Math.round(offset / slot);
      if (under === hovered.get()) return;
      hovered.set(under);
      scheduleOnRN(tick);
    })
    .onEnd((_, finished) => {
      if (finished) scheduleOnRN(drop, position.get());
      else position.set(withSpring(home, SPRING));
    });

  const pill = useAnimatedStyle(() => ({transform: [{translateX: position.get()}]}));

  return (
    <GestureDetector gesture={drag} touchAction="pan-y">
      <View
        role="tablist"
        style={[styles.track, {height: height + 2 * PADDING}, style]}
        onLayout={event => setWidth(event.nativeEvent.layout.width)}
      >
        <GlassSurface pointerEvents="none" tint={TRACK} style={styles.trackGlass} />
        {slot > 0 && (
          <Animated.View
            style={[styles.pill, {width: slot, height, borderRadius: height / 2, opacity: matched < 0 ? 0 : 1}, pill]}
          >
            <View style={styles.pillSheen} />
          </Animated.View>
        )}
        {options.map((option, index) => {
          const selected = index === matched && !option.onSelect;
          return (
            <Pressable
              key={String(option.value)}
              accessibilityRole="tab"
              accessibilityState={{selected, disabled: option.disabled ?? false}}
              disabled={option.disabled}
              style={[styles.option, {height, borderRadius: height / 2}, option.disabled && styles.disabled]}
              onPress={() => press(index)}
            >
              {option.render?.(selected) ?? (
                <Text
                  numberOfLines={1}
                  maxFontSizeMultiplier={1.3}
                  style={[styles.label, selected && styles.selectedLabel]}
                >
                  {option.label}
                </Text>
              )}
            </Pressable>
          );
        })}
      </View>
    </GestureDetector>
  );
}

/** The enabled option whose slot begins nearest to `position`, counted in slots; the left one of two as near, -1 of none. */
export function nearestOption(options: {disabled?: boolean}[], position: number): number {
  let nearest = -1;
  for (const [index, option] of options.entries()) {
    const nearer = nearest < 0 || Math.abs(index - position) < Math.abs(nearest - position);
    if (!option.disabled && nearer) nearest = index;
  }
  return nearest;
}

const TRACK = 'rgba(12,16,20,0.55)';

const styles = StyleSheet.create({
  track: {flexDirection: 'row', alignItems: 'center', padding: PADDING, borderRadius: 999},
  trackGlass: {
    ...StyleSheet.absoluteFill,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.12)',
    backgroundColor: TRACK,
  },
  pill: {
    position: 'absolute',
    left: PADDING,
    top: PADDING,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.22)',
    borderTopColor: 'rgba(255,255,255,0.4)',
    backgroundColor: 'rgba(255,255,255,0.12)',
    pointerEvents: 'none',
  },
  pillSheen: {height: '45%', backgroundColor: 'rgba(255,255,255,0.05)'},
  option: {flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 4},
  disabled: {opacity: 0.35},
  label: {fontFamily: Font.semibold, fontSize: 13.5, color: color.faint},
  selectedLabel: {fontFamily: Font.extrabold, color: color.text},
});
