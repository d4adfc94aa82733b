import {usePathname} from 'expo-router';
import {type ReactNode, useEffect} from 'react';
import {StyleSheet, Text, View, type ViewStyle} from 'react-native';
import {Gesture, GestureDetector} from 'react-native-gesture-handler';
import Animated, {
  type DerivedValue,
  Easing,
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {scheduleOnRN} from 'react-native-worklets';
import {Font} from '@/kit/Font';
import {thud} from '@/kit/haptics';
import {Ic} from '@/kit/Ic';
import {navCompact} from '@/kit/navScroll';
import {openPage, TAB_PATHS} from '@/kit/openPage';
import {Pressable} from '@/kit/Pressable';
import {tick} from '@/kit/tapFeedback';
import {BouncingBall} from './BouncingBall';
import {BustIcon, PodiumIcon} from './DockIcons';
import {MID, nearestTab, PAD, slotWidth, tabCenters} from './dockLayout';
import {useTabBadges} from './useTabBadges';

interface Props {
  /** Decides what a press leads to; `pushRoute` is the dock's own way there. */
  onNavigate?: (path: string, pushRoute: () => void) => void;
}

const tabIndex = (path: string) => TAB_PATHS.indexOf(path as (typeof TAB_PATHS)[number]);

/** The floating dock of the tab screens: four tabs, a pill that can be dragged between them, and the ball that starts a match. */
export function PeltoBottomNav({onNavigate}: Props) {
  const path = usePathname();
  const badges = useTabBadges();
  const insets = useSafeAreaInsets();
  const compact = useDerivedValue(() =>
    withTiming(navCompact.get(), {duration: 240, easing: Easing.out(Easing.cubic)}),
  );
  const {pill, drag, onDockWidth, endsDrag} = useTabPill(path, compact, index => navigate(TAB_PATHS[index] as string));

  // biome-ignore lint/correctness/useExhaustiveDependencies: every new path shows the whole dock again
  useEffect(() => navCompact.set(0), [path]);

  function navigate(target: string) {
    if (target === path) return;
    const pushRoute = () => openPage(target);
    if (onNavigate) onNavigate(target, pushRoute);
    else pushRoute();
  }

  const dock = useAnimatedStyle(() => {
    const inset = interpolate(compact.get(), [0, 1], [12, 44]);
    return {
      left: inset,
      right: inset,
      bottom: insets.bottom + interpolate(compact.get(), [0, 1], [12, 16]),
      height: interpolate(compact.get(), [0, 1], [72, 54]),
      borderRadius: interpolate(compact.get(), [0, 1], [36, 27]),
    };
  });
  const ball = useAnimatedStyle(() => ({
    transform: [{translateY: compact.get() * 18}, {scale: interpolate(compact.get(), [0, 1], [1, 0.78])}],
  }));

  const tab = (target: string, label: string, icon: ReactNode, options: {name?: string; dot?: boolean} = {}) => (
    <Pressable
      known
      accessibilityRole="button"
      accessibilityLabel={options.name ?? label}
      accessibilityState={{selected: path === target}}
      style={styles.tab}
      onPress={() => endsDrag() || navigate(target)}
    >
      <View style={[styles.icon, path !== target && styles.resting]}>{icon}</View>
      <DockLabel compact={compact} style={path !== target && styles.resting}>
        {label}
      </DockLabel>
      {options.dot && <View role="img" accessibilityLabel="Yeni içerik var" style={styles.dot} />}
    </Pressable>
  );

  return (
    <Animated.View
      accessibilityRole="toolbar"
      accessibilityLabel="PELTO ana gezinme"
      style={[styles.dock, dock]}
      onLayout={event => onDockWidth(event.nativeEvent.layout.width)}
    >
      <GestureDetector gesture={drag} touchAction="pan-y">
        <View style={styles.row}>
          <Animated.View style={[styles.pill, pill]} />
          {tab('/', 'Akış', <DockGlyph name="home" size={22} />, {name: 'Ana sayfa', dot: badges.feed})}
          {tab('/explore', 'Sıralama', <PodiumIcon />)}
          <Pressable
            feedback={false}
            accessibilityRole="button"
            accessibilityLabel="Maç yap"
            pressRetentionOffset={{top: 48}} // the ball stands out so far: a finger trembles there too
            style={({pressed}) => [styles.middle, pressed && styles.pressed]}
            onPress={() => {
              thud('Medium');
              navigate('/match-menu');
            }}
          >
            <Animated.View style={[styles.ball, ball]}>
              <BouncingBall />
            </Animated.View>
            <DockLabel compact={compact} style={styles.play}>
              Maç yap
            </DockLabel>
          </Pressable>
          {tab('/matches', 'Maçlar', <DockGlyph name="calendar" size={21} />, {dot: badges.matches})}
          {tab('/profile', 'Profil', <BustIcon />)}
        </View>
      </GestureDetector>
    </Animated.View>
  );
}

const DockGlyph = (props: {name: 'home' | 'calendar'; size: number}) => (
  <Text style={styles.white}>
    <Ic {...props} allowFontScaling={false} />
  </Text>
);

interface LabelProps {
  compact: DerivedValue<number>;
  style?: object | false;
  children: string;
}

/** A slot's name, gone while the dock is small. */
function DockLabel({compact, style, children}: LabelProps) {
  const shown = useAnimatedStyle(() => ({maxHeight: 20 * (1 - compact.get()), opacity: 1 - compact.get()}));
  return (
    <Animated.View style={shown}>
      <Text
        numberOfLines={1}
        allowFontScaling={false}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
        style={[styles.label, style]}
      >
        {children}
      </Text>
    </Animated.View>
  );
}

/** The pill on the chosen tab, and the drag that carries it to another; `onChoose` runs once, at the end. */
function useTabPill(path: string, compact: DerivedValue<number>, onChoose: (index: number) => void) {
  const current = tabIndex(path);
  const width = useSharedValue(0);
  const active = useSharedValue(current);
  const hover = useSharedValue(current);
  const dragging = useSharedValue(0);
  const dragged = useSharedValue(false);
  const x = useSharedValue(0);
  const start = useSharedValue(0);
  const touchX = useSharedValue(0); // the library's translation counts from a little later

  useEffect(() => {
    active.set(current);
    hover.set(current);
  }, [active, hover, current]);

  const drag = Gesture.Pan()
    .activeOffsetX([-10, 10])
    .failOffsetY([-14, 14])
    .onBegin(event => {
      dragged.set(false);
      touchX.set(event.x);
    })
    .onStart(event => {
      const index = active.get() >= 0 ? active.get() : nearestTab(width.get(), event.x);
      const center = tabCenters(width.get())[index] as number;
      start.set(center);
      x.set(center);
      hover.set(index);
      dragging.set(1);
      dragged.set(true);
    })
    .onUpdate(event => {
      const [first, , , last] = tabCenters(width.get());
      x.set(Math.min(last, Math.max(first, start.get() + event.x - touchX.get())));
      const index = nearestTab(width.get(), x.get());
      if (index === hover.get()) return;
      hover.set(index);
      scheduleOnRN(tick);
    })
    .onEnd((_, finished) => {
      if (!finished) return;
      const index = nearestTab(width.get(), x.get());
      active.set(index);
      scheduleOnRN(onChoose, index);
    })
    .onFinalize(() => dragging.set(0));

  const pill = useAnimatedStyle(() => {
    const size = Math.min(0.92 * slotWidth(width.get()), 66);
    const height = interpolate(compact.get(), [0, 1], [58, 42]);
    const dockHeight = interpolate(compact.get(), [0, 1], [72, 54]);
    const held = dragging.get() === 1;
    const center = held ? x.get() : (tabCenters(width.get())[active.get()] ?? 0);
    return {
      width: size,
      height,
      top: (dockHeight - height) / 2,
      borderRadius: height / 2.4,
      opacity: width.get() > 0 && (held || active.get() >= 0) ? 1 : 0,
      transform: [{translateX: center - size / 2}, {scale: held ? 1.08 : 1}],
    };
  });

  return {
    pill,
    drag,
    onDockWidth: (next: number) => width.set(next),
    /** Whether a press is only the click with which a browser ends a drag, on the tab where it began. */
    endsDrag() {
      const ended = dragged.get();
      dragged.set(false);
      return ended;
    },
  };
}

const styles = StyleSheet.create({
  dock: {
    position: 'absolute',
    zIndex: 10,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255,255,255,0.1)',
    // The labels stay readable over whatever scrolls by.
    backgroundColor: 'rgba(12,16,20,0.86)',
    backdropFilter: 'blur(14px)',
  } as ViewStyle,
  row: {flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around', paddingHorizontal: PAD},
  pill: {position: 'absolute', left: 0, pointerEvents: 'none', backgroundColor: 'rgba(255,255,255,0.16)'},
  tab: {flex: 1, minWidth: 0, height: '100%', borderRadius: 27, alignItems: 'center', justifyContent: 'center'},
  icon: {height: 28, alignItems: 'center', justifyContent: 'center'},
  resting: {opacity: 0.62},
  white: {color: '#FFFFFF'},
  // The height is its own: Android shrinks the letters to that, too, and the box around them gets lower.
  label: {height: 13, color: '#FFFFFF', fontSize: 10.5, lineHeight: 13, fontWeight: '700', textAlign: 'center'},
  play: {fontFamily: Font.black, fontWeight: undefined},
  middle: {
    width: MID,
    height: '100%',
    borderRadius: 27,
    alignItems: 'center',
    justifyContent: 'center',
    paddingTop: 28,
  },
  pressed: {transform: [{scale: 0.92}]},
  // The ball belongs to its slot, also where it stands above the dock.
  ball: {position: 'absolute', top: -34, left: 0, right: 0, alignItems: 'center', pointerEvents: 'box-none'},
  dot: {
    position: 'absolute',
    top: '22%',
    left: '50%',
    marginLeft: 8,
    width: 11,
    height: 11,
    borderRadius: 6,
    borderWidth: 2,
    borderColor: '#16181D',
    backgroundColor: '#FF3B5C',
  },
});
