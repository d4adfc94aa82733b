import {router} from 'expo-router';
import {useEffect, useEffectEvent, useRef, useState} from 'react';
import {
  Easing,
  type SharedValue,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import {thud} from '@/kit/haptics';
import {setModesReopenHandler} from '@/kit/reopenMatchModes';
import {LEAGUE, LESSON, type Slot, TOURNAMENT} from './launcherLayout';

/** What the launcher is doing. Every phase but "closed" and "open" ends by itself; presses are dropped meanwhile. */
type Phase = 'closed' | 'opening' | 'open' | 'closing' | 'zooming' | 'reopening';

const quad = Easing.out(Easing.quad);
const cubic = Easing.out(Easing.cubic);

/**
 * The match-mode launcher's course: the ball hops, the tiles rise, a pressed tile grows into its mode's screen, and a
 * mode that is left shrinks back into its tile.
 */
export function useModeLauncher(path: string) {
  const [phase, setPhase] = useState<Phase>('closed');
  /** The same for presses: two quick ones meet it, and the dock is not drawn again with each phase. */
  const now = useRef<Phase>('closed');
  /** The tile that grows or shrinks. */
  const [slot, setSlot] = useState<Slot | null>(null);
  const next = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** A mode's back control has announced that the member is on the way back here. */
  const returning = useRef(false);
  /** Animations jump to their end for members who asked for less motion, and nothing waits for them. */
  const still = useReducedMotion();

  const hop = useSharedValue(0);
  /** How far each tile has come in. */
  const reveal: Record<Slot, SharedValue<number>> = {
    [LEAGUE]: useSharedValue(0),
    [TOURNAMENT]: useSharedValue(0),
    [LESSON]: useSharedValue(0),
  };
  const reveals = Object.values(reveal);
  /** The growth of `slot` from its place to the whole window, the fading of its text, and the other tiles' opacity. */
  const zoom = useSharedValue(0);
  const textFade = useSharedValue(0);
  const others = useSharedValue(1);

  function enter(entered: Phase, milliseconds = 0, then?: () => void) {
    clearTimeout(next.current);
    now.current = entered;
    setPhase(entered);
    if (then) next.current = setTimeout(then, still ? 0 : milliseconds);
  }

  function open() {
    if (now.current !== 'closed') return;
    setSlot(null);
    for (const value of [hop, zoom, textFade, ...reveals]) value.set(0);
    others.set(1);
    thud('Medium');
    hop.set(withTiming(1, {duration: 340, easing: quad}));
    enter('opening', 620, () => {
      thud('Light');
      const entrance = {duration: 420, easing: Easing.bezier(0.2, 0.8, 0.2, 1)};
      for (const [index, value] of reveals.entries()) value.set(withDelay(140 * index, withTiming(1, entrance)));
      enter('open');
    });
  }

  function closeMatchTransition() {
    if (now.current !== 'open') return;
    for (const value of reveals) value.set(withTiming(0, {duration: 200, easing: cubic}));
    enter('closing', 380, () => enter('closed'));
  }

  function openPhotoScreen(route: string, pressed: Slot) {
    if (now.current !== 'open') return;
    setSlot(pressed);
    textFade.set(withTiming(1, {duration: 200, easing: quad}));
    zoom.set(withTiming(1, {duration: 430, easing: Easing.inOut(Easing.cubic)}));
    others.set(withTiming(0, {duration: 240, easing: cubic}));
    enter('zooming', 430, () => {
      router.push(route);
      next.current = setTimeout(() => enter('closed'), 1200); // should the route not open
    });
  }

  const reopenFromMode = useEffectEvent((left: number) => {
    returning.current = true;
    setSlot(left as Slot);
    for (const value of [hop, zoom, textFade, ...reveals]) value.set(1);
    others.set(0);
    enter('reopening', 480, () => enter('open'));
    requestAnimationFrame(() => {
      zoom.set(withTiming(0, {duration: 460, easing: Easing.bezier(0.4, 0, 0.2, 1)}));
      others.set(withDelay(160, withTiming(1, {duration: 320, easing: cubic})));
      textFade.set(withDelay(200, withTiming(0, {duration: 320, easing: quad})));
    });
  });
  useEffect(() => {
    setModesReopenHandler(left => reopenFromMode(left));
    return () => setModesReopenHandler(null);
  }, []);

  // Whatever else changes the route takes the launcher away at once.
  const leave = useEffectEvent(() => {
    if (!returning.current) enter('closed');
    returning.current = false;
  });
  useEffect(() => {
    if (path !== '/match-menu') leave();
  }, [path]);

  useEffect(() => () => clearTimeout(next.current), []);

  return {
    shown: phase !== 'closed',
    ready: phase !== 'closed' && phase !== 'opening',
    /** The tile under way, which has no frame, header or guide beside it. */
    slot: phase === 'zooming' || phase === 'reopening' ? slot : null,
    values: {hop, reveal, zoom, textFade, others},
    open,
    closeMatchTransition,
    openPhotoScreen,
  };
}
