import {expect} from '@playwright/test';
import {signIn, test} from './signIn';
import {touch} from './touch';

test('two fingers bring the map closer, and a tap then chooses the region under it', async ({page}) => {
  await signIn(page, 'elif@pelto.example', '/map-selection');
  const map = page.locator('iframe');
  await map.contentFrame().getByRole('button', {name: 'Yakınlaştır', exact: true}).waitFor();
  const box = await map.boundingBox();
  if (!box) throw new Error('the map has no place');
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];

  await touch(page, 200, share => [
    [x - 30 - 60 * share, y],
    [x + 30 + 60 * share, y],
  ]);
  await page.waitForTimeout(350); // what follows a pinch at once is no tap
  await page.touchscreen.tap(x - 60, y + 40); // before the pinch this was Konya
  await expect(page.getByRole('heading', {name: 'Aksaray'})).toBeVisible();

  await expect(async () => {
    await page.touchscreen.tap(x, y); // its districts are still being drawn
    await expect(page.getByRole('button', {name: 'Bu konumu seç'})).toBeEnabled({timeout: 1000});
  }).toPass();
});

test('a finger that trembles chooses on the zoomed map, also after a call has ended a pinch', async ({page}) => {
  await signIn(page, undefined, '/map-selection');
  const map = page.locator('iframe').contentFrame();
  await map.getByRole('button', {name: 'Yakınlaştır', exact: true}).click();
  // Chromium keeps the first pixels of a movement to itself, an iPhone tells each.
  await map.locator('[data-name=Konya]').evaluate(async region => {
    const touch = (type: string, ...fingers: number[]) => {
      const touches = fingers.map(
        (clientX, identifier) => new Touch({identifier, target: region, clientX, clientY: 0}),
      );
      region.dispatchEvent(new TouchEvent(type, {touches, bubbles: true, cancelable: true}));
    };
    touch('touchstart', 100, 200);
    touch('touchcancel');
    await new Promise(resolve => setTimeout(resolve, 400)); // what follows a pinch at once is no tap
    touch('touchstart', 100);
    touch('touchmove', 102);
    touch('touchend');
    region.dispatchEvent(new MouseEvent('click', {bubbles: true}));
  });
  await expect(page.getByRole('heading', {name: 'Konya'})).toBeVisible();
});
