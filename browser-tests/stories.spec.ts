import {expect} from '@playwright/test';
import {openAs, signIn, test} from './signIn';
import {touch} from './touch';

test('a story is watched, liked and answered, and its author sees by whom', async ({browser}) => {
  const author = await openAs(browser, 'melis_duman', '/story/new');
  const choice = author.getByRole('button', {name: 'Galeriden seç'});
  if (!(await choice.isVisible())) await author.getByRole('button', {name: /galeri/i}).click(); // from the camera
  const chooser = author.waitForEvent('filechooser');
  await choice.click();
  await (await chooser).setFiles('supabase/samples/posts/strings.jpg');
  await author.getByRole('button', {name: 'Yazı ekle'}).click();
  await author.getByLabel('Hikâyenin yazısı').fill('Yeni teller');
  await author.keyboard.press('Enter');
  await author.getByRole('button', {name: 'Hikâyende paylaş'}).click();
  await author.getByRole('button', {name: 'Hikâyeni gör'}).click();
  await expect(author.getByText('Yeni teller')).toBeVisible();

  const viewer = await openAs(browser, 'tunc.bayraktar', '/');
  await viewer.getByRole('button', {name: 'Melis Duman hikâyesi'}).click();
  await viewer.getByRole('button', {name: 'Hikâyeyi beğen'}).click();
  const reply = viewer.getByLabel('Melis adlı oyuncuya yanıt ver');
  await reply.fill('Kaç kilo gerdin?');
  await viewer.route('**/rest/v1/messages*', route => route.abort());
  await viewer.getByRole('button', {name: 'Yanıtı gönder'}).click();
  await expect(viewer.getByRole('alertdialog', {name: 'Gönderilemedi'})).toBeVisible();
  await viewer.waitForTimeout(5000); // as long as a story plays
  await viewer.getByRole('button', {name: 'Tamam'}).click();
  await expect(reply).toBeFocused();
  await expect(reply).toHaveValue('Kaç kilo gerdin?');
  await viewer.unrouteAll();
  await viewer.getByRole('button', {name: 'Yanıtı gönder'}).click();
  await expect(viewer.getByText("Melis yanıtını Mesajlar'da görecek.")).toBeVisible();
  await viewer.getByRole('button', {name: 'Tamam'}).click();
  await viewer.getByRole('button', {name: /^Melis Duman \d/}).click();

  await expect(viewer.getByRole('heading', {name: 'Melis Duman'})).toBeVisible();
  await author.goto('/'); // the story has run on meanwhile
  await author.getByRole('button', {name: 'Hikâyeni gör'}).click();
  await author.getByRole('button', {name: 'Görüntüleyenler'}).click();
  await expect(author.getByRole('button', {name: /^Tunç Bayraktar .* önce/})).toBeVisible();

  await author.reload(); // as if a link had opened it
  await expect(author.getByRole('button', {name: 'Görüntüleyenler'})).toBeVisible();

  await viewer.waitForTimeout(5000); // as long as a story plays: it stands still while another page lies over it
  await viewer.getByRole('button', {name: 'Geri', exact: true}).click();
  await expect(viewer.getByText('Yeni teller')).toBeVisible();
  await touch(viewer, 200, share => [[195 + 30 * Math.sqrt(share), 300 + 140 * share ** 2]]); // a thumb, in its arc
  await expect(viewer).toHaveURL(/\/$/);
});

test('the stories of followed members come first, however late the app hears whom they are', async ({page}) => {
  await page.route('**/rest/v1/follows?select=following_id*', async route => {
    await new Promise(resolve => setTimeout(resolve, 1500));
    await route.continue();
  });
  await signIn(page);
  const names = page.getByRole('button', {name: /hikâyesi$/});
  await expect(names.first()).toBeVisible();
  const shown = await names.evaluateAll(stories => stories.map(story => story.getAttribute('aria-label')));
  // Onur, whom she doesn't follow, has the later one
  expect(shown.indexOf('Merve Çetin hikâyesi')).toBeLessThan(shown.indexOf('Onur Çelik hikâyesi'));
});

test('a phone with one camera takes photos after it was turned too', async ({page}) => {
  await page.context().grantPermissions(['camera']);
  await signIn(page, undefined, '/story/new');
  await page.getByRole('button', {name: 'Kamerayı çevir'}).click();
  const shutter = page.getByRole('button', {name: 'Fotoğraf çek'});
  await expect(async () => {
    if (await shutter.isVisible()) await shutter.click(); // the camera may not be ready yet
    await expect(page.getByRole('button', {name: 'Hikâyende paylaş'})).toBeVisible({timeout: 2000});
  }).toPass();
});
