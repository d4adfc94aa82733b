import {chromium} from '@playwright/test';
import {findBrowser} from '../browser.ts';
import {buildApps} from './tools/buildApps.ts';
import {type Measure, median} from './tools/measure.ts';

const TIMES = 5;
const SLOWED = 4;

/** Milliseconds from opening the address until something on the page can be pressed, as a newcomer's phone would take. */
async function timeToFirstScreen(address: string): Promise<number> {
  const browser = await chromium.launch({executablePath: findBrowser()});
  try {
    const times: number[] = [];
    for (let round = 0; round < TIMES; round++) {
      const context = await browser.newContext({ignoreHTTPSErrors: true, viewport: {width: 390, height: 844}});
      const page = await context.newPage();
      const devtools = await context.newCDPSession(page);
      await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWED});
      await page.goto(address, {waitUntil: 'commit'});
      const usable = await page.waitForFunction(() => {
        const controls = [...document.querySelectorAll('button, input, a[href], [role=button], [tabindex="0"]')];
        const reachable = controls.some(control => {
          const {x, y, width, height} = control.getBoundingClientRect();
          return control.contains(document.elementFromPoint(x + width / 2, y + height / 2));
        });
        return reachable && performance.now();
      });
      times.push(Number(await usable.jsonValue()));
      await context.close();
    }
    return median(times);
  } finally {
    await browser.close();
  }
}

export default {
  name: `First usable screen, processor slowed ${SLOWED} times`,
  goal: 'at most 1.5 times the empty app',
  async run(context) {
    await buildApps(context, 'web');
    const empty = await timeToFirstScreen(context.many.url);
    const pelto = await timeToFirstScreen(context.few.url);
    return {
      result: `${(pelto / 1000).toFixed(2)} s, an empty app ${(empty / 1000).toFixed(2)} s`,
      reached: pelto <= 1.5 * empty,
    };
  },
} satisfies Measure;
