import {createContext, type RefObject, use, useLayoutEffect, useState} from 'react';
import {type GestureResponderEvent, Platform, type View} from 'react-native';

/** A tap means what has stood under the finger for so long; nobody has read what came or moved there since. */
const STEADY_MS = 400;

/** After a change the page is looked at once, when it has been drawn and rests. */
const DRAWN_MS = 100;
const RESTS_MS = 250;

interface Control {
  element: RefObject<View | null>;
  /** When it came, moved to another place or was last tapped. */
  since: number;
  /** Null while it is out of sight. */
  place?: DOMRect | null;
}

/** When something last came in front of the whole app, or was uncovered. */
const app = {since: Number.NEGATIVE_INFINITY};
const controls = new Set<Control>();
let lastTap = Number.NEGATIVE_INFINITY;
let changed = 0;
let scrolled = Number.NEGATIVE_INFINITY;
/** Whether only scrolling moved the controls since the last look. */
let scrolling = false;
let nextLook: ReturnType<typeof setTimeout> | undefined;

/** The screen around a control, with the moment when it came in front. */
export const ScreenInFront = createContext(app);

/** Called when a sheet, an alert or a layer opens or closes: no tap meets what it shows or uncovers before it was seen. */
export function comesInFront(screen = app): void {
  screen.since = performance.now();
}

/** Whether what is in front now had been there for a moment at this time. */
export const wasSeen = (at = performance.now()): boolean => at - app.since >= STEADY_MS;

/** Keeps an eye on a control as long as it is there; the answer tells whether it takes a tap. */
export function useSteady(element: RefObject<View | null>): (at: number | null, quick: boolean) => boolean {
  const screen = use(ScreenInFront);
  const [control] = useState<Control>(() => ({element, since: 0}));
  useLayoutEffect(() => watch(control), [control]);
  return (at, quick) => takesTap(control, screen, at, quick);
}

function watch(control: Control) {
  control.since = performance.now();
  controls.add(control);
  pageChanges();
  return () => {
    controls.delete(control);
    pageChanges();
  };
}

function takesTap(control: Control, screen: {since: number}, at: number | null, quick: boolean): boolean {
  if (at === null) return true;
  tapped(at);
  if (nextLook) look();
  const since = Math.max(app.since, screen.since, quick ? 0 : control.since);
  if (at - since < STEADY_MS) return false;
  control.since = at;
  return true;
}

/** The tap's own time, however late its handler runs; null for a press that no finger made. */
export function tapTime(event?: GestureResponderEvent): number | null {
  const {timeStamp, timestamp} = (event?.nativeEvent ?? {}) as {timeStamp?: number; timestamp?: number};
  const at = timeStamp ?? timestamp;
  if (at === undefined) return null;
  const now = performance.now();
  return now - at < 5000 && at <= now ? at : now; // some phones count from another moment
}

/** Told of taps that reach no control of the app's. */
export function tapped(at = performance.now()): void {
  lastTap = at;
}

/** How long it takes until the last tap lies back a moment. */
export const untilSteady = (): number => Math.max(0, lastTap + STEADY_MS - performance.now());

/** Told of all that may move controls, except scrolling. */
function pageChanges() {
  changed = performance.now();
  nextLook ??= setTimeout(lookAtRest, DRAWN_MS);
}

/**
 * Told while the page scrolls; on a phone, when a finger begins to scroll. In a browser a single jump right after a change of
 * the content is no scrolling: all has moved.
 */
export function pageScrolls(): void {
  const now = performance.now();
  scrolling ||= Platform.OS !== 'web' || nextLook === undefined || now - scrolled < RESTS_MS;
  scrolled = now;
  nextLook ??= setTimeout(lookAtRest, RESTS_MS);
}

function lookAtRest() {
  // The next picture tells whether the page still scrolls. Right after it, asking for places costs nothing.
  requestAnimationFrame(() => {
    const rests = performance.now() - scrolled > RESTS_MS;
    nextLook = rests ? setTimeout(look) : setTimeout(lookAtRest, RESTS_MS);
  });
}

/** Notes where the controls are now, and which of them moved. */
function look() {
  clearTimeout(nextLook);
  nextLook = undefined;
  let moved = false;
  let came = false;
  for (const control of controls) {
    const place = placeOf(control);
    came ||= control.place === undefined;
    if (place && control.place !== undefined && (control.place === null || leaves(control.place, place))) {
      moved = true;
      if (!scrolling) control.since = Math.max(control.since, changed);
    }
    control.place = place;
  }
  // A phone tells only when scrolling begins.
  scrolling &&= moved && Platform.OS !== 'web';
  if (scrolling) nextLook = setTimeout(look, RESTS_MS);
  // Where it comes to rest is looked up too, or the next change would seem to have moved it there.
  else if (moved || came) nextLook = setTimeout(lookAtRest, DRAWN_MS);
}

/** Null for what a browser leaves out, far from what is in sight: asked for its place it would lay all of that out. */
function placeOf({element}: Control): DOMRect | null {
  const view = element.current as (View & Partial<Pick<Element, 'checkVisibility'>>) | null;
  if (view?.checkVisibility?.({contentVisibilityAuto: true}) === false) return null;
  return view?.getBoundingClientRect?.() ?? null;
}

/** Whether a finger in the middle of the one place would miss the other. */
const leaves = (before: DOMRect, now: DOMRect) =>
  Math.abs(now.x - before.x) > before.width / 2 || Math.abs(now.y - before.y) > before.height / 2;

if (Platform.OS === 'web') {
  new MutationObserver(pageChanges).observe(document, {childList: true, subtree: true});
  document.addEventListener('scroll', pageScrolls, {capture: true, passive: true});
  // Also for what is no `Pressable`: the switches, and links within a text. What the app clicks itself is no tap.
  const refuseEarly = (tap: Event) => {
    if (!tap.isTrusted || wasSeen(tap.timeStamp)) return;
    tap.preventDefault();
    tap.stopPropagation();
  };
  document.addEventListener('click', refuseEarly, {capture: true});
}
