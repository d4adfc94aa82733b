import {createContext, type RefObject, use, useLayoutEffect, useState} from 'react';
import {type GestureResponderEvent, Platform, type View} from 'react-native';

/** A tap means what has stood under the finger for so long; nobody has read what came or moved there since. */
const STEADY_MS = 400;
/** The same for the way back and the dock's tabs, which a practised thumb finds on every screen. */
const KNOWN_MS = 200;
/** What has moved by less is still under the finger. */
const FINGER = 20;

/** When something last came in front of the whole app, or was uncovered. */
const app = {since: Number.NEGATIVE_INFINITY};
/** The screen around a control, with the moment when it came in front. */
export const ScreenInFront = createContext(app);
let lastTap = Number.NEGATIVE_INFINITY;

/** Called when a sheet, an alert or a layer opens or closes: no tap meets what it shows or uncovers before it was seen. */
export function comesInFront(screen = app): void {
  screen.since = performance.now();
}

/** Whether what is in front now had been there for a moment at this time. */
export const wasSeen = (at = performance.now()): boolean => at - app.since >= STEADY_MS;

/** Told of taps that reach no control of the app's. */
export function tapped(at = performance.now()): void {
  lastTap = at;
}

/** How long it takes until the last tap lies back a moment. */
export const untilSteady = (): number => lastTap + STEADY_MS - performance.now();

/** Keeps an eye on a control as long as it is there; the answer tells whether it takes a press. */
export function useSteady(element: RefObject<View | null>, {quick, known}: {quick: boolean; known: boolean}) {
  const screen = use(ScreenInFront);
  const [control] = useState<Control>({element, moved: 0, tapped: 0});
  useLayoutEffect(() => {
    control.moved = performance.now();
    controls.add(control);
    pageChanges();
    return () => {
      controls.delete(control);
      pageChanges();
    };
  }, [control]);

  return (event: GestureResponderEvent): boolean => {
    // A key's press comes as the browser's own event, that of a phone's screen reader without a time.
    const {timeStamp, timestamp: time = timeStamp, detail}: Press = event?.nativeEvent ?? event ?? {};
    if (time === undefined) return true;
    const now = performance.now();
    const at = now - time < 5000 && time <= now ? time : now; // some phones count from another moment
    tapped(at);
    notePlace(control);
    const moved = detail === 0 ? 0 : control.moved; // only a finger means a place
    const since = Math.max(app.since, screen.since, quick ? 0 : Math.max(control.tapped, moved));
    if (at - since < (known ? KNOWN_MS : STEADY_MS)) return false;
    control.tapped = at;
    return true;
  };
}
type Press = {timeStamp?: number; timestamp?: number; detail?: number};

type Point = {x: number; y: number};
/** As if nothing were scrolled, with the length of all that may be. */
type Place = Point & {length: number};

interface Control {
  element: RefObject<View | null>;
  moved: number;
  tapped: number;
  /** Where it last was, also on the screen. */
  place?: Place & {screen: Point};
}

const controls = new Set<Control>();
let changed = 0;
let noted = true;
const whenIdle = globalThis.requestIdleCallback ?? requestAnimationFrame; // Safari knows no idle moments

/** Told of all that may move controls, except scrolling and the keyboard. */
function pageChanges() {
  changed = performance.now();
  if (noted) setTimeout(() => whenIdle(notePlaces), 200);
  noted = false;
}

/** Notes where the controls are. */
export function notePlaces(): void {
  noted = true;
  const parents = new Map<Element, Place>();
  for (const control of controls) notePlace(control, parents);
}

/** A control that is elsewhere, and not by scrolling alone, has moved with the last change. */
function notePlace(control: Control, parents?: Map<Element, Place>): void {
  const view = control.element.current as (View & HTMLElement) | null;
  const last = control.place;
  // A browser would have to lay out what it skips, far from what is in sight.
  if (!view?.getBoundingClientRect || view.checkVisibility?.({contentVisibilityAuto: true}) === false) {
    control.place = undefined;
    return;
  }
  const screen = view.getBoundingClientRect();
  const stays = last !== undefined && !isElsewhere(last.screen, screen);
  if (stays && !parents) return; // at a tap, where each further question takes a phone its time
  const now = placeOf(view, parents);
  control.place = {...now, screen}; // also of what stays: the page may have grown above it
  const pulledBack = last && last.length - now.length > FINGER; // by the end of a page that became shorter
  if (last && !stays && (pulledBack || isElsewhere(last, now))) control.moved = changed;
}

const isElsewhere = (from: Point, to: Point) => Math.hypot(to.x - from.x, to.y - from.y) > FINGER;

function placeOf(view: HTMLElement, parents = new Map<Element, Place>()): Place {
  const known = parents.get(view);
  if (known) return known;
  const parent = view.offsetParent as HTMLElement | null;
  const {x, y, length} = parent ? placeOf(parent, parents) : {x: 0, y: 0, length: 0};
  const place = {x: x + view.offsetLeft, y: y + view.offsetTop, length: length + view.offsetHeight};
  parents.set(view, place);
  return place;
}

if (Platform.OS === 'web') {
  new MutationObserver(pageChanges).observe(document, {childList: true, subtree: true});
  addEventListener('resize', notePlaces); // by the keyboard
  // Links within a text and switches are no `Pressable`.
  const refuseEarly = (tap: Event) => {
    if (wasSeen(tap.timeStamp) || !(tap.target as Element).closest('[role=link], [role=switch]')) return;
    tap.preventDefault();
    tap.stopPropagation();
  };
  document.addEventListener('click', refuseEarly, {capture: true});
}
