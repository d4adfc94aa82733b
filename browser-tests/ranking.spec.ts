import {expect} from '@playwright/test';
import {signIn, test} from './signIn';

test('what a finger opens in the ranking stays under it, also where no browser holds its place', async ({page}) => {
  await signIn(page, undefined, '/explore');
  await page.addStyleTag({content: '* {overflow-anchor: none}'}); // as in Safari
  await page.getByRole('tab', {name: 'TÜRKİYE'}).click();
  const countdown = page.getByText(/SEZON \d+ BİTİMİNE/);
  await expect(countdown).toBeVisible(); // or it would still push the rows down
  const details = page.getByRole('button', {name: /detayları$/});
  const tap = async (place: number) => {
    const name = (await details.nth(place).getAttribute('aria-label')) ?? '';
    const row = page.getByRole('button', {name, exact: true}); // other rows may be drawn by then
    await row.click({trial: true});
    await page.waitForTimeout(500); // it takes no tap before
    const {x = 0, y = 0} = (await row.boundingBox()) ?? {};
    await page.touchscreen.tap(x + 20, y + 20);
    await expect(row).toHaveAttribute('aria-expanded', 'true');
    expect((await row.boundingBox())?.y).toBeCloseTo(y);
  };
  await tap(2);
  await tap(4);
  // At the end the list gets shorter by a tap: what it tells of the next player has yet to come.
  for (const back of [4, 3]) {
    await page.mouse.move(195, 500);
    await page.mouse.wheel(0, 100_000);
    await page.waitForTimeout(500);
    await tap((await details.count()) - back);
  }

  await countdown.evaluate(text => text.scrollIntoView());
  await page.getByRole('button', {name: 'Oyuncu ara'}).click();
  await expect(countdown).toBeHidden();
  const field = await page.getByPlaceholder('Oyuncu ara').boundingBox();
  expect(field?.y).toBeGreaterThan(40); // below the header
});
