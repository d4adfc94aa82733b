import {type PropsWithChildren, useEffect, useRef} from 'react';
import {ActivityIndicator, type RefreshControlProps, StyleSheet, View} from 'react-native';
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated';

const SIZE = 40;
/** How far the disc must come down to start a reload, and how far it can. */
const ENOUGH = 64;
const FULL = 96;

/** Lists in a browser can't be pulled, so this control follows the finger itself. The list is its only child. */
export function RefreshControl(props: PropsWithChildren<RefreshControlProps>) {
  const {refreshing, onRefresh, colors, progressBackgroundColor, progressViewOffset = 0, style, children} = props;
  const frame = useRef<View>(null);
  const pulled = useSharedValue(0);

  useEffect(() => {
    pulled.set(withTiming(refreshing ? ENOUGH : 0, {duration: 200}));
  }, [pulled, refreshing]);

  useEffect(() => {
    const list = (frame.current as unknown as HTMLElement).firstElementChild as HTMLElement;
    // The browser's own pull would load the whole page anew.
    list.style.overscrollBehaviorY = 'contain';
    let from: number | null = null;

    function start({touches: [touch]}: TouchEvent) {
      from = touch && !refreshing && list.scrollTop <= 0 ? touch.clientY : null;
    }
    function move({touches: [touch]}: TouchEvent) {
      if (!touch || from === null) return;
      const way = list.scrollTop > 0 ? 0 : touch.clientY - from;
      pulled.set(Math.min(Math.max(way / 2, 0), FULL));
    }
    function end() {
      if (from === null) return;
      from = null;
      if (pulled.get() >= ENOUGH) onRefresh?.();
      else pulled.set(withTiming(0, {duration: 200}));
    }

    const gesture = new AbortController();
    const options = {passive: true, signal: gesture.signal};
    list.addEventListener('touchstart', start, options);
    list.addEventListener('touchmove', move, options);
    list.addEventListener('touchend', end, options);
    list.addEventListener('touchcancel', end, options);
    return () => gesture.abort();
  }, [pulled, refreshing, onRefresh]);

  const lowered = useAnimatedStyle(() => ({
    opacity: Math.min(pulled.get() / ENOUGH, 1),
    transform: [{translateY: pulled.get()}],
  }));
  return (
    <View ref={frame} style={style}>
      {children}
      <Animated.View
        aria-hidden={!refreshing}
        style={[styles.disc, {top: progressViewOffset - SIZE, backgroundColor: progressBackgroundColor}, lowered]}
      >
        <ActivityIndicator animating={refreshing} hidesWhenStopped={false} color={colors?.[0]} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  disc: {
    position: 'absolute',
    alignSelf: 'center',
    zIndex: 10,
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0px 4px 12px rgba(0,0,0,0.35)',
    pointerEvents: 'none',
  },
});
