import {expect, type Page} from '@playwright/test';
import {openAs, signedInMember, test} from './signIn';

const answer = (page: Page, name: string) => page.getByRole('alertdialog').getByRole('button', {name}).click();

/** Writes as the member on this page, by a procedure or into a table. */
async function write(page: Page, where: string, data: object) {
  const {headers} = await signedInMember(page);
  const written = await page.request.post(`/rest/v1/${where}`, {headers, data});
  expect(written.ok(), await written.text()).toBe(true);
  return written;
}

/** What this page calls from now on arrives, but the answers get lost. Resolves to a check that the operator is told. */
async function loseAnswers(page: Page, procedure: string) {
  await page.route(`**/rpc/${procedure}`, async route => {
    await route.fetch();
    await route.abort();
  });
  return async () => {
    await expect(page.getByText(/^İnternet bağlantısı yok/)).toBeVisible();
    await answer(page, 'Tamam');
  };
}

/** Waits until the page has read this again by itself; `rows` tells one of several reads of a table. */
async function readAgain(page: Page, table: string, rows = '') {
  for (const _ of ['read', 'shown']) {
    const read = page.waitForResponse(new RegExp(`/${table}[?].*${rows}`));
    await page.clock.fastForward(15_000);
    await read;
  }
}

/** What the member on this page reads. */
async function read(page: Page, what: string) {
  const {headers} = await signedInMember(page);
  return (await page.request.get(`/rest/v1/${what}`, {headers})).json();
}

test('an operator suspends a member, who learns why, and lets them back in', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  await operator.getByRole('button', {name: /^Üyeler/}).click();
  await operator.getByPlaceholder('İsim, kullanıcı adı ya da semt ara').fill('selim');
  await operator.getByRole('button', {name: /Selim Başaran/}).click();
  await operator.getByRole('button', {name: 'Banla', exact: true}).click();
  await expect(operator.getByText('Ban süresini seç.')).toBeVisible();
  await answer(operator, 'Tamam');
  await operator.getByRole('radio', {name: '7 gün'}).click();
  await operator.getByPlaceholder('Ban sebebi (kullanıcıya gösterilir)').fill('Sahte skor');
  await operator.getByRole('button', {name: 'Banla', exact: true}).click();
  await answer(operator, 'Banla');
  await answer(operator, 'Tamam');

  const member = await openAs(browser, 'selim_basaran', '/');
  await expect(member.getByText('Sahte skor')).toBeVisible();
  await operator.getByRole('button', {name: 'Banı kaldır'}).click();
  await answer(operator, 'Kaldır');
  await answer(operator, 'Tamam');
  await member.reload();
  await expect(member.getByRole('button', {name: 'Hikâye ekle'})).toBeVisible();
  await expect(member.getByText('Sahte skor')).toHaveCount(0);
});

test('a search among the members finds also those who joined long ago', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  await operator.route(
    /profiles.*limit=300/,
    route => route.continue({url: `${route.request().url()}&username=eq.operator`}), // the newest of many
  );
  await operator.getByRole('button', {name: /^Üyeler/}).click();
  const search = operator.getByPlaceholder('İsim, kullanıcı adı ya da semt ara');
  await search.fill('@operator'); // which only the search understands
  await expect(operator.getByRole('button', {name: /Nil Ertan.*YÖNETİCİ/})).toBeVisible();
  await search.fill('nehir');
  await operator.getByRole('button', {name: /Nehir Acar/}).click();
  await expect(operator.getByRole('button', {name: 'Banla', exact: true})).toBeVisible();
});

test('the next match comes first, and after all that are ahead those that have begun', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin/matches');
  const starts = operator.getByText(/^\d\d\.\d\d\.\d{4} · \d\d:\d\d$/);
  await expect(starts.first()).toBeVisible();
  const moments = (await starts.allTextContents()).map(text =>
    Date.parse(text.replace(/^(..).(..).(....) · (.*)$/, '$3-$2-$1T$4+03:00')),
  );
  const farthest = moments.lastIndexOf(Math.max(...moments));
  const [ahead, begun] = [moments.slice(0, farthest + 1), moments.slice(farthest + 1)];
  expect(ahead).toEqual(ahead.toSorted((a, b) => a - b));
  expect(begun).toEqual(begun.toSorted((a, b) => b - a));
  expect(begun[0]).toBeLessThan(Date.now());
});

