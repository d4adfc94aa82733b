import type {Page} from '@playwright/test';

/** Narrows the board of matches, so that the one that counts is in sight. */
export async function filterBoard(page: Page, ...choices: string[]) {
  await page.getByRole('button', {name: /^Filtrele/}).click();
  for (const name of choices) await page.getByRole('button', {name, exact: true}).last().click();
  await page.getByRole('button', {name: /maçı göster$/}).click();
}
