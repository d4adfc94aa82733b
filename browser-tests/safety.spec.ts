import {expect, type Page} from '@playwright/test';
import {signedInMember, signIn, test} from './signIn';

/** A procedure of the backend, called by the member who is signed in on the page. */
async function call(page: Page, procedure: string, data: object) {
  const {headers} = await signedInMember(page);
  const answer = await page.request.post(`/rest/v1/rpc/${procedure}`, {headers, data});
  expect(answer.ok(), await answer.text()).toBe(true);
}

test('a suspended member reads why, writes to support, gets an answer and signs out, also without a network', async ({
  page,
  browser,
}) => {
  const operator = await (await browser.newContext()).newPage();
  await signIn(operator, 'operator@pelto.example', '/faq');
  const umut = '10000000-0000-4000-8000-000000000026';
  await call(operator, 'admin_ban', {p_user: umut, days: 7, reason: 'Üç maça gelmedi.'});

  await signIn(page, 'umut.bulut@pelto.example');
  const notice = page.getByText('Hesabın askıya alındı');
  await expect(notice).toBeVisible();
  await expect(page.getByText('Üç maça gelmedi.')).toBeVisible();
  await page.getByRole('button', {name: "PELTO SUPPORT'a yaz"}).click();
  await expect(notice).toBeHidden();
  await page.getByPlaceholder("PELTO SUPPORT'a yaz…").fill('Sakattım, haber vermiştim.');
  await page.getByRole('button', {name: 'Gönder'}).click();
  await expect(page.getByText('Sakattım, haber vermiştim.')).toBeVisible();
  await page.goBack();
  await expect(notice).toBeVisible();

  await call(operator, 'admin_send_support', {p_user: umut, body: 'Geçmiş olsun, inceliyoruz.'});
  await page.getByRole('button', {name: "PELTO SUPPORT'a yaz"}).click();
  await expect(page.getByText('Geçmiş olsun, inceliyoruz.')).toBeVisible();
  await page.getByRole('button', {name: 'Geri'}).click();
  await expect(notice).toBeVisible();

  await page.context().setOffline(true);
  await page.getByRole('button', {name: 'Çıkış yap'}).click();
  await page.getByRole('alertdialog').getByRole('button', {name: 'Çıkış yap'}).click();
  await expect(page).toHaveURL(/\/auth$/);
  expect(await page.evaluate(() => localStorage.getItem('pelto-session'))).toBeNull();
});