test('an objection is decided by the score, and only by operators', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin/disputes');
  const dispute = operator.locator('div', {has: operator.getByLabel('Doğru skor'), hasText: 'Ozan Kurt'}).last();
  await expect(dispute).toContainText('İtiraz sebebi: Skor yanlış');
  await dispute.getByLabel('Doğru skor').fill('4-6 2-6');
  await dispute.getByRole('button', {name: 'Takım 1', exact: true}).click();
  await answer(operator, 'Onayla');
  await expect(operator.getByText(/Bu skor seçtiğin sonuca uymuyor/)).toBeVisible();
  await answer(operator, 'Tamam');
  await dispute.getByRole('button', {name: 'Takım 2', exact: true}).click();
  await answer(operator, 'Onayla');
  await expect(dispute).toHaveCount(0);

  const member = await openAs(browser, 'elif', '/admin/disputes');
  await expect(member.getByText('Bu sayfa sadece yöneticiye açık.')).toBeVisible();
});

test('points and messages are those of now, and a message is read only by an operator who comes to it', async ({
  browser,
}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  const member = await openAs(browser, 'nehir.acar', '/');
  const {id: p_user} = await signedInMember(member);
  const havePoints = (p_points: number) => write(operator, 'rpc/admin_set_points', {p_user, p_points, p_reason: 'Maç'});
  const unread = () => read(operator, `support_chat?user_id=eq.${p_user}&from_admin=is.false&read_at=is.null`);
  await havePoints(1000);
  await operator.clock.install();
  await operator.goto(`/admin/member/${p_user}`);
  const points = operator.getByLabel('Yeni puan');
  const reason = operator.getByPlaceholder(/^Sebep/);
  await expect(points).toHaveValue('1000');
  await reason.fill('Telafi');

  await havePoints(1020);
  await write(member, 'support_chat', {user_id: p_user, body: 'Kortun ışığı yanmıyor'});
  await operator.clock.fastForward(15_000);
  await expect(points).toHaveValue('1020');
  await expect(operator.getByText('Kortun ışığı yanmıyor')).toBeVisible();
  await operator.getByRole('button', {name: '+50'}).click();

  await havePoints(1040);
  const save = async () => {
    await operator.getByRole('button', {name: 'Puanı kaydet'}).click();
    await answer(operator, 'Kaydet');
  };
  await save();
  await expect(operator.getByText(/^Üyenin puanı bu arada değişti/)).toBeVisible();
  await answer(operator, 'Tamam');
  await expect(points).toHaveValue('1090');
  await expect(reason).toHaveValue('Telafi');
  await save();
  await expect(reason).toHaveValue('');
  await expect(points).toHaveValue('1090');
  expect(await read(operator, `profiles?id=eq.${p_user}&select=points`)).toEqual([{points: 1090}]);

  expect(await unread()).toHaveLength(1);
  await operator.getByRole('link', {name: /^Uygulamadaki profilini aç/}).click();
  await expect(points).toBeHidden();
  expect(await unread()).toHaveLength(1);
  await operator.goBack();
  await expect.poll(unread).toEqual([]);
});

