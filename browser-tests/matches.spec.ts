import {expect, type Page} from '@playwright/test';
import pg from 'pg';
import {startingIn} from '../supabase/tests/matches';
import {filterBoard} from './filterBoard';
import {openAs, signedInMember, signIn, test} from './signIn';

const database = new pg.Client(process.env.TEST_DATABASE);
test.beforeAll(() => database.connect());
test.afterAll(() => database.end());

/** The heading of a match whose teams begin with these names. */
const ticket = (page: Page, name: RegExp) => page.getByRole('button', {name});

const answer = (page: Page, text: string) =>
  expect(page.getByText(text))
    .toBeVisible()
    .then(() => page.getByRole('button', {name: 'Tamam'}).click());

test.setTimeout(600_000); // four phones at once are much for a busy machine

test('four members fill a match, play it and see it decided, each on their own phone', async ({browser}) => {
  const owner = await openAs(browser, 'nazli_erdem', '/create-match?format=Çiftler&venue=Dalyan Kortları');
  await owner.getByRole('button', {name: /Maçı planla/}).click();
  await expect(owner).toHaveURL(/\/matches$/);
  const {rows} = await database.query("select id, match_date from match_posts where venue = 'Dalyan Kortları'");
  const {id, match_date: date} = rows[0];

  const [asli, cem, ayca] = (await Promise.all(
    ['asli.gunes', 'cem_polat', 'ayca_demirtas'].map(name => openAs(browser, name, '/matches')),
  )) as [Page, Page, Page];
  const players = [owner, asli, cem, ayca];
  const day = new Date(date.split('.').reverse().join('-')).toLocaleDateString('tr-TR', {
    day: 'numeric',
    month: 'short',
  });
  for (const page of players) {
    await filterBoard(page, day.toLocaleUpperCase('tr'));
    const own = page === owner ? /^Sen ve Boş/ : /^Nazlı E. ve Boş/;
    await ticket(page, own).click();
  }

  // Each joins where they like; one says no first. Nobody reloads.
  await asli
    .getByRole('button', {name: /^Rakip takıma katıl/})
    .first()
    .click();
  await cem.getByRole('button', {name: /^İlan sahibinin takımına katıl/}).click();
  await ayca.getByRole('button', {name: 'Oynayamam', exact: true}).click();
  await expect(owner.getByText('OYNAYAMAYANLAR · 1')).toBeVisible();
  await ayca.getByRole('button', {name: /^Rakip takıma katıl/}).click();
  await expect(owner.getByText('OYNAYAMAYANLAR · 1')).toBeHidden();
  for (const page of players) await expect(page.getByText('Kadro doldu')).toBeVisible();

  // The hour of the roster comes, then that of the match.
  await database.query('update match_posts set confirm_at = now() where id = $1', [id]);
  await database.query('select private.settle_roster($1)', [id]);
  for (const page of players) await expect(page.getByText('ONAYLI', {exact: true}).first()).toBeVisible();
  const {match_date, match_time} = startingIn(-0.2);
  await database.query('update match_posts set match_date = $2, match_time = $3 where id = $1', [
    id,
    match_date,
    match_time,
  ]);
  for (const page of players) {
    await filterBoard(page, 'Temizle', 'Benim maçlarım');
    await expect(ticket(page, /^(Sen|Nazlı E.) & (Sen|Cem P.) ve (Sen|Aslı G.) & /)).toBeVisible();
    await expect(page.getByText('CANLI', {exact: true}).first()).toBeVisible();
  }

  // A player of side B enters the score.
  await asli
    .getByRole('button', {name: /SKORU GİR/})
    .first()
    .click();
  for (const [box, games] of Object.entries({
    '1. set, Takım 1': 4,
    '1. set, Takım 2': 6,
    '2. set, Takım 1': 5,
    '2. set, Takım 2': 7,
  }))
    await asli.getByLabel(box).fill(String(games));
  await expect(asli.getByText(/^Kazanan: Takım 2 \(Sen & Ayça Demirtaş\) · 2–0 set$/)).toBeVisible();
  await asli.getByRole('button', {name: 'SKORU KAYDET'}).click();
  await asli.getByRole('button', {name: 'Kaydet', exact: true}).click();
  await answer(asli, 'Skor kaydedildi, puanlar işlendi. Oyuncular 3 gün içinde itiraz edebilir.');

  // Every ticket tells it from its own side.
  for (const [page, heading] of [
    [owner, 'KAYBETTİN'],
    [cem, 'KAYBETTİN'],
    [asli, 'KAZANDIN'],
    [ayca, 'KAZANDIN'],
  ] as const) {
    await expect(page.getByText(heading, {exact: true})).toBeVisible();
  }
  await cem.getByRole('button', {name: /^Beğen, 0/}).click();
  await expect(cem.getByRole('button', {name: 'Beğen, 1 beğeni'})).toBeVisible();
  const chooser = asli.waitForEvent('filechooser');
  await asli.getByRole('button', {name: 'Maça fotoğraf ekle'}).click();
  await (await chooser).setFiles('assets/images/ball-felt.jpg');
  await expect(asli.getByRole('button', {name: 'Fotoğrafı aç'})).toBeVisible();

  // One of them objects: the points go back, and an operator decides.
  await owner.getByRole('button', {name: /Skor yanlış mı\? İtiraz et/}).click();
  await owner.getByRole('button', {name: 'İTİRAZ ET'}).click();
  await answer(owner, 'Bir sebep seç.');
  await owner.getByRole('radio', {name: 'Skor yanlış'}).click();
  await owner.getByRole('button', {name: 'İTİRAZ ET'}).click();
  await answer(owner, 'İtirazın alındı. Puanlar geri alındı, maç yönetici incelemesinde.');
  for (const page of players)
    await expect(
      page.getByText('İtiraz edildi (Skor yanlış): puanlar geri alındı, yönetici karar verecek.'),
    ).toBeVisible();
  const operator = await openAs(browser, 'operator', '/matches');
  const {headers} = await signedInMember(operator);
  const {rows: results} = await database.query('select id from match_results where post_id = $1', [id]);
  const decision = {result_id: results[0].id, decision: 'A', new_score: '6-4 7-5'};
  await operator.request.post('/rest/v1/rpc/admin_decide_result', {headers, data: decision});
  await expect(owner.getByText('KAZANDIN', {exact: true})).toBeVisible();
  await expect(asli.getByText('KAYBETTİN', {exact: true})).toBeVisible();
});

