import type {Locator, Page} from '@playwright/test';

/** The browser's last click; the app refuses one by preventing its default. */
type Taps = {lastClick?: Event; listens?: boolean};

/**
 * The app takes no tap on what has only just come or moved. A member then taps once more, and so do the tests' clicks and
 * keys from here on. What taps too early on purpose uses `page.touchscreen`.
 */
export function tapUntilTaken(page: Page) {
  const locators: Locator & {tapsOn?: boolean} = Object.getPrototypeOf(page.locator('html'));
  const {click: mouseClick} = page.mouse;
  page.mouse.click = (...args) => untilTaken(page, () => mouseClick.apply(page.mouse, args));
  if (locators.tapsOn) return;
  locators.tapsOn = true;
  const {click, press} = locators;
  locators.click = function (options) {
    const tap = () => click.call(this, options);
    return options?.trial ? tap() : untilTaken(this.page(), tap);
  };
  locators.press = function (key, options) {
    return untilTaken(this.page(), () => press.call(this, key, options));
  };
}

async function untilTaken(page: Page, tap: () => Promise<void>) {
  const ask = (begin: boolean) =>
    page
      .evaluate(start => {
        const taps = window as Taps;
        if (!start) return taps.lastClick?.defaultPrevented;
        taps.lastClick = undefined;
        if (!taps.listens) addEventListener('click', event => Object.assign(taps, {lastClick: event}), true);
        taps.listens = true;
      }, begin)
      .catch(() => false); // the tap led to another page
  do {
    await ask(true);
    await tap();
  } while (await ask(false));
}
