import {useEffect, useMemo} from 'react';
import {Platform, type View} from 'react-native';
import {Gesture} from 'react-native-gesture-handler';
import {type AnimatedRef, measure, type SharedValue, useAnimatedRef, useSharedValue} from 'react-native-reanimated';
import {scheduleOnRN} from 'react-native-worklets';
import type {LineupSlot} from './lineup';

/** Where a place's circle is on the court, from the court's corner. */
interface Spot {
  slot: LineupSlot;
  x: number;
  y: number;
}

/** The circle of a place. */
export const PLACE = 66;
/** A finger this far beside a place still means it. */
const REACH = 18;
/** A browser ends a drag with a click on the piece, no later than this. */
const CLICK_MS = 100;

/** What the display thread knows of a drag: it moves the piece and finds the place under it by itself. */
export interface LineupDrag {
  /** The finger, on the sheet. */
  x: SharedValue<number>;
  y: SharedValue<number>;
  active: SharedValue<boolean>;
  hovered: SharedValue<LineupSlot | null>;
  sheet: AnimatedRef<View>;
  /** Where the sheet begins in the window, which may be wider than the app. */
  sheetX: SharedValue<number>;
  court: AnimatedRef<View>;
  /** The court's corner and height on the sheet; it may have been scrolled since the last drag. */
  courtX: SharedValue<number>;
  courtY: SharedValue<number>;
  courtHeight: SharedValue<number>;
  spots: SharedValue<Spot[]>;
  /** Where the finger came down. */
  touched: SharedValue<{x: number; y: number}>;
  /** The last piece dragged, by its place on the court or the joiner on the bench, and when it was let go. */
  ended: SharedValue<{piece: string; at: number}>;
}

/** Give the refs to the sheet and to the court on it. */
export function useLineupDrag(spots: Spot[]) {
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const active = useSharedValue(false);
  const hovered = useSharedValue<LineupSlot | null>(null);
  const sheet = useAnimatedRef<View>();
  const sheetX = useSharedValue(0);
  const court = useAnimatedRef<View>();
  const courtX = useSharedValue(0);
  const courtY = useSharedValue(0);
  const courtHeight = useSharedValue(0);
  const shared = useSharedValue(spots);
  const touched = useSharedValue({x: 0, y: 0});
  const ended = useSharedValue({piece: '', at: 0});
  useEffect(() => shared.set(spots), [shared, spots]);
  const drag = useMemo<LineupDrag>(
    () => ({x, y, active, hovered, sheet, sheetX, court, courtX, courtY, courtHeight, spots: shared, touched, ended}),
    [x, y, active, hovered, sheet, sheetX, court, courtX, courtY, courtHeight, shared, touched, ended],
  );
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    // A browser would scroll the bench by whatever goes more across than up or down.
    const keepBench = (event: TouchEvent) => {
      const [touch] = event.touches;
      if (touch && drag.active.get() && !scrollsBench(drag, touch.clientX, touch.clientY)) event.preventDefault();
    };
    // The library passes over the movement with which a finger leaves the piece, and a slow phone tells of few others.
    const tellAgain = (event: PointerEvent) =>
      event.isTrusted && event.target?.dispatchEvent(new PointerEvent('pointermove', event));
    document.addEventListener('touchmove', keepBench, {passive: false});
    document.addEventListener('pointermove', tellAgain);
    return () => {
      document.removeEventListener('touchmove', keepBench);
      document.removeEventListener('pointermove', tellAgain);
    };
  }, [drag]);
  return {drag, sheetRef: sheet, courtRef: court};
}

/** The bench scrolls sideways under the same finger: a way that goes up or down by less than half as much is left to it. */
function scrollsBench({touched}: LineupDrag, x: number, y: number): boolean {
  'worklet';
  const across = Math.abs(x - touched.get().x);
  const upOrDown = Math.abs(y - touched.get().y);
  return across > 16 && upOrDown <= Math.min(across / 2, 16);
}

/** Whether a press on a piece is only what a browser makes of the end of its drag. */
export function endsDrag({ended}: LineupDrag, pressed: string): boolean {
  const {piece, at} = ended.get();
  return piece === pressed && Date.now() - at < CLICK_MS;
}

export interface DragReports {
  onDragStart: (id: string) => void;
  /** The piece was let go over a place or none. */
  onDrop: (id: string, from: LineupSlot | null, to: LineupSlot | null, belowCourt: boolean) => void;
  /** The drag was broken off. */
  onDragEnd: () => void;
}

/** The drag of a joiner's piece, from the bench or from its place on the court. */
export function dragGesture(drag: LineupDrag, id: string, from: LineupSlot | null, reports: DragReports) {
  const {onDragStart, onDrop, onDragEnd} = reports;

  function locateCourt() {
    'worklet';
    const [sheet, court] = [measure(drag.sheet), measure(drag.court)];
    if (!sheet || !court) return;
    drag.sheetX.set(sheet.pageX);
    drag.courtX.set(court.pageX - sheet.pageX);
    drag.courtY.set(court.pageY - sheet.pageY);
    drag.courtHeight.set(court.height);
  }
  function follow(absoluteX: number, y: number) {
    'worklet';
    const x = absoluteX - drag.sheetX.get();
    drag.x.set(x);
    drag.y.set(y);
    const [onCourtX, onCourtY] = [x - drag.courtX.get(), y - drag.courtY.get()];
    const near = (start: number, finger: number) => start - REACH <= finger && finger <= start + PLACE + REACH;
    const spot = drag.spots.get().find(known => near(known.x, onCourtX) && near(known.y, onCourtY));
    const under = spot?.slot ?? null;
    if (under !== drag.hovered.get()) drag.hovered.set(under);
  }
  function stop() {
    'worklet';
    drag.active.set(false);
    drag.hovered.set(null);
    drag.ended.set({piece: from ?? id, at: Date.now()});
  }

  const pan = Gesture.Pan()
    .onStart(({absoluteX, absoluteY}) => {
      locateCourt();
      follow(absoluteX, absoluteY);
      drag.active.set(true);
      scheduleOnRN(onDragStart, id);
    })
    .onUpdate(({absoluteX, absoluteY}) => follow(absoluteX, absoluteY))
    .onEnd(({absoluteY}, finished) => {
      if (!finished) return;
      const to = drag.hovered.get();
      stop();
      scheduleOnRN(onDrop, id, from, to, absoluteY > drag.courtY.get() + drag.courtHeight.get());
    })
    .onFinalize(() => {
      if (!drag.active.get()) return;
      stop();
      scheduleOnRN(onDragEnd);
    });
  if (from) return pan.minDistance(8);
  return pan
    .activeOffsetY([-8, 8])
    .onTouchesDown(({allTouches: [touch]}) => {
      'worklet';
      if (touch) drag.touched.set({x: touch.absoluteX, y: touch.absoluteY});
    })
    .onTouchesMove(({allTouches: [touch]}, state) => {
      'worklet';
      if (touch && !drag.active.get() && scrollsBench(drag, touch.absoluteX, touch.absoluteY)) state.fail();
    });
}
