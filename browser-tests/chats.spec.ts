import {expect, type Page} from '@playwright/test';
import {openAs, signedInMember, test} from './signIn';

const write = (page: Page) => page.getByPlaceholder('Mesaj yaz…');
const bubble = (page: Page, text: string) => page.getByText(text, {exact: true}).last();

/** From here on the backend does what this procedure or table is asked to do, and its answers get lost. */
const loseAnswers = (page: Page, name: string) =>
  page.route(`**/rest/v1/${name}*`, async route => {
    await route.fetch();
    await route.abort();
  });

test('three friends found a group and talk live; a message whose answer got lost stands there once', async ({
  browser,
}) => {
  const ebru = await openAs(browser, 'ebru_tunc', '/messages');
  const deniz = await openAs(browser, 'denizu4', '/messages');
  const begum = await openAs(browser, 'begums8', '/messages');

  await ebru.getByRole('link', {name: 'Grup kur'}).click();
  await ebru.getByPlaceholder('Grup adı (ör. Pazar sabahı çiftler)').fill('Cuma akşamı');
  await ebru.getByRole('checkbox', {name: 'Deniz Uysal'}).click();
  await ebru.getByRole('checkbox', {name: 'Begüm Sezer'}).click();
  await ebru.getByRole('button', {name: 'Grubu kur · 3 kişi'}).click();
  await expect(ebru.getByText('Grup hazır')).toBeVisible();

  const toGroup = (page: Page) => page.getByPlaceholder('Gruba yaz…');
  await toGroup(ebru).fill('Cuma 20:00? Kort: kalamis.com.tr');
  await ebru.getByRole('button', {name: 'Gönder'}).click();
  await expect(toGroup(ebru)).toHaveValue('');
  const row = /^Cuma akşamı grubu, 1 okunmamış$/;
  await begum.getByRole('button', {name: row}).click();
  await deniz.getByRole('button', {name: row}).click();
  await expect(begum.getByRole('link', {name: 'kalamis.com.tr'})).toBeVisible();

  await loseAnswers(begum, 'rpc/send_group_message');
  await toGroup(begum).fill('Ben varım');
  await begum.getByRole('button', {name: 'Gönder'}).click();
  await expect(begum.getByText('İnternet bağlantısı yok gibi görünüyor.')).toBeVisible();
  await begum.getByRole('button', {name: 'Tamam'}).click();
  await expect(toGroup(begum)).toHaveValue('Ben varım');
  await begum.unrouteAll();
  await begum.getByRole('button', {name: 'Gönder'}).click();
  await expect(toGroup(begum)).toHaveValue('');
  await toGroup(deniz).fill('Ben de');
  await deniz.getByRole('button', {name: 'Gönder'}).click();
  for (const page of [ebru, deniz, begum]) {
    await expect(page.getByText('Ben de', {exact: true})).toBeVisible();
    await expect(page.getByText('Ben varım', {exact: true})).toHaveCount(1);
  }

  await ebru.getByRole('button', {name: 'Grup menüsü'}).click();
  await ebru.getByRole('button', {name: 'Üyeyi çıkar'}).first().click();
  await ebru.getByRole('button', {name: 'Çıkar', exact: true}).click();
  await expect(ebru.getByText('2 üye', {exact: true})).toBeVisible();
  await toGroup(deniz).fill('Saat kaçta?');
  await deniz.getByRole('button', {name: 'Gönder'}).click();
  await expect(deniz.getByText('Bu grubun üyesi değilsin ya da grup silindi.').last()).toBeVisible();

  await begum.getByRole('button', {name: 'Grup menüsü'}).click();
  await expect(begum.getByText('Ebru Tunç  · kurucu')).toBeVisible();
  await ebru.getByRole('button', {name: 'Gruptan ayrıl'}).click();
  await ebru.getByRole('button', {name: 'Ayrıl', exact: true}).click();
  await expect(begum.getByText('Sen  · kurucu')).toBeVisible();
  await expect(begum.getByRole('button', {name: 'Adını değiştir'})).toBeVisible();
});

