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
}

const open: Leavable[] = [];
let here: Entry = window.history.state ?? {};
let settling: ReturnType<typeof setTimeout> | undefined;
/** While entries that nobody needs any more are dropped: the page's address, which may have changed above them. */
let address: string | null = null;

const depthOf = ({depth = 0}: Entry) => depth;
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
      window.history.go(needed - depthOf(here));
    }
    while (depthOf(here) < needed) {
      window.history.pushState({...window.history.state, depth: depthOf(here) + 1}, '', window.location.href);
    }
  }, wait);
}

// The router puts a page in place of another one in the entry that it finds, whatever lies below that.
const {pushState, replaceState} = window.history;
window.history.pushState = (state, ...rest) => {
  pushState.call(window.history, state, ...rest);
  here = state ?? {};
};
window.history.replaceState = (state, ...rest) => {
  here = {...state, depth: here.depth};
  replaceState.call(window.history, here, ...rest);
};

// Begun before the router, this hears of each step first; one within a page is none of the router's.
window.addEventListener('popstate', event => {
  const left = here;
  here = event.state ?? {};
  const kept = address;
  address = null;
  if (here.id !== left.id || depthOf(here) >= depthOf(left)) return;
  event.stopImmediatePropagation();
  if (kept) return window.history.replaceState(here, '', kept);
  if (depthOf(here) >= neededDepth()) return window.history.back(); // what lay there is closed
  open.at(-1)?.back();
  settle();
});