test('what an operator does counts once when only its answer gets lost', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  const [{id: p_user}] = await read(operator, 'profiles?username=eq.ozge.tas');
  await write(operator, 'rpc/admin_set_points', {p_user, p_points: 1000, p_reason: 'Maç'});
  await operator.goto(`/admin/member/${p_user}`);
  const pointsLost = await loseAnswers(operator, 'admin_set_points');
  await operator.getByPlaceholder(/^Sebep/).fill('Telafi');
  await operator.getByRole('button', {name: '+50'}).click();
  await operator.getByRole('button', {name: 'Puanı kaydet'}).click();
  await answer(operator, 'Kaydet');
  await pointsLost();
  await expect(operator.getByText('1.050').first()).toBeVisible();
  await expect(operator.getByLabel('Yeni puan')).toHaveValue('1050');

  const penaltyLost = await loseAnswers(operator, 'admin_penalize');
  await operator.getByPlaceholder(/^Ceza sebebi/).fill('Maça gelmedi');
  await operator.getByRole('button', {name: 'Ceza ver'}).click();
  await answer(operator, 'Ceza ver');
  await penaltyLost();
  await expect(operator.getByText(/^1\. ceza/)).toBeVisible();
  await operator.getByRole('button', {name: 'Ceza ver'}).click();
  await write(operator, 'rpc/admin_penalize', {p_user, reason: 'Küfür'});
  await answer(operator, 'Ceza ver');
  await expect(operator.getByText(/^Üyenin ceza sayısı bu arada değişti/)).toBeVisible();
  await expect(operator.getByText(/^2\. ceza/)).toBeVisible();
  expect(await read(operator, `user_penalties?user_id=eq.${p_user}`)).toHaveLength(2);
});

test('an operator’s answer stays in its place while it is written, and shows whether it has arrived', async ({
  browser,
}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  const member = await openAs(browser, 'nehir.acar', '/');
  const {id: user_id} = await signedInMember(member);
  await operator.clock.install();
  await operator.goto(`/admin/member/${user_id}`);
  const field = operator.getByPlaceholder('PELTO SUPPORT olarak mesaj yaz');
  const bubble = (text: string) => operator.getByText(text).and(operator.locator('div')); // not what stands in the field
  await field.fill('Bakıyoruz');
  await write(member, 'support_chat', {user_id, body: 'Ağ da yırtık'});
  await readAgain(operator, 'support_chat');
  await expect(bubble('Ağ da yırtık')).toHaveCount(0);
  await field.fill('');
  await expect(bubble('Ağ da yırtık')).toBeVisible();

  const isLost = await loseAnswers(operator, 'admin_send_support');
  await field.fill('Usta yolda');
  await operator.getByRole('button', {name: 'Gönder'}).click();
  await isLost();
  await expect(bubble('Usta yolda')).toBeVisible();

  await operator.route('**/rpc/admin_send_support', async route => {
    await field.fill('Yarın hazır');
    await route.continue();
  });
  await field.fill('Usta geldi');
  await operator.getByRole('button', {name: 'Gönder'}).click();
  await expect(bubble('Usta geldi')).toBeVisible();
  await expect(field).toHaveValue('Yarın hazır');
});

const inDays = (days: number) =>
  new Date(Date.now() + days * 86_400_000).toLocaleDateString('tr-TR', {
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
  });
const TERMS = {p_time: '19:00', p_court_booked: false, p_court_fee: 'split'};
const PLACE = {p_city: 'İstanbul', p_district: 'Beşiktaş', p_format: 'Tekler'};

