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
    await details.nth(place).click({trial: true});
    await page.waitForTimeout(500); // it takes no tap before
    const {x = 0, y = 0} = (await details.nth(place).boundingBox()) ?? {};
    await page.touchscreen.tap(x + 20, y + 20);
    await expect(details.nth(place)).toHaveAttribute('aria-expanded', 'true');
    expect((await details.nth(place).boundingBox())?.y).toBeCloseTo(y);
  };
  await tap(2);
  await tap(4);

  await countdown.evaluate(text => text.scrollIntoView());
  await page.getByRole('button', {name: 'Oyuncu ara'}).click();
  await expect(countdown).toBeHidden();
  const field = await page.getByPlaceholder('Oyuncu ara').boundingBox();
  expect(field?.y).toBeGreaterThan(40); // below the header
});
