import {expect, type Page} from '@playwright/test';

/** Narrows the board of matches, so that the one that counts is in sight. */
export async function filterBoard(page: Page, ...choices: string[]) {
  const filter = page.getByRole('button', {name: /^Filtrele/});
  await filter.click();
  for (const name of choices) await page.getByRole('button', {name, exact: true}).last().click();
  await page.getByRole('button', {name: /maçı göster$/}).click();
  await expect(filter).toBeFocused(); // the closing sheet gives the focus back, and with it the list's place
}
