/*
 * Plays the feed through several signed-in browser pages at once. In the first test one post
 * passes between Melis and Tunç: what one does is looked for on the other's page, so the steps
 * depend on their order, the comment coming before the pin and the edit before the deletion. The
 * second test follows one reader through a refused like, new posts by another member and a refused
 * comment. Failures are made by routes that abort chosen requests, and a route has to stand before
 * the click that sends the request.
 */
import {expect, type FileChooser, type Page} from '@playwright/test';
import {openAs, signedInMember, test} from './signIn';
import {touch} from './touch';

const PHOTO = 'supabase/samples/posts/strings.jpg';
const alert = (page: Page) => page.getByRole('alertdialog');

/** The post with this text, in the feed or on its own screen. */
const card = (page: Page, text: string) => page.getByRole('article').filter({hasText: text});

async function choosePhoto(page: Page, file: Parameters<FileChooser['setFiles']>[0]) {
  // Waiting begins before the click, as the event could otherwise have passed by the time anyone
  // listens for it.
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', {name: 'Galeriden seç'}).click();
  await (await chooser).setFiles(file);
}

test('a post travels: photo and tag, a like, a comment that gets pinned, an edit, and its end', async ({browser}) => {
  const text = 'Yeni raketle ilk akşam';
  const melis = await openAs(browser, 'melis_duman', '/new-post');
  // Name and type say JPEG but the bytes are plain text, so the refusal has to come from the
  // content. The same form must then still take a real photo.
  await choosePhoto(melis, {name: 'not-a-photo.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('hello')});
  await expect(melis.getByText('Fotoğraf seçilemedi.')).toBeVisible();
  await choosePhoto(melis, PHOTO);
  await melis.getByPlaceholder('Maçın nasıl geçti?').fill(text);
  await melis.getByRole('button', {name: 'Kişi etiketle'}).click();
  await melis.getByPlaceholder('İsim veya @kullanıcıadı ara').fill('@tunc');
  await melis.getByRole('button', {name: /Tunç Bayraktar/}).click();
  await melis.getByRole('button', {name: 'Paylaş', exact: true}).click();
  await card(melis, text).getByLabel('Fotoğrafı büyüt').click();
  await expect(melis.getByText('İki parmakla yakınlaştır')).toBeVisible();
  // Across the screen the fingers go from 80 pixels apart (155 and 235) to 240 apart (75 and 315).
  await touch(melis, 200, share => [
    [155 - 80 * share, 420],
    [235 + 80 * share, 440],
  ]);
  const photo = melis.getByRole('img', {name: 'Fotoğraf', exact: true});
  // A bounding box is a single reading that does not wait for the zoom, hence the poll.
  await expect.poll(async () => (await photo.boundingBox())?.width).toBeGreaterThan(500);
  await melis.getByRole('button', {name: 'Kapat'}).click();

  const tunc = await openAs(browser, 'tunc.bayraktar', '/notifications');
  await tunc.getByRole('button', {name: /^Okunmadı: Melis Duman seni bir paylaşımda etiketledi/}).click();
  await tunc.getByRole('button', {name: 'Beğen', exact: true}).first().click();
  await expect(tunc.getByText('Beğendin')).toBeVisible();
  await tunc.getByPlaceholder('Yorum yaz…').fill('Gerginliği kaç?');
  await tunc.getByRole('button', {name: 'Gönder'}).click();
  await expect(tunc.getByText('Yorumlar · 1')).toBeVisible();
  await expect(tunc.getByPlaceholder('Yorum yaz…')).toHaveValue('');
  await expect(tunc.getByPlaceholder('Yorum yaz…')).toBeFocused();

  await card(melis, text).getByLabel('Yorumlar').click();
  await melis.getByLabel('Yorum seçenekleri').click();
  await alert(melis).getByRole('button', {name: 'Yorumu sabitle'}).click();
  await expect(melis.getByText('Sabitlendi')).toBeVisible();
  await melis.getByRole('button', {name: 'Geri', exact: true}).click();
  await expect(card(melis, text)).toContainText('Sabitlenmiş yorum');
  await expect(card(melis, text)).toContainText('Tunç Bayraktar beğendi');

  // A post that did not load cannot be saved over.
  await melis.route('**/rest/v1/feed_posts?*id=eq.*', route => route.abort());
  await card(melis, text).getByLabel('Seçenekler').click();
  await alert(melis).getByRole('button', {name: 'Düzenle'}).click();
  await expect(melis.getByText('Gönderi yüklenemedi.')).toBeVisible();
  await expect(melis.getByRole('button', {name: 'Kaydet'})).toBeDisabled();
  // The pattern must be the very one given to route, or the abort stays and the retry fails too.
  await melis.unroute('**/rest/v1/feed_posts?*id=eq.*');
  await melis.getByRole('button', {name: 'Tekrar dene'}).click();
  const field = melis.getByPlaceholder('Maçın nasıl geçti?');
  await expect(field).toHaveValue(text);
  await expect(melis.getByText('1 kişi', {exact: true})).toBeVisible();
  // The new text still contains the old one, so card(melis, text) goes on finding the post.
  await field.fill(`${text} 🎾`);
  await melis.getByRole('button', {name: 'Kaydet'}).click();
  await expect(card(melis, text)).toContainText('düzenlendi');

  // A deletion that fails brings the post back and says so.
  const remove = async () => {
    await card(melis, text).getByLabel('Seçenekler').click();
    await alert(melis).getByRole('button', {name: 'Gönderiyi sil'}).click();
    await alert(melis).getByRole('button', {name: 'Sil', exact: true}).click();
  };
  // Only DELETE is cut off; fallback lets the feed's other requests for posts through.
  await melis.route('**/rest/v1/feed_posts?*', route =>
    route.request().method() === 'DELETE' ? route.abort() : route.fallback(),
  );
  await remove();
  await expect(alert(melis)).toContainText('Gönderi silinemedi');
  await alert(melis).getByRole('button').click();
  await expect(card(melis, text)).toBeVisible();
  await melis.unroute('**/rest/v1/feed_posts?*');
  await remove();
  await expect(melis.getByText(text)).toHaveCount(0);
  await tunc.reload();
  await expect(tunc.getByText('Bu paylaşım bulunamadı ya da kaldırıldı.')).toBeVisible();
});

test('a like that fails goes again, a comment that fails stays typed, and a reload keeps the reader’s place', async ({
  browser,
}) => {
  const page = await openAs(browser, 'derya.koc', '/');
  const post = card(page, 'Sabreden kazanıyor');
  await post.scrollIntoViewIfNeeded();
  await page.route(/feed_likes/, route => (route.request().method() === 'GET' ? route.fallback() : route.abort()));
  // Fits the heart whether or not she already likes the post, so the test only compares the label
  // with what it was before.
  const heart = post.getByLabel(/^Beğen(iyi geri al)?$/);
  const before = (await heart.getAttribute('aria-label')) as string;
  const refused = page.waitForEvent('requestfailed');
  await heart.click();
  // Without this wait the label check could pass before the like had even been refused.
  await refused;
  await expect(heart).toHaveAttribute('aria-label', before);

  // Others post while she reads further down
  await page.getByText('Yeni kutu açma sesi').scrollIntoViewIfNeeded();
  await page.waitForTimeout(500);
  // A post that is gone gives NaN, and NaN is never less than 2, so the check below fails instead
  // of taking it for no movement.
  const place = async () => (await page.getByText('Yeni kutu açma sesi').boundingBox())?.y ?? Number.NaN;
  const read = await place();
  const cem = await openAs(browser, 'cem_polat', '/faq');
  const {id, headers} = await signedInMember(cem);
  for (const body of ['Günaydın', 'Kort var mı?']) {
    const posted = await cem.request.post('/rest/v1/feed_posts', {headers, data: {author_id: id, body}});
    expect(posted.ok()).toBe(true);
  }
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange'))); // she comes back to the app
  // The new post must be in the list before the place is measured again, or an unchanged list
  // would pass. A count of one also rules out a double.
  await expect(page.getByText('Kort var mı?')).toHaveCount(1);
  expect(Math.abs((await place()) - read)).toBeLessThan(2);

  await post.getByLabel('Yorumlar').click();
  // The pattern ends at the table's name, so requests with a query after it, such as filtered
  // reads, are not aborted.
  await page.route('**/rest/v1/feed_comments', route => route.abort());
  await page.getByPlaceholder('Yorum yaz…').fill('Tebrikler!');
  await page.getByRole('button', {name: 'Gönder'}).click();
  await expect(page.getByText('İnternet bağlantısı yok gibi görünüyor.')).toBeVisible();
  await expect(page.getByPlaceholder('Yorum yaz…')).toHaveValue('Tebrikler!');
});
