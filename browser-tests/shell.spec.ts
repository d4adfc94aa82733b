import {expect, type Page} from '@playwright/test';
import {openAs, signIn, test} from './signIn';

const dock = (page: Page) => page.getByRole('toolbar', {name: 'PELTO ana gezinme'});

test('a visitor meets the sign-in page, except on the pages that are open to all', async ({page}) => {
  await page.goto('/messages');
  await expect(page).toHaveURL(/\/auth$/);
  await page.goto('/legal/privacy');
  await expect(page.getByText('Gizlilik Politikası').first()).toBeVisible();
  await expect(page).toHaveURL(/\/legal\/privacy$/);
});

test('the dock leads to the four tabs, by a tap or by dragging its pill', async ({page}) => {
  await signIn(page);
  await dock(page).getByRole('button', {name: 'Sıralama'}).click();
  await expect(page).toHaveURL(/\/explore$/);

  const from = await dock(page).getByRole('button', {name: 'Sıralama'}).boundingBox();
  const to = await dock(page).getByRole('button', {name: 'Profil'}).boundingBox();
  if (!from || !to) throw new Error('The dock is not there');
  await page.mouse.move(from.x + from.width / 2, from.y + 30);
  await page.mouse.down();
  for (const share of [0.1, 0.4, 0.7, 1])
    await page.mouse.move(from.x + (to.x - from.x) * share + from.width / 2, from.y + 30);
  await page.mouse.up();
  await expect(page).toHaveURL(/\/profile$/);
  await expect(dock(page).getByRole('button', {name: 'Profil'})).toHaveAttribute('aria-pressed', 'true');
});

test('on a laptop the app stands in the middle of the window, with what lies over it', async ({browser}) => {
  const page = await openAs(browser, 'elif', '/', {hasTouch: false, viewport: {width: 1440, height: 900}});
  await dock(page).getByRole('button', {name: 'Maç yap'}).click();
  for (const part of [page.locator('#root'), page.getByRole('dialog', {name: 'Maç yap'})])
    await expect.poll(() => part.boundingBox()).toMatchObject({x: 480, width: 480});
});

test('the browser goes back to the tab before; a sign-out leaves nothing to go back to', async ({page, context}) => {
  await signIn(page);
  await dock(page).getByRole('button', {name: 'Sıralama'}).click();
  await expect(page).toHaveURL(/\/explore$/);
  await page.goBack();
  await page.getByRole('button', {name: /^Arkadaşlarım/}).click();
  const search = page.getByPlaceholder('Oyuncu ara');
  await search.fill('Derya');

  const elsewhere = await context.newPage();
  await elsewhere.goto('/profile');
  await elsewhere.getByRole('button', {name: 'Çıkış yap'}).click();
  await elsewhere.getByRole('alertdialog').getByRole('button', {name: 'Çıkış yap'}).click();
  await expect(page).toHaveURL(/\/auth$/);
  await expect(search).toHaveCount(0);
  await expect(dock(page)).toHaveCount(0);

  // The next member begins with the first tab, and with data of their own.
  await elsewhere.getByRole('button', {name: 'Giriş yap'}).click();
  await elsewhere.getByLabel('E-posta').fill('derya.koc@pelto.example');
  await elsewhere.getByLabel('Şifre', {exact: true}).fill('246810');
  await elsewhere.getByLabel('Şifre', {exact: true}).press('Enter');
  await page.getByRole('button', {name: /Harika/}).click(); // what the new version brought
  await dock(page).getByRole('button', {name: 'Profil'}).click();
  await expect(page.getByRole('heading', {name: 'Derya Koç'})).toBeVisible();
  await expect(page.getByRole('heading', {name: 'Elif Yıldız'})).toHaveCount(0);
});

test('a page that leads to a tab closes, and the browser goes back to the tab before', async ({page}) => {
  await signIn(page);
  await page.getByRole('button', {name: 'Maç yap'}).click();
  await page.getByRole('button', {name: 'PELTO Ligi', exact: true}).click();
  await page.getByRole('link', {name: 'Sıralamaya git'}).click();
  await expect(page).toHaveURL(/\/explore$/);
  await expect(dock(page)).toHaveCount(1);
  await page.goBack();
  await expect(page).toHaveURL(/\/$/);
  await expect(dock(page)).toBeVisible();
});