test('a direct chat shows who types, what was read and what was changed', async ({browser}) => {
  const gizem = await openAs(browser, 'gizem.ucar', '/messages');
  const {id} = await gizem.evaluate(() => JSON.parse(localStorage.getItem('pelto-session') ?? '{}').user);
  const ceren = await openAs(browser, 'ceren.ozkan', `/messages/${id}`);

  await ceren.getByRole('button', {name: 'Bu hafta müsait misin?'}).click();
  await loseAnswers(ceren, 'messages');
  await write(ceren).press('Enter');
  await expect(ceren.getByText('Mesaj gönderilemedi. İnternet bağlantını kontrol et.')).toBeVisible();
  await ceren.unrouteAll();
  await write(ceren).press('Enter');
  await expect(bubble(ceren, 'Bu hafta müsait misin?')).toBeVisible();

  await gizem.getByRole('button', {name: 'Ceren Özkan ile sohbet, 1 okunmamış mesaj'}).click();
  await expect(ceren.getByText(/görüldü ✓✓$/)).toHaveCount(1);
  await write(gizem).pressSequentially('Cum');
  await expect(ceren.getByText('Gizem yazıyor…')).toBeVisible();
  await write(gizem).pressSequentially('a olur');
  await gizem.getByRole('button', {name: 'Gönder'}).click();
  await gizem.getByRole('button', {name: 'Gönder'}).click({force: true}); // once too often
  await expect(write(gizem)).toBeFocused(); // for the next line
  await expect(bubble(ceren, 'Cuma olur')).toBeVisible();
  await expect(ceren.getByText('Gizem yazıyor…')).toBeHidden();

  await write(gizem).fill('Bir de'); // waits while the message is changed
  await bubble(gizem, 'Cuma olur').click({delay: 500});
  await gizem.getByRole('button', {name: 'Düzenle'}).click();
  await write(gizem).fill('Cumartesi olur');
  await gizem.getByRole('button', {name: 'Kaydet'}).click();
  await expect(bubble(ceren, 'Cumartesi olur')).toBeVisible();
  await expect(write(gizem)).toHaveValue('Bir de');

  // The same chat opens above itself and closes again: the one below goes on hearing.
  await gizem.getByRole('button', {name: 'Ceren Özkan profilini aç'}).click();
  await gizem.getByRole('button', {name: 'Ceren Özkan adlı oyuncuya mesaj gönder'}).click();
  await expect(gizem.getByRole('button', {name: 'Ceren Özkan profilini aç'})).toBeVisible();
  await gizem.getByRole('button', {name: 'Geri', exact: true}).click();
  await gizem.getByRole('button', {name: 'Geri', exact: true}).click();
  await expect(write(gizem)).toHaveValue('Bir de');
  await write(ceren).pressSequentially('Kort');
  await expect(gizem.getByText('Ceren yazıyor…')).toBeVisible();
  await ceren.getByRole('button', {name: 'Gönder'}).click();
  await expect(bubble(gizem, 'Kort')).toBeVisible();
});

test('the players of a match share its link and a line, and nobody else reads them', async ({browser}) => {
  const mert = await openAs(browser, 'mert_demir', '/messages');
  await mert.getByRole('button', {name: /^Maç sohbeti, Beşiktaş/}).click();
  await expect(mert.getByText('İlk mesajı sen yaz: kort, saat, top kimde?')).toBeVisible();
  const path = new URL(mert.url()).pathname;
  const furkan = await openAs(browser, 'furkanc2', path);
  await mert.getByRole('button', {name: 'Kortu ayırttım'}).click();
  await expect(furkan.getByText('Mert Demir')).toBeVisible();
  await expect(mert.getByText('Sen:', {exact: true})).toHaveCount(1); // for those who hear who writes

  // The keyboard leaves room for what is written, and takes neither the draft nor the focus
  const field = mert.getByPlaceholder('Maç hakkında yaz…');
  await field.fill('Geliyorum');
  await mert.setViewportSize({width: 390, height: 500});
  await expect(mert.getByText(/kapanıp silinecek/)).toBeHidden();
  await expect(mert.getByRole('button', {name: /^Bağlantı ekle/})).toBeHidden();
  await mert.setViewportSize({width: 390, height: 844});
  await expect(mert.getByText(/kapanıp silinecek/)).toBeVisible();
  await expect(field).toBeFocused();
  await expect(field).toHaveValue('Geliyorum');

  await furkan.getByRole('button', {name: /^Bağlantı ekle/}).click();
  await furkan.getByPlaceholder('https://...').fill('javascript:alert(1)');
  await furkan.getByRole('button', {name: 'Kaydet'}).click();
  await furkan.getByRole('button', {name: 'Tamam'}).click();
  await furkan.getByPlaceholder('https://...').fill('https://kort.example/3');
  await furkan.getByRole('button', {name: 'Kaydet'}).click();
  await expect(mert.getByRole('link', {name: 'Sabit bağlantı: Bağlantı'})).toBeVisible();

  const stranger = await openAs(browser, 'cem_polat', path);
  await expect(stranger.getByText('Bu maçta hiç mesaj yazılmadı.')).toBeVisible();
  await expect(stranger.getByRole('link', {name: /^Sabit bağlantı/})).toBeHidden();
});

