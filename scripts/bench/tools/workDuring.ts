import type {Page} from '@playwright/test';

export const SLOWED = 4;

/**
 * Milliseconds that the page works while something happens on it, with the processor slowed. They are the page's own
 * processor time, which other programs don't lengthen.
 */
export async function workDuring(page: Page, act: () => Promise<unknown>): Promise<number> {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', {timeDomain: 'threadTicks'});
  const worked = async () => {
    const {metrics} = await devtools.send('Performance.getMetrics');
    return metrics.find(({name}) => name === 'TaskDuration')?.value ?? Number.NaN;
  };
  const before = await worked();
  await act();
  return ((await worked()) - before) * 1000 * SLOWED;
}

/** Waits until everything has loaded and moved into its place; the code of the other screens comes five seconds after the first. */
export async function atRest(page: Page) {
  await page.waitForFunction('performance.now() > 6000');
  const busy = () => workDuring(page, () => page.waitForTimeout(500)).then(work => work > 50 * SLOWED);
  for (let tries = 0; tries < 60 && (await busy()); tries++);
}