/** A settled match of these members, written past the rules that would take days. */
async function settledMatch(hours: number, [owner, ...others]: string[]) {
  const {match_date, match_time} = startingIn(hours);
  const {rows} = await database.query(
    `with players as (select array_agg(id order by array_position($1, username)) as ids from profiles where username = any ($1)),
       listing as (
         insert into match_posts (owner_id, format, city, district, venue, match_date, match_time, expires_at, selected_ids, roster_confirmed_at)
         select ids[1], 'Tekler', 'İstanbul', 'Kadıköy', 'Dalyan Kortları', $2, $3, now(), ids[2:], now() from players returning *)
     insert into match_votes (post_id, voter_id, vote, side) select id, unnest(selected_ids), 'join', 'B' from listing returning post_id`,
    [[owner, ...others], match_date, match_time],
  );
  return rows[0].post_id as string;
}

test('who is said to have missed a match objects, and leaving late has its price', async ({browser}) => {
  const [alper, murat] = (await Promise.all(
    ['alper.yavuz', 'murat_kilic'].map(name => openAs(browser, name, '/matches')),
  )) as [Page, Page];
  await Promise.all([alper, murat].map(page => filterBoard(page, 'Benim maçlarım')));
  const id = await settledMatch(-0.5, ['alper.yavuz', 'murat_kilic']);
  await alper.getByText('Rakip gelmedi mi? Bildir').click();
  await alper.getByRole('radio', {name: 'Murat Kılıç'}).click();
  await alper.getByRole('button', {name: 'GELMEDİ OLARAK BİLDİR'}).click();
  await answer(alper, 'Bildirildi. Hükmen galibiyet işlendi (puansız); gelmeyene −20 puan ve 1 ihtar.');
  await murat.getByText(/Gelmedi olarak bildirildin/).click();
  await murat.getByRole('radio', {name: 'Maça geldim'}).click();
  await murat.getByRole('button', {name: 'İTİRAZ ET'}).click();
  await answer(murat, 'İtirazın alındı. Ceza geri alındı; yönetici inceleyip karar verecek.');
  await expect(alper.getByText('Gelmedi itirazı inceleniyor')).toBeVisible();

  // The operators uphold the report: there is nothing left to object to.
  const {rows: reports} = await database.query('select id from no_show_reports where post_id = $1', [id]);
  const operator = await openAs(browser, 'operator', '/admin');
  const {headers} = await signedInMember(operator);
  const decision = {p_report: reports[0].id, p_uphold: true};
  await operator.request.post('/rest/v1/rpc/admin_decide_no_show', {headers, data: decision});
  await expect(murat.getByText(/^.? Hükmen galibiyet: Alper/)).toBeVisible();
  await expect(murat.getByText(/Gelmedi olarak bildirildin/)).toBeHidden();

  for (const [hours, warning, outcome, joined] of [
    [12, /^Maça 24 saatten az kaldı/, 'Maçtan ayrıldın. −10 puan ve 1 ihtar uygulandı.', true],
    [12, /^Kadrodan çıkarsın/, 'Maçtan ayrıldın.', false], // others had put him there
    [60, /^Kadrodan çıkarsın/, 'Maçtan ayrıldın.', true],
  ] as const) {
    const post = await settledMatch(hours, ['alper.yavuz', 'murat_kilic']);
    if (!joined)
      await database.query(
        "insert into private.match_terms (post_id, player_id, state) select id, selected_ids[1], 'placed' from match_posts where id = $1",
        [post],
      );
    await murat.getByRole('button', {name: 'Maçtan ayrıl'}).click();
    await expect(murat.getByText(warning)).toBeVisible();
    await murat.getByRole('button', {name: 'Ayrıl', exact: true}).click();
    await answer(murat, outcome);
    await expect(murat.getByRole('button', {name: 'Maçtan ayrıl'})).toBeHidden();
  }
});

