/** Something that the browser's back button leaves before it leaves the page. */
export interface Leavable {
  back: () => void;
  /** How often the button is needed to leave all of it: the place of a form's page, counted from 1. */
  steps: number;
}

/** An entry of the browser's history. Those of one page have its id; `depth` counts how many of them lie below. */
interface Entry {
  id?: string;
  depth?: number;
  /** Its place among all entries. */
  at?: number;
}

const open: Leavable[] = [];
let here: Entry = window.history.state ?? {};
/** The page of each entry, by its place. */
const pages: (string | undefined)[] = [];
let settling: ReturnType<typeof setTimeout> | undefined;
/** While entries that nobody needs any more are dropped: the page's address, which changes with the router meanwhile. */
let address: string | null = null;

const depthOf = ({depth = 0}: Entry) => depth;
const placeOf = ({at = 0}: Entry) => at;
const neededDepth = () => open.reduce((sum, {steps}) => sum + steps, 0);

/** Lets the back button leave this first, until the answer is called. */
export function leaveFirst(leavable: Leavable): () => void {
  open.push(leavable);
  settle();
  return () => {
    open.splice(open.indexOf(leavable), 1);
    settle();
  };
}

/**
 * Gives each step that the button can take an entry of its own. The router comes first when a page opens, and gets a moment
 * to leave one that closes.
 */
export function settle(): void {
  clearTimeout(settling);
  const wait = neededDepth() > depthOf(here) ? 0 : 100;
  settling = setTimeout(() => {
    const needed = neededDepth();
    if (depthOf(here) > needed) {
      address = window.location.href;
      go.call(window.history, needed - depthOf(here));
    }
    while (depthOf(here) < needed) {
      window.history.pushState({...window.history.state, depth: depthOf(here) + 1}, '', window.location.href);
    }
  }, wait);
}

/** Goes back to this page if it is the one before, also when a link loaded the app anew since; tells whether it does. */
export function goBackTo(path: string): boolean {
  const {navigation} = window as Partial<Window>;
  const steps = depthOf(here) + 1;
  const before = navigation?.entries()[(navigation.currentEntry?.index ?? 0) - steps]?.url;
  if (!before || new URL(before).pathname !== path) return false;
  go.call(window.history, -steps);
  return true;
}

const {go, pushState, replaceState} = window.history;
window.history.pushState = (state, ...rest) => {
  here = {...state, at: placeOf(here) + 1};
  pages[placeOf(here)] = here.id;
  pushState.call(window.history, here, ...rest);
};
// The router puts a page in place of another one in the entry that it finds, whatever lies below that.
window.history.replaceState = (state, ...rest) => {
  here = {...state, depth: here.depth, at: here.at};
  pages[placeOf(here)] = here.id;
  replaceState.call(window.history, here, ...rest);
  address &&= window.location.href;
};
// The router counts pages, not the steps within them.
window.history.go = (delta = 0) => {
  let to = placeOf(here);
  for (let left = -delta; left > 0; left--) {
    const page = pages[to];
    while (to > 0 && pages[to] === page) to--;
  }
  go.call(window.history, delta < 0 ? to - placeOf(here) : delta);
};

// Begun before the router, this hears of each step first; one within a page is none of the router's.
window.addEventListener('popstate', event => {
  const left = here;
  here = event.state ?? {};
  const kept = address;
  address = null;
  if (here.id !== left.id || depthOf(here) === depthOf(left)) return;
  event.stopImmediatePropagation();
  if (depthOf(here) > depthOf(left)) return window.history.forward(); // what lay there is closed
  if (kept) return window.history.replaceState(here, '', kept);
  if (depthOf(here) >= neededDepth()) return window.history.back(); // what lay there is closed
  open.at(-1)?.back();
  settle();
});
