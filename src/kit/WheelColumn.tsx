import {useEffect, useEffectEvent, useRef} from 'react';
import {ScrollView, StyleSheet, Text, View, type ViewStyle} from 'react-native';
import {color} from './color';
import {Font} from './Font';

const ROW = 40;
/** Rows in the window; the middle one is chosen. */
const SHOWN = 5;
/** An endless wheel has its values this often and rests in the middle copy. */
const COPIES = 7;
/** A wheel that has not moved for this long has stopped. */
const STOPPED_AFTER_MS = 120;

interface Props {
  label: string;
  values: readonly string[];
  value: string;
  /** Called with the value at which the wheel stops. */
  onChange: (value: string) => void;
  /** What shows in place of each value. */
  labels?: readonly string[];
  /** The first value follows the last. */
  loop?: boolean;
}

/** A wheel that rolls under the finger and stops at a value. */
export function WheelColumn({label, values, value, onChange, labels = values, loop = false}: Props) {
  const wheel = useRef<ScrollView>(null);
  const held = useRef(false);
  /** How far it has rolled, until it has stopped there. */
  const reached = useRef<number>(undefined);
  const stop = useRef<ReturnType<typeof setTimeout>>(undefined);
  const copies = loop ? COPIES : 1;
  const before = loop ? Math.floor(COPIES / 2) * values.length : 0;
  const chosen = values.indexOf(value);
  const rest = before + Math.max(0, chosen);

  useEffect(() => {
    const frame = requestAnimationFrame(() => roll(wheel.current, rest));
    return () => cancelAnimationFrame(frame);
  }, [rest]);
  const leave = useEffectEvent(settle);
  useEffect(
    () => () => {
      clearTimeout(stop.current);
      leave(); // whoever closes it while it rolls means what it shows
    },
    [],
  );

  function settle() {
    if (reached.current === undefined) return;
    const row = Math.min(Math.max(Math.round(reached.current / ROW), 0), copies * values.length - 1);
    const place = row % values.length;
    reached.current = undefined;
    roll(wheel.current, before + place); // the same value, far from both ends
    const next = values[place];
    if (next !== undefined && next !== value) onChange(next);
  }
  /** A browser doesn't say when a scroll ends, a phone only for scrolls by hand. */
  function waitForStop(offset = reached.current) {
    if (!wheel.current) return; // a browser tells of one last scroll, to 0, when the wheel is gone
    reached.current = offset;
    clearTimeout(stop.current);
    stop.current = setTimeout(() => held.current || settle(), STOPPED_AFTER_MS);
  }
  function release() {
    held.current = false;
    waitForStop(); // a finger may have caught it between two values
  }
  const step = (by: number) => roll(wheel.current, rest + by, true);

  return (
    <View style={styles.column}>
      <Text style={styles.label}>{label}</Text>
      <View
        accessible
        role="slider"
        aria-label={label}
        aria-valuemin={0}
        aria-valuemax={values.length - 1}
        aria-valuenow={Math.max(0, chosen)}
        aria-valuetext={labels[chosen] ?? value}
        accessibilityActions={[{name: 'increment'}, {name: 'decrement'}]}
        onAccessibilityAction={({nativeEvent}) => step(nativeEvent.actionName === 'increment' ? 1 : -1)}
        style={styles.window}
      >
        <View style={styles.band} />
        <ScrollView
          ref={wheel}
          nestedScrollEnabled
          showsVerticalScrollIndicator={false}
          snapToInterval={ROW}
          disableIntervalMomentum
          decelerationRate="fast"
          scrollEventThrottle={16}
          contentOffset={{x: 0, y: rest * ROW}}
          contentContainerStyle={styles.rows}
          style={SNAPPING}
          onContentSizeChange={() => roll(wheel.current, rest)}
          onTouchStart={() => {
            held.current = true;
          }}
          onTouchEnd={release}
          onTouchCancel={release}
          onScrollBeginDrag={() => {
            held.current = true;
          }}
          onScrollEndDrag={({nativeEvent}) => {
            held.current = false;
            waitForStop(nativeEvent.contentOffset.y);
          }}
          onScroll={({nativeEvent}) => waitForStop(nativeEvent.contentOffset.y)}
        >
          {Array.from({length: copies * values.length}, (_, row) => {
            const place = row % values.length;
            return (
              // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place on the wheel
              <View key={row} style={[styles.row, SNAPPED]}>
                <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.text, place === chosen && styles.chosen]}>
                  {labels[place]}
                </Text>
              </View>
            );
          })}
        </ScrollView>
      </View>
    </View>
  );
}

const roll = (wheel: ScrollView | null, row: number, animated = false) => wheel?.scrollTo({y: row * ROW, animated});

// A browser snaps by these alone; a phone knows only `snapToInterval`.
const SNAPPING = {scrollSnapType: 'y mandatory'} as ViewStyle;
const SNAPPED = {scrollSnapAlign: 'center'} as ViewStyle;

const styles = StyleSheet.create({
  column: {flex: 1, gap: 8},
  label: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1, color: color.faint, textAlign: 'center'},
  window: {height: SHOWN * ROW},
  band: {
    position: 'absolute',
    top: ((SHOWN - 1) / 2) * ROW,
    left: 0,
    right: 0,
    height: ROW,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.5)',
    backgroundColor: 'rgba(221,244,0,0.1)',
    pointerEvents: 'none',
  },
  rows: {paddingVertical: ((SHOWN - 1) / 2) * ROW},
  row: {height: ROW, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 2},
  text: {fontFamily: Font.semibold, fontSize: 15, color: color.faint},
  chosen: {fontFamily: Font.black, fontSize: 18, color: color.text},
});