test('a link to a match opens it on the board', async ({page}) => {
  const id = await settledMatch(70, ['pinar.toprak', 'buse_ates']);
  await signIn(page, 'pinar.toprak@pelto.example', `/matches?post=${id}`);
  await expect(ticket(page, /^Sen ve Buse A/)).toHaveAttribute('aria-expanded', 'true');
});

test('the board has what changed while the member was elsewhere, however short they were on the home page', async ({
  page,
}) => {
  const id = await settledMatch(-0.1, ['buse_ates', 'murat_kilic']); // live, and so in sight
  await signIn(page, 'buse_ates@pelto.example', '/matches');
  const place = ticket(page, /^Sen ve Murat K/).locator('..');
  await expect(place).toContainText('Dalyan Kortları');
  const tab = (name: string) => page.getByRole('toolbar').getByRole('button', {name}).click();
  await tab('Profil');
  await page.waitForTimeout(5000); // for so long the board counts as just loaded
  await database.query("update match_posts set venue = 'Moda Kortları' where id = $1", [id]);
  const matchesToPredict = page.waitForResponse(/match_posts\?select=.*votes/);
  await tab('Ana sayfa');
  await matchesToPredict;
  await tab('Maçlar');
  await expect(place).toContainText('Moda Kortları');
});

test('the board stays in sight while a part that could not be read is read again', async ({page}) => {
  const part = /board_tournament_matches/;
  await page.route(part, route => route.abort());
  await signIn(page, undefined, '/matches');
  const first = page.locator('[aria-expanded]').first();
  const trainings = page.getByRole('heading', {name: 'SEMTİNDEKİ ANTRENMANLAR'});
  for (const shown of [first, trainings]) await expect(shown).toBeVisible();
  await page.unroute(part);
  await page.route(part, () => {}); // which takes its time
  await page.route(/open_trainings/, route => route.abort());
  const tab = (name: string) => page.getByRole('toolbar').getByRole('button', {name}).click();
  await tab('Profil');
  const again = page.waitForRequest(part);
  await tab('Maçlar');
  await again;
  await page.waitForTimeout(1000);
  for (const shown of [first, trainings]) await expect(shown).toBeVisible();
});