test('an operator who enters the court leaves the match on the day to which its owner has moved it', async ({
  browser,
}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  const owner = await openAs(browser, 'damla_bilgin', '/');
  const {id: p_owner} = await signedInMember(owner);
  const terms = {...TERMS, p_venue: 'Ihlamur Kortu'};
  await write(operator, 'rpc/admin_create_post', {...terms, ...PLACE, p_owner, p_date: inDays(3)});
  const [{id: p_post}] = await read(owner, `match_posts?owner_id=eq.${p_owner}&venue=eq.Ihlamur Kortu`);

  await operator.clock.install();
  await operator.goto('/admin/matches?kind=open');
  const card = operator
    .locator('div', {hasText: 'Ihlamur Kortu', has: operator.getByRole('button', {name: 'İptal et'})})
    .last();
  await card.getByRole('button', {name: 'Düzenle'}).click();
  await operator.getByRole('switch', {name: 'Kort alındı'}).click();
  await write(owner, 'rpc/owner_update_post', {...terms, p_post, p_date: inDays(5)});
  await operator.getByRole('button', {name: 'Kaydet'}).click();
  await expect(operator.getByRole('button', {name: 'Kaydet'})).toHaveCount(0);
  expect(await read(owner, `match_posts?id=eq.${p_post}&select=match_date,court_booked`)).toEqual([
    {match_date: inDays(5), court_booked: true},
  ]);

  const reason = operator.getByPlaceholder(/^İptal sebebi/);
  await card.getByRole('button', {name: 'İptal et'}).click();
  await reason.fill('Kort su altında');
  await write(operator, 'rpc/admin_cancel_post', {p_post});
  await readAgain(operator, 'match_posts', 'expires_at=gt');
  await expect(reason).toHaveValue('Kort su altında');
  await operator.getByRole('button', {name: 'Vazgeç'}).click();
  await expect(operator.getByText('Ihlamur Kortu')).toHaveCount(0);
});

test('a saved match and a cancelled one show what became of them, whatever is typed for another', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  const [{id: p_owner}] = await read(operator, 'profiles?username=eq.damla_bilgin');
  for (const p_venue of ['Çınar Kortu', 'Söğüt Kortu']) {
    await write(operator, 'rpc/admin_create_post', {...TERMS, ...PLACE, p_owner, p_venue, p_date: inDays(4)});
  }
  await operator.goto('/admin/matches?kind=open');
  const card = (venue: string) => operator.locator('div', {hasText: venue, has: operator.getByRole('button')}).last();
  const reason = operator.getByPlaceholder(/^İptal sebebi/);
  await card('Söğüt Kortu').getByRole('button', {name: 'İptal et'}).click();
  await reason.fill('Fırtına');
  const [{id: p_post}] = await read(operator, 'match_posts?venue=eq.Söğüt Kortu');
  await write(operator, 'rpc/admin_cancel_post', {p_post});

  await card('Çınar Kortu').getByRole('button', {name: 'Düzenle'}).click();
  await operator.getByPlaceholder('Kort / tesis').fill('Ladin Kortu');
  await operator.getByRole('button', {name: 'Kaydet'}).click();
  await card('Ladin Kortu').getByRole('button', {name: 'İptal et'}).click();
  await card('Ladin Kortu').getByRole('button', {name: 'Maçı iptal et'}).click();
  await answer(operator, 'İptal et');
  await expect(operator.getByText('Ladin Kortu')).toHaveCount(0);
  await expect(reason).toHaveValue('Fırtına');
});

test('a match that was played meanwhile is no walkover, and the other player sees its score', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  const [{id}] = await read(operator, 'tournaments?title=eq.Salı Akşamı Ligi');
  const player = await openAs(browser, 'ruyai7', '/');
  const other = await openAs(browser, 'tunc.bayraktar', '/');
  const players = [await signedInMember(player), await signedInMember(other)].map(member => member.id);
  const entries: {id: string}[] = await read(
    operator,
    `tournament_entries?tournament_id=eq.${id}&player_id=in.(${players})`,
  );
  const sides = `(${entries.map(entry => entry.id)})`;
  const [match] = await read(operator, `tournament_matches?entry_a=in.${sides}&entry_b=in.${sides}`);
  await other.clock.install();
  await other.goto(`/tournament/${id}`);
  await other.getByRole('tab', {name: 'Maçlar'}).click();
  const object = other.getByRole('button', {name: 'İtiraz et'});
  await expect(other.getByText('BENİM MAÇLARIM')).toBeVisible();
  await expect(object).toHaveCount(0);

  await operator.goto(`/admin/tournament/${id}`);
  await operator.getByRole('radio', {name: 'Tümü'}).click();
  const card = operator.locator('div', {hasText: 'Rüya Işık'}).filter({hasText: 'Tunç Bayraktar'}).last();
  await card.getByRole('button', {name: /^Karar ver/}).click();
  const changed = operator.getByText(/^Bu maç bu arada değişti/);
  const latest = /tournament_matches.*&id=eq/;
  await operator.route(latest, route => route.fulfill({json: {...match, entry_b: id}})); // another one plays
  await card.getByRole('button', {name: 'Hükmen B'}).click();
  await expect(changed).toBeVisible();
  await answer(operator, 'Tamam');
  await operator.unroute(latest);
  await write(player, 'rpc/submit_tournament_result', {p_match: match.id, p_winner: 'A', p_score: '6-1 6-0'});
  await card.getByRole('button', {name: 'Hükmen B'}).click();
  await expect(changed).toBeVisible();
  await answer(operator, 'Tamam');
  await expect(card).toContainText('Skor: 6-1 6-0');

  await other.clock.fastForward(30_000);
  await expect(object).toBeVisible();
});

