import {expect, type Page} from '@playwright/test';
import pg from 'pg';
import {signedInMember, signIn, test} from './signIn';

const member = (number: string) => `/player/10000000-0000-4000-8000-0000000000${number}`;
const press = (page: Page, name: string | RegExp) => page.getByRole('button', {name, exact: true}).last().click();

test('a member signs out from their profile', async ({page}) => {
  await signIn(page, 'emre.kaya@pelto.example', '/profile');
  await expect(page.getByRole('heading', {name: 'Emre Kaya'})).toBeVisible();
  await press(page, 'Çıkış yap');
  await page.getByRole('alertdialog').getByText('Çıkış yap', {exact: true}).click();
  await expect(page).toHaveURL(/\/auth$/);
  await expect(() => page.reload()).toPass(); // the closed alert's step back may still be under way, and breaks it off
  await expect(page).toHaveURL(/\/auth$/);
});

test('a chosen photo is cut square, shown and kept', async ({page}) => {
  await signIn(page, 'zeynep_arslan@pelto.example', '/profile');
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Profil fotoğrafı ekle');
  await (await chooser).setFiles('assets/images/match-layer-league.jpg');
  await expect(page.getByRole('button', {name: 'Profil fotoğrafı ekle'})).toBeHidden();

  const photo = page.locator('img[src*="/avatar.jpg?v="]').first();
  await expect(async () => {
    await page.reload();
    await expect(photo).toBeAttached({timeout: 5000});
  }).toPass(); // the upload runs on behind the page
  const size = () => photo.evaluate((image: HTMLImageElement) => [image.naturalWidth, image.naturalHeight]);
  await expect.poll(size).toEqual([800, 800]);
});

test('a member whose profile cannot be read gets another try, and no sample profile', async ({page}) => {
  const reads = '**/rest/v1/profiles*';
  await page.route(reads, route => route.abort());
  await signIn(page, 'selin_aydin@pelto.example', '/profile');
  await expect(page.getByText('Profilin yüklenemedi.')).toBeVisible({timeout: 30_000});
  await Promise.all([page.waitForRequest(/rest\/v1\/profiles/), press(page, 'Tekrar dene')]);
  await page.unroute(reads);
  // Unless the app's own next read was faster
  await page
    .getByRole('button', {name: 'Tekrar dene'})
    .click({timeout: 3000})
    .catch(() => {});
  await expect(page.getByRole('heading', {name: 'Selin Aydın'})).toBeVisible();
});

test('a blocked member is gone from the app', async ({page}) => {
  // The step that a closed alert leaves in the history is taken back late, and the app goes on before that.
  await page.addInitScript(() => {
    const {go} = History.prototype;
    History.prototype.go = function (delta) {
      setTimeout(() => go.call(this, delta), 500);
    };
  });
  await page.route('**/rest/v1/blocks*', async route => {
    if (route.request().method() === 'POST') await page.waitForTimeout(200);
    await route.continue();
  });
  await signIn(page, 'mert_demir@pelto.example', '/profile');
  await page.goto(member('05'));
  await expect(page.getByRole('heading', {name: 'Defne Korkmaz'})).toBeVisible();
  await press(page, /^Diğer seçenekler/);
  await press(page, 'Engelle');
  await press(page, 'Engelle');
  await press(page, 'Tamam');
  // Or this step would break off the way to the next page
  await expect.poll(() => page.evaluate(() => history.state.depth)).toBeUndefined();
  await expect(page).not.toHaveURL(/player/);
  await page.goto(member('05'));
  await expect(page.getByText('Oyuncu bulunamadı')).toBeVisible();
});

test('whoever moves to another district stands in its ranking at once, and others by the next look', async ({page}) => {
  await page.clock.install();
  await signIn(page, 'guls4@pelto.example', '/profile');
  await page.route('**/rest/v1/profiles*', async route => {
    if (route.request().method() === 'PATCH') await new Promise(resolve => setTimeout(resolve, 1500));
    await route.continue();
  });
  const chooseDistrict = async () => {
    await press(page, 'Profili düzenle');
    await press(page, /Semt ve şehir/);
  };
  await chooseDistrict();
  await press(page, /SEMT EKLE/);
  await press(page, /^Şile/);
  await chooseDistrict();
  await page.getByRole('radio', {name: /^Şile/}).click();
  await press(page, 'Kapat');
  await press(page, 'Sıralama');
  await expect(page.getByText('ŞİLE · SEZON SIRALAMASI')).toBeVisible();
  await expect(page.getByLabel('Gül Sarı detayları')).toBeVisible();

  await press(page, 'Profil');
  const database = new pg.Client(process.env.TEST_DATABASE);
  await database.connect();
  await database.query("update profiles set city = 'İstanbul', district = 'Şile' where username = 'efe_ozturk'");
  await database.end();
  await page.clock.fastForward(31_000);
  await press(page, 'Sıralama');
  await expect(page.getByLabel('Efe Öztürk detayları')).toBeVisible();
});

test('a member without a play style is asked for it on their profile and answers', async ({page}) => {
  await signIn(page, 'burak.yilmaz@pelto.example', '/profile');
  await expect(page.getByRole('heading', {name: 'Burak Yılmaz'})).toBeVisible();
  await forgetPlayStyle(page);
  await page.reload();
  await press(page, 'Profilini tamamla');
  await page.getByRole('radio', {name: /^İleri/}).click();
  await page.getByRole('radio', {name: 'Tekler'}).click();
  await press(page, 'Kaydet');
  await expect(page.getByText('En az bir zaman seç.')).toBeVisible();
  await page.getByRole('checkbox', {name: /^Hafta sonu/}).click();
  await press(page, 'Kaydet');
  await expect(page.getByRole('heading', {name: 'Burak Yılmaz'})).toBeVisible();
  await expect(page.getByText('3 KISA SORU')).toBeHidden();
  for (const name of ['Sıralama', 'Filtrele', 'İleri']) await press(page, name);
  await expect(page.getByLabel('Burak Yılmaz detayları')).toBeVisible(); // behind the filters

  // An empty form in place of answers that could not be read would be saved over them.
  const reads = '**/rest/v1/profiles?select=level*';
  await page.route(reads, route => route.abort());
  await page.goto('/play-style');
  await expect(page.getByText('Oyun tarzın yüklenemedi.')).toBeVisible();
  await expect(page.getByText('KAYDET')).toBeHidden();
  await Promise.all([page.waitForRequest(/rest\/v1\/profiles/), press(page, 'Tekrar dene')]);
  await page.unroute(reads);
  // Unless the app's own next read was faster
  await page
    .getByRole('button', {name: 'Tekrar dene'})
    .click({timeout: 3000})
    .catch(() => {});
  for (const name of [/^İleri/, 'Tekler']) await expect(page.getByRole('radio', {name})).toBeChecked();
  await expect(page.getByRole('checkbox', {checked: true})).toHaveText(/^Hafta sonu/);
});

async function forgetPlayStyle(page: Page) {
  const {id, headers} = await signedInMember(page);
  const answer = await page.request.patch(`/rest/v1/profiles?id=eq.${id}`, {
    headers,
    data: {level: null, play_format: null, play_times: []},
  });
  expect(answer.ok()).toBe(true);
}