test('a notification leads from the running app to the waiting result of its match, then to the match', async ({
  page,
}) => {
  await signIn(page, 'pinar.toprak@pelto.example');
  await page.waitForResponse(/board_listings/); // the app loads the board ahead
  let id = '';
  for (const [opponent, title] of [
    ['buse_ates', 'Buse skoru girdi'],
    ['murat_kilic', 'Murat skoru girdi'],
  ]) {
    id = await settledMatch(-2, ['pinar.toprak', opponent as string]);
    await database.query(
      `with result as (
         insert into match_results (post_id, reporter_id, opponent_id, format, winner_id, score, played_at, awaiting_ids)
         select id, selected_ids[1], owner_id, format, owner_id, '6-4 6-4', now(), array[owner_id] from match_posts where id = $1
         returning *)
       insert into notifications (user_id, kind, title, body, link)
       select opponent_id, 'result_pending', $2, '', '/matches?post=' || post_id from result`,
      [id, title],
    );
  }
  await page.getByRole('button', {name: 'Bildirimler'}).click();
  await page.getByText('Buse skoru girdi').click();
  await expect(page.getByText(/ sonucu girdi$/)).toHaveText(['Buse Ateş sonucu girdi', 'Murat Kılıç sonucu girdi']);
  await page.getByRole('button', {name: 'ONAYLA'}).first().click();
  const first = page.locator('[aria-expanded]').first();
  await expect(first).toHaveAccessibleName(/^Sen ve Buse A/);
  await expect(first).toHaveAttribute('aria-expanded', 'true');
  await expect(first).toBeInViewport();

  // The other score is withdrawn while its player looks on.
  await expect(page.getByText(/ sonucu girdi$/)).toHaveText(['Murat Kılıç sonucu girdi']);
  await page.waitForTimeout(2000); // the lists that the first one brought have come
  await database.query('delete from match_results where post_id = $1', [id]);
  await expect(page.getByRole('button', {name: 'ONAYLA'})).toHaveCount(0);
});

test('a listing that could not be saved keeps its choices for the next try, whichever way leads there', async ({
  page,
}) => {
  await signIn(page, 'derya.koc@pelto.example', '/pelto-training');
  const doubles = page.getByRole('tab', {name: 'Çiftler'});
  await page.getByRole('button', {name: /^Dostluk maçı/}).click();
  await doubles.click();
  await page.getByRole('button', {name: 'Semtindeki tenis tesislerinden kort seç'}).click();
  await page.getByRole('radio', {name: 'Özel kort'}).click();
  await expect(page.getByLabel('Kort veya tesis adı')).toBeFocused();
  await page.keyboard.type('Bizim kort');
  await page.getByRole('tab', {name: 'Açık kort'}).click();
  await page.context().setOffline(true);
  await page.getByRole('button', {name: /Maçı planla/}).click();
  await expect(page.getByText('İlan oluşturulamadı')).toBeVisible();
  await page.context().setOffline(false);
  await page.getByRole('button', {name: 'Tamam'}).click();
  await page.getByRole('button', {name: 'Maç yap'}).click();
  await page.getByRole('button', {name: 'Turnuva', exact: true}).click();
  await page.getByRole('button', {name: 'Maç oluştur', exact: true}).click();
  await expect(page.getByLabel('Kort veya tesis adı')).toHaveValue('Bizim kort');
  await expect(doubles).toHaveAttribute('aria-selected', 'true');
});

test('a match that begins at a court is played in the court’s district', async ({page}) => {
  const {rows} = await database.query("select id from courts where name = 'Kaynarca Spor Tesisi'");
  await signIn(page, 'sibel.avci@pelto.example', `/court/${rows[0].id}`); // who plays in Sarıyer
  await page.getByRole('button', {name: /Bu kortta maç oluştur/}).click();
  await expect(page.getByRole('button', {name: /^Pendik\. Profilindeki semtlerden/})).toBeVisible();
});