test('a member who stands below those of the directory has a page and a chat', async ({browser}) => {
  const cem = await openAs(browser, 'cem_polat', '/faq');
  await cem.route(/\/rest\/v1\/profiles\?.*limit=1000/, route =>
    route.continue({url: route.request().url().replace('limit=1000', 'limit=2')}),
  );
  const id = '10000000-0000-4000-8000-000000000050';
  await cem.goto(`/player/${id}`);
  await expect(cem.getByRole('heading', {name: 'Orhan Tekin'})).toBeVisible();
  await cem.goto(`/messages/${id}`);
  await expect(cem.getByText(/^#\d+ · /)).toBeVisible();
  await write(cem).fill('Merhaba');
  await cem.getByRole('button', {name: 'Gönder'}).click();
  await expect(bubble(cem, 'Merhaba')).toBeVisible();
});

test('a new member is greeted once, however often somebody taps, and what was written since stays the newest', async ({
  browser,
}) => {
  const cansu = await openAs(browser, 'cansue9', '/');
  const chat = cansu.getByRole('button', {name: /^Özge Taş ile sohbet/});
  const greet = async () => {
    await cansu.getByRole('button', {name: 'Yeni oyunculara hoş geldin de'}).click();
    await cansu.getByRole('button', {name: 'Özge Taş adlı oyuncuya hoş geldin mesajı gönder'}).click();
    await expect(cansu.getByText('Gönderildi')).toBeVisible();
    await cansu.keyboard.press('Escape');
    await cansu.getByRole('button', {name: 'Mesajlar', exact: true}).click();
  };
  await greet();
  await chat.click();
  await write(cansu).fill('Hafta sonu oynayalım mı?');
  await cansu.getByRole('button', {name: 'Gönder'}).click();
  await expect(bubble(cansu, 'Hafta sonu oynayalım mı?')).toBeVisible();

  await cansu.goto('/');
  await greet();
  await expect(chat).toContainText('Hafta sonu oynayalım mı?');
  await chat.click();
  await expect(cansu.getByText('Kortta görüşmek üzere.')).toHaveCount(1);
});

test('whoever comes back to the inbox or the chat with the operators finds their answers, and those read as read', async ({
  browser,
}) => {
  const volkan = await openAs(browser, 'volkan_eren', '/messages');
  const operator = await openAs(browser, 'operator', '/faq');
  const {id: p_user} = await signedInMember(volkan);
  const {headers} = await signedInMember(operator);
  const answer = async (body: string) => {
    const sent = await operator.request.post('/rest/v1/rpc/admin_send_support', {headers, data: {p_user, body}});
    expect(sent.ok()).toBe(true);
    await volkan.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  };
  await expect(volkan.getByText('Henüz mesajın yok')).toBeVisible();
  await volkan.route('**/rest/v1/messages?*', () => {}); // what is there doesn't wait for it
  await answer('Merhaba');
  const row = volkan.getByRole('button', {name: /^PELTO SUPPORT, /});
  await row.click();
  await answer('Nasıl yardımcı olalım?');
  await expect(bubble(volkan, 'Nasıl yardımcı olalım?')).toBeVisible();
  await volkan.getByRole('button', {name: 'Geri'}).click();
  await expect(row).toHaveAccessibleName('PELTO SUPPORT, 0 okunmamış');
});
