import {expect} from '@playwright/test';
import {openAs, test} from './signIn';

test('two members become friends, and each hears of it at once', async ({browser}) => {
  const hande = await openAs(browser, 'handes4', '/friends');
  const berk = await openAs(browser, 'berk.ozer', '/notifications');
  await expect(berk.getByRole('button', {name: 'Hepsi okundu'})).toBeVisible();

  await hande.getByPlaceholder('Oyuncu ara ve arkadaş ekle').fill('@berk');
  await hande.getByRole('button', {name: 'Ekle'}).click();
  await expect(hande.getByText('İstek gönderildi')).toBeVisible();

  await berk.getByRole('button', {name: /^Okunmadı: Hande Soylu arkadaşın olmak istiyor/}).click();
  await expect(berk).toHaveURL(/\/friends$/);
  await berk.getByRole('button', {name: 'Reddet'}).click();
  await hande.getByRole('button', {name: 'Ekle'}).click(); // free to ask again
  await berk.getByRole('button', {name: 'Kabul et'}).click();
  await expect(berk.getByRole('button', {name: 'Hande Soylu ● Çevrimiçi'})).toBeVisible();
  await expect(hande.getByText('Arkadaşın', {exact: true})).toBeVisible();
  await expect(hande.getByRole('button', {name: 'Berk Özer ● Çevrimiçi'})).toBeVisible();
});

test('a follow shows on both sides, and the list stays in place while it reloads', async ({browser}) => {
  const page = await openAs(browser, 'ege.soysal', '/follows/me?kind=followers');
  const row = page.getByRole('button', {name: 'TAKİP ET'}).first();
  const before = await page.getByRole('button', {name: 'TAKİPTE'}).count();
  await row.click();
  await expect(page.getByRole('button', {name: 'TAKİPTE'})).toHaveCount(before + 1);
  await page.getByRole('tab', {name: /TAKİP$/}).click();
  await expect(page.getByRole('button', {name: 'TAKİPTE'}).first()).toBeVisible();
});

test('a muted kind stays muted, and an invite code connects two members', async ({browser}) => {
  const inviter = await openAs(browser, 'koray_altin', '/invite');
  const code = (await inviter.getByText(/^[A-Z0-9]{6}$/).textContent()) as string;

  const page = await openAs(browser, 'volkan_eren', '/notification-settings');
  await page.getByRole('switch', {name: 'Mesajlar'}).click();
  await page.reload();
  await expect(page.getByRole('switch', {name: 'Mesajlar'})).not.toBeChecked();
  await expect(page.getByRole('switch', {name: 'Meydan okuma'})).toBeChecked();

  await page.goto('/invite');
  await page.getByLabel('Davet kodu').fill(`${code.slice(0, 3).toLowerCase()}-${code.slice(3)}9`);
  await page.getByRole('button', {name: 'Gir'}).click();
  await expect(page.getByText('Koray Altın adlı oyuncunun davetiyle bağlandın.')).toBeVisible();
  await page.getByRole('button', {name: 'Tamam'}).click();
  await expect(page.getByText('Bir davetle katıldın.')).toBeVisible();
});

test('a swipe to the left deletes a notification, a short one does nothing, a tap opens its screen', async ({
  browser,
}) => {
  const page = await openAs(browser, 'kaan.dogan', '/notifications');
  const rows = page.getByRole('button', {name: /seni takip etmeye başladı/});
  const first = (await rows.first().getAttribute('aria-label')) as string;
  const row = page.getByRole('button', {name: first, exact: true});
  const drag = async (distance: number) => {
    await row.scrollIntoViewIfNeeded();
    const place = await row.boundingBox();
    if (!place) throw new Error('The row is not there');
    await page.mouse.move(300, place.y + 20);
    await page.mouse.down();
    await page.mouse.move(300 - distance, place.y + 20, {steps: 20});
    await page.mouse.move(300 - distance, place.y + 120, {steps: 5}); // the finger sinks at the end
    await page.waitForTimeout(200); // no flick
    await page.mouse.up();
  };
  await drag(90);
  await expect(row).toBeVisible();
  await expect(page).toHaveURL(/\/notifications$/);
  await drag(118);
  await expect(row).toBeHidden();
  await page.reload();
  await expect(rows.first()).toBeVisible();
  await expect(row).toBeHidden();
  await rows.first().click();
  await expect(page).toHaveURL(/\/player\//);
});
