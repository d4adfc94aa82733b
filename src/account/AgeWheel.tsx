import {memo, useState} from 'react';
import {StyleSheet, View, type ViewStyle} from 'react-native';
import Animated, {
  interpolate,
  interpolateColor,
  type SharedValue,
  scrollTo,
  useAnimatedRef,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import {scheduleOnRN, scheduleOnUI} from 'react-native-worklets';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {tick} from '@/kit/tapFeedback';

const YOUNGEST = 13;
const OLDEST = 99;
const AGES = Array.from({length: OLDEST - YOUNGEST + 1}, (_, place) => YOUNGEST + place);
const STEP = 64;

interface Props {
  /** The age on which it opens; from there on it follows the finger. */
  value: number | null;
  onChange: (age: number) => void;
  initial?: number;
}

/** A strip of ages that snaps to the one in the middle and ticks at each that passes. */
export function AgeWheel({value, onChange, initial = 25}: Props) {
  const [start] = useState(value ?? initial);
  const [width, setWidth] = useState(0);
  const [chosen, setChosen] = useState(start);
  const strip = useAnimatedRef<Animated.ScrollView>();
  const offset = useSharedValue((start - YOUNGEST) * STEP);
  const reported = useSharedValue(start);

  function report(age: number) {
    setChosen(age);
    onChange(age);
    tick();
  }
  const onScroll = useAnimatedScrollHandler(({contentOffset, layoutMeasurement}) => {
    if (layoutMeasurement.width === 0) return; // a browser tells of one last scroll, to 0, when the wheel is gone
    offset.set(contentOffset.x);
    const age = Math.min(OLDEST, Math.max(YOUNGEST, YOUNGEST + Math.round(contentOffset.x / STEP)));
    if (age === reported.get()) return;
    reported.set(age);
    scheduleOnRN(report, age);
  });
  const rollTo = (age: number, animated = true) =>
    scheduleOnUI(() => {
      'worklet';
      scrollTo(strip, (age - YOUNGEST) * STEP, 0, animated);
    });

  return (
    <View style={styles.wheel} onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
      {width > 0 && (
        <Animated.ScrollView
          ref={strip}
          horizontal
          showsHorizontalScrollIndicator={false}
          snapToInterval={STEP}
          decelerationRate="fast"
          scrollEventThrottle={16}
          contentOffset={{x: (start - YOUNGEST) * STEP, y: 0}}
          contentContainerStyle={{paddingHorizontal: (width - STEP) / 2}}
          style={SNAPPING}
          onLayout={() => rollTo(chosen, false)}
          onScroll={onScroll}
        >
          {AGES.map(age => (
            <Age key={age} age={age} selected={age === chosen} offset={offset} onPress={rollTo} />
          ))}
        </Animated.ScrollView>
      )}
      <View style={styles.mark} />
    </View>
  );
}

interface AgeProps {
  age: number;
  selected: boolean;
  offset: SharedValue<number>;
  onPress: (age: number) => void;
}

const Age = memo(function Age({age, selected, offset, onPress}: AgeProps) {
  const near = useAnimatedStyle(() => {
    const steps = Math.abs(offset.get() / STEP - (age - YOUNGEST));
    return {
      color: interpolateColor(steps, [0, 0.6], [color.accent, '#FFFFFF']),
      opacity: interpolate(steps, [0, 1, 2], [1, 0.55, 0.22], 'clamp'),
      transform: [{scale: interpolate(steps, [0, 1, 2], [1, 0.6, 0.48], 'clamp')}],
    };
  });
  return (
    <Pressable
      feedback={false}
      accessibilityRole="button"
      accessibilityLabel={`${age} yaş`}
      accessibilityState={{selected}}
      tabIndex={selected ? 0 : -1} // the arrow keys roll on from here
      onPress={() => onPress(age)}
      style={[styles.age, SNAPPED]}
    >
      <Animated.Text style={[styles.number, near]}>{age}</Animated.Text>
    </Pressable>
  );
});

// A browser snaps by these alone; a phone knows only `snapToInterval`.
const SNAPPING = {scrollSnapType: 'x mandatory'} as ViewStyle;
const SNAPPED = {scrollSnapAlign: 'center'} as ViewStyle;

const styles = StyleSheet.create({
  wheel: {height: 92, marginHorizontal: -24},
  age: {width: STEP, height: 80, alignItems: 'center', justifyContent: 'center'},
  number: {fontFamily: Font.displayBlack, fontSize: 50, lineHeight: 60},
  mark: {
    position: 'absolute',
    bottom: 0,
    alignSelf: 'center',
    width: 26,
    height: 4,
    borderRadius: 2,
    backgroundColor: color.accent,
    pointerEvents: 'none',
  },
});