test('a form keeps what an operator has typed, and takes in what others change meanwhile', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin/market');
  const title = operator.getByPlaceholder(/^Ürün adı/);
  await title.fill('PELTO şapkası');
  await operator.getByRole('radio', {name: 'Oyuncu ilanları'}).click();
  await expect(title).toBeHidden();
  await operator.getByRole('radio', {name: 'PELTO ürünleri'}).click();
  await expect(title).toHaveValue('PELTO şapkası');

  const [tournament] = await read(operator, 'tournaments?title=eq.Salı Akşamı Ligi');
  await operator.clock.install();
  await operator.goto(`/tournament/edit/${tournament.id}`);
  await operator.getByLabel('Yer').fill('Ihlamur Kortu');
  const info = {...tournament, prize: 'Kupa ve raket'};
  await write(operator, 'rpc/admin_update_tournament_info', {p_id: tournament.id, p: info});
  await operator.clock.fastForward(30_000);
  await expect(operator.getByLabel('Ödül')).toHaveValue('Kupa ve raket');
  await expect(operator.getByLabel('Yer')).toHaveValue('Ihlamur Kortu');
});

test('what is published leaves its form, but not what was typed meanwhile', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  for (const [page, table, placeholder, publish] of [
    ['announcements', 'announcements', /^ör. Kış turnuvası/, 'Yayınla'],
    ['market', 'shop_products', /^Ürün adı/, 'Ürünü ekle'],
    ['news', 'news_items', /^ör. Kadıköy/, 'Yayınla'],
  ] as const) {
    await operator.goto(`/admin/${page}`);
    const title = operator.getByPlaceholder(placeholder);
    await operator.route(`**/${table}`, async route => {
      if ((await title.inputValue()) === 'Birinci') await title.fill('İkinci');
      await route.fulfill({status: 201});
    });
    await title.fill('Birinci');
    for (const left of ['İkinci', '']) {
      await operator.getByRole('button', {name: publish}).click();
      if (page === 'announcements') await answer(operator, 'Yayınla');
      await answer(operator, 'Tamam');
      await expect(title).toHaveValue(left);
    }
  }
});

test('an operator who saves a court leaves what another one has changed since', async ({browser}) => {
  const operator = await openAs(browser, 'operator', '/admin');
  const p = {name: 'Kestane Kortu', city: 'İstanbul', district: 'Beşiktaş', phone: '0212 000 00 00'};
  await write(operator, 'rpc/admin_save_court', {p});
  const [{id: p_id}] = await read(operator, 'courts?name=eq.Kestane Kortu');
  await operator.goto('/admin/courts');
  await operator.getByRole('button', {name: /^Kestane Kortu/}).click();
  await operator.getByPlaceholder(/^Fiyat bilgisi/).fill('Saatlik 600 TL');
  await write(operator, 'rpc/admin_save_court', {p: {phone: '0212 111 11 11'}, p_id});
  await operator.getByRole('button', {name: 'Kaydet'}).click();
  await expect(operator.getByRole('button', {name: /^Kestane Kortu.*0212 111 11 11.*600 TL/})).toBeVisible();
});
