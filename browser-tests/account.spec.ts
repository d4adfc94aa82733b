import {expect, type Page} from '@playwright/test';
import {signIn as openAsMember, signedInMember, test} from './signIn';
import {touch} from './touch';

/** The mails that the local backend has kept for an address, the newest first. */
async function mails(page: Page, to: string): Promise<{link: string}[]> {
  return (await page.request.get(`/mailbox/messages.json?to=${to}`)).json();
}

async function openSignIn(page: Page) {
  await page.goto('/auth');
  await page.getByRole('button', {name: 'Giriş yap'}).click();
}

async function signIn(page: Page, email: string, password: string) {
  await page.getByLabel('E-posta').fill(email);
  await page.getByLabel('Şifre', {exact: true}).fill(password);
  await page.getByLabel('Şifre', {exact: true}).press('Enter');
}

/** Slides the ball to the right and gives a name. */
async function beginSignUp(page: Page, name: string) {
  await page.goto('/auth');
  const word = await page.getByRole('button', {name: 'Kayıt ol'}).boundingBox();
  if (!word) throw new Error('The slide control is not there');
  const height = word.y + word.height / 2;
  await page.mouse.move(word.x, height);
  await page.mouse.down();
  await page.mouse.move(word.x + word.width, height, {steps: 8});
  await page.mouse.up();

  await page.getByLabel('Ad Soyad').fill(name);
  await page.getByLabel('Ad Soyad').press('Enter');
}

/** Answers everything up to the account's own page. */
async function answerQuestions(page: Page, name: string) {
  await beginSignUp(page, name);
  await page.getByRole('button', {name: '27 yaş'}).click();
  await expect(page.getByRole('button', {name: '27 yaş'})).toHaveAttribute('aria-pressed', 'true');
  await page.getByRole('button', {name: 'Devam, adım 2 / 4'}).click();
  await page.getByRole('radio', {name: 'İzmir'}).click();
  await page.getByLabel('Semt ara').fill('KARŞI');
  await page.getByRole('button', {name: 'Karşıyaka'}).click();
}

async function openAccount(page: Page, {username, email}: {username?: string; email: string}) {
  if (username) await page.getByLabel('Kullanıcı adı').fill(username);
  await page.getByLabel('E-posta').fill(email);
  await page.getByLabel('E-posta').press('Enter');
  await page.keyboard.type('48 29x13'); // the focus has moved on, and the field keeps digits only
  await page.getByRole('button', {name: 'Hesabımı oluştur'}).click();
}

test('who goes on while the wheel of ages still rolls is as old as it showed', async ({page}) => {
  await beginSignUp(page, 'Nazlı Tez');
  const first = await page.getByRole('button', {name: '25 yaş', pressed: true}).boundingBox();
  if (!first) throw new Error('The wheel is not there');
  await touch(page, 150, share => [[first.x - 100 * share, first.y + 30]]);
  await page.getByRole('button', {name: 'Devam, adım 2 / 4'}).click();
  await page.getByRole('button', {name: 'Geri'}).click();
  const shown = page.getByRole('button', {name: / yaş$/, pressed: true});
  await expect(shown).toHaveAccessibleName(/^(2[6-9]|[3-9]\d) yaş$/);
});

test('a visitor signs up, confirms the address and comes in', async ({page}) => {
  const email = 'seker.agac@ornek.com';
  await answerQuestions(page, 'Şeker Ağaç');
  await expect(page.getByLabel('Kullanıcı adı')).toHaveValue('seker.agac');
  await openAccount(page, {email});
  await expect(page.getByText('Aramıza hoş geldin, Şeker!')).toBeVisible();

  await page.getByRole('button', {name: 'Giriş yap'}).click();
  await expect(page.getByLabel('E-posta')).toHaveValue(email);
  await signIn(page, email, '482913');
  await expect(page.getByRole('alert')).toHaveText('E-postanı henüz doğrulamadın. Gelen kutundaki bağlantıya tıkla.');
  await page.getByRole('button', {name: 'Doğrulama mailini tekrar gönder'}).click();
  await expect(page.getByRole('status').filter({hasText: `${email} adresine gönderildi`})).toBeVisible();

  const [newest] = await mails(page, email);
  await page.request.get(newest?.link ?? '');
  await signIn(page, email, '482913');
  await page.getByRole('button', {name: 'Geç', exact: true}).click();
  await page.getByRole('button', {name: 'Sonra'}).click(); // how they play
  const dock = page.getByRole('toolbar', {name: 'PELTO ana gezinme'});
  for (const tab of ['Ana sayfa', 'Sıralama', 'Maçlar', 'Profil'])
    await expect(dock.getByRole('button', {name: tab})).toBeVisible();
});