test('the ball opens the match modes, and a tile its mode', async ({page}) => {
  await signIn(page);
  await page.getByRole('button', {name: 'Maç yap'}).click();
  const league = page.getByRole('button', {name: 'PELTO Ligi', exact: true});
  await expect(league).toBeVisible();
  await page.getByRole('button', {name: 'Geri', exact: true}).click();
  await expect(league).toBeHidden();
  await page.getByRole('button', {name: 'Maç yap'}).click();
  await page.getByRole('button', {name: 'Turnuva', exact: true}).click();
  await expect(page).toHaveURL(/\/pelto-tournament$/);

  await page.waitForTimeout(300);
  await page.goBack(); // to the tile, then out of the modes
  await expect(league).toBeVisible();
  await expect(page).toHaveURL(/\/$/);
  await page.waitForTimeout(1000);
  await page.goBack();
  await expect(league).toBeHidden();
  await expect(page).toHaveURL(/\/$/);
});

test('the match modes are a dialog: the keyboard stays inside, and returns to the ball', async ({page}) => {
  await signIn(page);
  const ball = page.getByRole('button', {name: 'Maç yap'});
  await ball.press('Enter');
  const modes = page.getByRole('dialog', {name: 'Maç yap'});
  await expect(modes).toBeFocused();
  await expect(dock(page)).toBeHidden(); // for a screen reader
  await expect(modes.getByRole('button', {name: 'Geri'})).toBeVisible();
  for (const name of ['PELTO, akışa dön', 'Geri', 'PELTO Ligi']) {
    await page.keyboard.press('Tab');
    await expect(modes.getByRole('button', {name, exact: true})).toBeFocused();
  }
  await page.keyboard.press('Escape');
  await expect(modes).toBeHidden();
  await expect(ball).toBeFocused();
});

test('the ball can be pressed where it stands above the dock', async ({page}) => {
  await signIn(page);
  const ball = page.getByRole('button', {name: 'Maç yap'});
  await ball.click({trial: true}); // nothing lies over it any more
  const slot = await ball.boundingBox();
  if (!slot) throw new Error('The ball is not there');
  await page.mouse.click(slot.x + slot.width / 2, slot.y - 15);
  await expect(page.getByRole('dialog', {name: 'Maç yap'})).toBeVisible();
});

test('a member without a network is told so at once', async ({page}) => {
  await page.route(/\/(rest|auth)\/v1\/(?!token)/, route => route.abort());
  await signIn(page, undefined, '/friends');
  await expect(page.getByRole('button', {name: 'Tekrar dene'})).toBeVisible({timeout: 5000});
});

test('what a start without answers lacks comes by itself, and the board says that it is missing', async ({page}) => {
  const lists = /my_listings|open_listings|match_results\?.*or=|profiles\?.*limit=1000/;
  for (const [way, missing] of [
    [/^Mesajlar/, page.getByRole('button', {name: /^PELTO oyuncusu ile sohbet/}).first()],
    ['Maçlar', page.getByText('Maçlar güncellenemedi.')],
  ] as const) {
    await page.route(lists, route => route.abort());
    await signIn(page);
    await page.getByRole('button', {name: way, exact: true}).click();
    await expect(missing).toBeVisible();
    await page.waitForTimeout(2000); // the tries of the start fail, too
    await page.unroute(lists);
    await expect(missing).toBeHidden({timeout: 20_000});
  }
});

