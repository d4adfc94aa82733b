/** What the update shows to the member; null is nothing. */
export type UpdatePhase = 'downloading' | 'ready' | 'failed' | null;

export interface UpdateService {
  /** Whether there is a newer version. */
  check(): Promise<boolean>;
  /** Downloads it; the answer tells whether it is new. */
  fetch(): Promise<boolean>;
  /** Starts the app again with what was downloaded. */
  reload(): Promise<void>;
}

const GIVE_UP = 60_000;
const wait = (milliseconds: number) => new Promise(resolve => setTimeout(resolve, milliseconds));

/**
 * Looks for a newer version of the app once, and restarts with it. What takes longer than a minute is left for the next
 * start. The returned function ends the check.
 */
export function runUpdateCheck(service: UpdateService, show: (phase: UpdatePhase) => void): () => void {
  let over = false;
  const giveUp = setTimeout(() => {
    over = true;
    show(null);
  }, GIVE_UP);

  async function download() {
    show('downloading');
    const fresh = await service.fetch();
    if (over) return;
    clearTimeout(giveUp);
    if (!fresh) return show(null);
    show('ready');
    await wait(1300);
    await service.reload().catch(() => show(null));
  }

  service
    .check()
    .catch(() => false)
    .then(async available => {
      if (over) return;
      if (!available) return clearTimeout(giveUp);
      await download().catch(async () => {
        if (over) return;
        clearTimeout(giveUp);
        show('failed');
        await wait(1800);
        show(null);
      });
    });
  return () => {
    over = true;
    clearTimeout(giveUp);
  };
}