test('a taken username and a known address each get their sentence, and the answers stay', async ({page}) => {
  await answerQuestions(page, 'Elif Kaya');
  await openAccount(page, {username: 'Elif', email: 'yeni@ornek.com'});
  await expect(page.getByRole('alert')).toHaveText('@elif alınmış. Başka bir kullanıcı adı dene.');
  await openAccount(page, {username: 'elif.yeni', email: 'elif@pelto.example'});
  await expect(page.getByRole('alert')).toHaveText('Bu e-posta ile zaten bir hesap var. Giriş yapmayı dene.');
  await expect(page.getByLabel('Kullanıcı adı')).toHaveValue('elif.yeni');
  await expect(page.getByLabel('Şifre', {exact: true})).toHaveValue('482913');
});

test('a wrong password and a lost connection each get their sentence, and what was typed stays', async ({page}) => {
  await openSignIn(page);
  await signIn(page, 'elif@pelto.example', '999111');
  await expect(page.getByRole('alert')).toHaveText('E-posta veya şifre hatalı.');
  await page.context().setOffline(true);
  await signIn(page, 'elif@pelto.example', '246810');
  await expect(page.getByRole('alert')).toHaveText('İnternet bağlantısı yok gibi görünüyor.');
  await expect(page.getByLabel('E-posta')).toHaveValue('elif@pelto.example');
  await page.context().setOffline(false);
  await page.getByRole('button', {name: 'Giriş yap'}).click();
  await expect(page).toHaveURL(/\/$/);
});

test('whoever forgot the password chooses a new one through the mail', async ({page}) => {
  const email = 'levent.oral@pelto.example'; // as whom no other test signs in
  await openSignIn(page);
  await page.getByRole('button', {name: 'Şifremi unuttum'}).click();
  await page.getByLabel('E-posta').fill(email);
  await page.getByRole('button', {name: 'Bağlantı gönder'}).click();
  await expect(page.getByText('Şifre sıfırlama bağlantısı e-postana gönderildi.')).toBeVisible();

  const [newest] = await mails(page, email);
  await page.goto(newest?.link ?? '');
  await expect(page).toHaveURL(/\/reset-password$/); // the link has signed them in, and the page begins anew
  const save = async (password: string, repetition: string) => {
    await page.getByLabel('Yeni şifre', {exact: true}).fill(password);
    await page.getByLabel('Yeni şifre (tekrar)').fill(repetition);
    await page.getByLabel('Yeni şifre (tekrar)').press('Enter');
  };
  await save('123456', '482913');
  await expect(page.getByRole('alert')).toHaveText('Şifre 123456 gibi sıralı olamaz.');
  await save('482913', '482914');
  await expect(page.getByRole('alert')).toHaveText('Şifreler aynı değil.');
  await save('482913', '482913');
  await expect(page.getByText('Şifren güncellendi')).toBeVisible();
  await page.getByRole('button', {name: 'UYGULAMAYA DEVAM ET'}).click();
  await expect(page).toHaveURL(/\/$/);
});

