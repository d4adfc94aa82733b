import {expect, type Page, test} from '@playwright/test';
import pg from 'pg';
import {startingIn} from '../supabase/tests/matches';
import {openAs, signedInMember} from './signIn';

const database = new pg.Client(process.env.TEST_DATABASE);
test.beforeAll(() => database.connect());
test.afterAll(() => database.end());

/** Everybody looks at the matches of this day only, so that the one that counts is in sight. */
async function showDay(page: Page, date: string) {
  await page.getByRole('button', {name: /^Filtrele/}).click();
  const day = new Date(date.split('.').reverse().join('-')).toLocaleDateString('tr-TR', {
    day: 'numeric',
    month: 'short',
  });
  await page.getByRole('button', {name: day.toLocaleUpperCase('tr'), exact: true}).click();
  await page.getByRole('button', {name: /maçı göster$/}).click();
}

/** The heading of a match whose teams begin with these names. */
const ticket = (page: Page, name: RegExp) => page.getByRole('button', {name});

const answer = (page: Page, text: string) =>
  expect(page.getByText(text))
    .toBeVisible()
    .then(() => page.getByRole('button', {name: 'Tamam'}).click());

test('four members fill a match, play it and see it decided, each on their own phone', async ({browser}) => {
  const owner = await openAs(browser, 'tolga.sen', '/create-match?format=Çiftler&venue=Dalyan Kortları');
  await owner.getByRole('button', {name: /Maçı planla/}).click();
  await expect(owner).toHaveURL(/\/matches$/);
  const {rows} = await database.query("select id, match_date from match_posts where venue = 'Dalyan Kortları'");
  const {id, match_date: date} = rows[0];

  const [onur, mert, tunc] = (await Promise.all(
    ['onur_celik', 'mert_demir', 'tunc.bayraktar'].map(name => openAs(browser, name, '/matches')),
  )) as [Page, Page, Page];
  const players = [owner, onur, mert, tunc];
  for (const page of players) {
    await showDay(page, date);
    const own = page === owner ? /^Sen ve Boş/ : /^Tolga Ş. ve Boş/;
    await ticket(page, own).click();
  }

  // Each joins where they like; one says no first. Nobody reloads.
  await onur
    .getByRole('button', {name: /^Rakip takıma katıl/})
    .first()
    .click();
  await mert.getByRole('button', {name: /^İlan sahibinin takımına katıl/}).click();
  await tunc.getByRole('button', {name: 'Oynayamam', exact: true}).click();
  await expect(owner.getByText('OYNAYAMAYANLAR · 1')).toBeVisible();
  await tunc.getByRole('button', {name: /^Rakip takıma katıl/}).click();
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
    await page.getByRole('button', {name: 'Temizle'}).click();
    await expect(ticket(page, /^(Sen|Tolga Ş.) & (Sen|Mert D.) ve /)).toBeVisible();
    await expect(page.getByText('CANLI', {exact: true}).first()).toBeVisible();
  }

  // A player of side B enters the score.
  await onur
    .getByRole('button', {name: /SKORU GİR/})
    .first()
    .click();
  for (const [box, games] of Object.entries({
    '1. set, Takım 1': 4,
    '1. set, Takım 2': 6,
    '2. set, Takım 1': 5,
    '2. set, Takım 2': 7,
  }))
    await onur.getByLabel(box).fill(String(games));
  await expect(onur.getByText(/^Kazanan: Takım 2 \(Sen & Tunç Bayraktar\) · 2–0 set$/)).toBeVisible();
  await onur.getByRole('button', {name: 'SKORU KAYDET'}).click();
  await onur.getByRole('button', {name: 'Kaydet', exact: true}).click();
  await answer(onur, 'Skor kaydedildi, puanlar işlendi. Oyuncular 3 gün içinde itiraz edebilir.');
});
