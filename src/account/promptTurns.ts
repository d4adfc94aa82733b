// The prompts at the start take turns: each says here whether it is waiting or open, and looks here before it opens.

type Prompt = 'whatsNew' | 'welcome' | 'pin' | 'announcement' | 'visit';

/**
 * Until a prompt has looked whether it has something to show, the later ones wait for it. A prompt may have sent the member
 * on a visit: what would call them away from there waits for the next start.
 */
const busy: Record<Prompt, boolean> = {whatsNew: true, welcome: true, pin: false, announcement: true, visit: false};

export const whatsNewBusy = () => busy.whatsNew;
export const welcomeBusy = () => busy.welcome;
export const pinBusy = () => busy.pin;
export const announcementBusy = () => busy.announcement;

export function setBusy(prompt: Prompt, isBusy: boolean) {
  busy[prompt] = isBusy;
}

interface Turn {
  /** The prompts that go first. */
  after: readonly Prompt[];
  /** Milliseconds before the first look, and between the next ones. */
  delay: number;
  interval: number;
}

/** Calls `open` once at the first look that finds the other prompts idle. The answer ends the waiting. */
export function waitForTurn({after, delay, interval}: Turn, open: () => void): () => void {
  const look = () => {
    if (after.some(prompt => busy[prompt])) timer = setTimeout(look, interval);
    else open();
  };
  let timer = setTimeout(look, delay);
  return () => clearTimeout(timer);
}
