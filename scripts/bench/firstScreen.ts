import {type Browser, chromium} from '@playwright/test';
import {findBrowser} from '../browser.ts';
import {buildApps} from './tools/buildApps.ts';
import {type Context, type Measure, median} from './tools/measure.ts';

const TIMES = 5;
const SLOWED = 4;

/** Milliseconds from opening the address until a newcomer sees something to press, with nothing left in front of it. */
async function timeToFirstScreen(browser: Browser, address: string): Promise<number> {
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
    // The opening animation lets touches through
    const opening = document.querySelector('#opening:not([hidden])');
    return reachable && !opening && performance.now();
  });
  const time = Number(await usable.jsonValue());
  await context.close();
  return time;
}

const firstScreen = (name: string, path: string): Measure => ({
  name,
  goal: 'at most 1.5 times the empty app',
  async run(context: Context) {
    await buildApps(context, 'web');
    const browser = await chromium.launch({executablePath: findBrowser()});
    const [pelto, empty]: [number[], number[]] = [[], []];
    for (let round = 0; round < TIMES; round++) {
      empty.push(await timeToFirstScreen(browser, context.many.url));
      pelto.push(await timeToFirstScreen(browser, context.few.url + path));
    }
    await browser.close();
    const [time, least] = [median(pelto) / 1000, median(empty) / 1000];
    return {result: `${time.toFixed(2)} s, an empty app ${least.toFixed(2)} s`, reached: time <= 1.5 * least};
  },
});

export default [
  firstScreen(`First usable screen, processor slowed ${SLOWED} times`, '/'),
  firstScreen('The same from a link, which skips the opening animation', '/auth'),
];