test('screens arrive after the start: they open without a network, and one that is missing with the next try', async ({
  page,
}) => {
  const missing = /\/js\/web\/profile-\w+\.js/;
  await page.route(missing, route => route.abort());
  const friends = page.waitForResponse(/\/js\/web\/friends-/);
  await signIn(page);
  await friends;
  await page.context().setOffline(true);
  await page.getByRole('button', {name: /^Arkadaşlarım/}).click();
  await expect(page.getByPlaceholder('Oyuncu ara')).toBeVisible();

  await page.context().setOffline(false);
  await page.goBack();
  await dock(page).getByRole('button', {name: 'Profil'}).click();
  await expect(page.getByText('Sayfa yüklenemedi.')).toBeVisible();
  await page.unroute(missing);
  await page.getByRole('button', {name: 'Tekrar dene'}).click();
  await expect(page.getByText('Sayfa yüklenemedi.')).toBeHidden();
  await expect(page.getByRole('button', {name: 'Çıkış yap'})).toBeVisible();
});

test('links lead somewhere: a shared listing to the matches, an unknown one back home', async ({page}) => {
  await signIn(page);
  for (const path of ['/ilan/a%2Fb', '/ilan/?id=a%2Fb']) {
    await page.goto(path);
    await expect(page).toHaveURL(/\/matches$/);
    await page.goBack(); // the link itself is no place to come back to
    await expect(page).toHaveURL(/\/$/);
  }
  for (const path of ['/nowhere/at/all', '/nowhere%E0%A4%A']) {
    await page.goto(path);
    await page.getByRole('button', {name: 'Ana sayfaya git'}).click();
    await expect(dock(page)).toBeVisible();
  }
});

test('the page before a link, reached by the way back, is not shown again by the next step', async ({page}) => {
  await signIn(page, undefined, '/profile');
  await page.goto('/');
  await page.goto('/notifications');
  await page.getByRole('button', {name: 'Geri', exact: true}).click();
  await expect(page).toHaveURL(/\/$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/profile$/);
});

test('the menu on the first tab leads to the form for problems, and signs nobody out by accident', async ({page}) => {
  await signIn(page);
  const menu = page.getByRole('button', {name: 'Menüyü aç'});
  await menu.click();
  await page.getByRole('button', {name: 'Sorun bildir'}).click();
  await page.getByRole('radio', {name: 'Öneri'}).click();
  await page.getByLabel('Mesajın').fill('Koyu harita güzel olur.');
  await page.getByRole('button', {name: 'Gönder'}).click();
  await expect(page.getByText('Mesajın bize ulaştı')).toBeVisible();
  await page.getByRole('button', {name: 'Tamam'}).click();

  await menu.click();
  await page.getByRole('button', {name: 'Çıkış yap'}).click();
  await page.getByRole('alertdialog').getByRole('button', {name: 'Vazgeç'}).click();
  await expect(page.getByRole('button', {name: /^Arkadaşlarım/})).toBeVisible();
  await expect(page).toHaveURL(/\/$/);
});

test('the browser steps back within the page first: out of a menu, and to the page of a form before', async ({
  page,
}) => {
  await signIn(page, undefined, '/profile');
  await page.getByRole('button', {name: 'Menüyü aç'}).click();
  const leave = page.getByRole('button', {name: 'Hesabımı sil'});
  await expect(leave).toBeVisible();
  await page.waitForTimeout(300); // nobody goes back sooner
  await page.goBack();
  await expect(leave).toBeHidden();
  await expect(page).toHaveURL(/\/profile$/);

  await page.goto('/level-test');
  const first = page.getByText(/^1\/\d+$/);
  await page.getByRole('radio').first().click();
  await expect(first).toBeHidden();
  await page.waitForTimeout(300);
  await page.goBack();
  await expect(first).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/\/profile$/);

  // A sheet that led to another page is closed for good: neither way stops there
  await page.goto('/');
  await page.getByRole('button', {name: 'Gönderi ya da hikâye paylaş'}).click();
  await page.getByRole('button', {name: 'Gönderi', exact: true}).click();
  await expect(page).toHaveURL(/\/new-post$/);
  // By then the app has looked whether the closed sheet left a step here; nobody goes back and forth sooner
  await page.evaluate(() => new Promise(done => setTimeout(done, 300)));
  await page.goBack();
  await expect(page).toHaveURL(/\/$/);
  await page.goForward();
  await expect(page).toHaveURL(/\/new-post$/);
});