test('a new password that could not be saved is put off until the next start', async ({page}) => {
  await page.clock.install();
  await openAsMember(page, 'derya.koc@pelto.example', '/mailbox/'); // where the app doesn't run yet
  await page.evaluate(() => {
    const session = JSON.parse(localStorage.getItem('pelto-session') ?? '');
    session.user.user_metadata = {}; // the password is older than the six digits
    localStorage.setItem('pelto-session', JSON.stringify(session));
  });
  await page.route('**/auth/v1/user*', route => route.abort());
  await page.goto('/');
  await expect(page.getByRole('textbox', {name: 'Yeni şifre'})).toBeFocused(); // by the sheet, once all of it is there
  for (const name of ['Yeni şifre', 'Şifre tekrar']) await page.getByRole('textbox', {name}).fill('482913');
  await page.getByRole('button', {name: 'Şimdilik geç'}).click();
  await page.clock.runFor(2000); // by then it would have come again
  await page.getByRole('button', {name: 'Profil', exact: true}).click();
  await expect(page).toHaveURL(/\/profile$/);
});

test('a blocked member is listed until the block is lifted, and a list that cannot load says so', async ({page}) => {
  await openAsMember(page, 'derya.koc@pelto.example');
  const {id, headers} = await signedInMember(page);
  const blocked = '10000000-0000-4000-8000-000000000012';
  await page.request.post('/rest/v1/blocks', {headers, data: {blocker_id: id, blocked_id: blocked}});

  const names = /\/rest\/v1\/profiles.*id=in/;
  await page.route(names, route => route.abort());
  await page.goto('/blocked');
  await expect(page.getByText('Engellediğin kişiler yüklenemedi.')).toBeVisible();
  await page.unroute(names);
  await page.getByRole('button', {name: 'Tekrar dene'}).click();
  await expect(page.getByText('@baris.ozdemir')).toBeVisible();
  await page.getByRole('button', {name: 'Barış Özdemir engelini kaldır'}).click();
  await expect(page.getByText('Engellediğin kimse yok.')).toBeVisible();
});

for (const [clock, hours] of [
  ['an hour behind', -1],
  ['two hours ahead', 2],
] as const) {
  test(`a session that the backend refuses is renewed once on a phone whose clock is ${clock}`, async ({page}) => {
    await page.clock.install({time: Date.now() + hours * 3_600_000});
    await openAsMember(page, 'elif@pelto.example', '/mailbox/'); // where the app doesn't run yet
    await page.evaluate(() => {
      const session = JSON.parse(localStorage.getItem('pelto-session') ?? '');
      localStorage.setItem('pelto-session', JSON.stringify({...session, access_token: `${session.access_token}x`}));
    });
    const renewals: string[] = [];
    page.on('request', request => request.url().includes('grant_type=refresh_token') && renewals.push(request.url()));
    await page.goto('/blocked');
    await expect(page.getByText('Engellediğin kimse yok.')).toBeVisible();
    await page.goto('/friends');
    await expect(page.getByText(/arkadaş · .* çevrimiçi/)).toBeVisible();
    expect(renewals).toHaveLength(1);
  });
}

test('a post whose session ends while it is sent is there again after the next sign-in', async ({page}) => {
  const email = 'derya.koc@pelto.example';
  await openAsMember(page, email, '/new-post');
  await page.getByLabel('Gönderi metni').fill('Bugün üç set oynadık.');
  await page.evaluate(() => {
    const session = JSON.parse(localStorage.getItem('pelto-session') ?? '');
    localStorage.setItem('pelto-session', JSON.stringify({...session, refresh_token: 'ended'}));
  });
  await page.route('**/rest/v1/feed_posts*', (route, request) =>
    request.method() === 'POST' ? route.fulfill({status: 401}) : route.continue(),
  );
  await page.getByRole('button', {name: 'Paylaş', exact: true}).click();
  await page.getByRole('button', {name: 'Tamam'}).click();
  await page.getByRole('button', {name: 'Giriş yap'}).click();
  await signIn(page, email, '246810');
  await page.getByRole('button', {name: 'Gönderi ya da hikâye paylaş'}).click();
  await page.getByRole('button', {name: 'Gönderi', exact: true}).click();
  await expect(page.getByLabel('Gönderi metni')).toHaveValue('Bugün üç set oynadık.');
});
