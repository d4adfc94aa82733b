import type {Page} from '@playwright/test';

type Point = readonly [x: number, y: number];

/** Fingers on the glass for `ms`, each on its own way: `at` says where they are when this share of the time is over. */
export async function touch(page: Page, ms: number, at: (share: number) => Point[], end = 'touchEnd') {
  const devtools = await page.context().newCDPSession(page);
  const send = (type: string, fingers: Point[]) =>
    devtools.send('Input.dispatchTouchEvent', {
      type: type as 'touchEnd',
      touchPoints: fingers.map(([x, y], id) => ({x, y, id})),
    });
  // A finger waits for no answer.
  const sent = [send('touchStart', at(0))];
  for (let step = 1; step <= 10; step++) {
    await new Promise(resolve => setTimeout(resolve, ms / 10));
    sent.push(send('touchMove', at(step / 10)));
  }
  await Promise.all([...sent, send(end, [])]);
  await devtools.detach();
}
