import {expect, type Page} from '@playwright/test';
import {openAs, signedInMember, test} from './signIn';

const DAY_MS = 86_400_000;

/** Calls a procedure as the member on this page. */
async function call(page: Page, procedure: string, data: object) {
  const {headers} = await signedInMember(page);
  const answer = await page.request.post(`/rest/v1/rpc/${procedure}`, {headers, data});
  expect(answer.ok(), await answer.text()).toBe(true);
  return answer;
}

async function enter(page: Page) {
  await page.getByRole('button', {name: 'Turnuvaya kaydol'}).click();
  await page.getByRole('button', {name: 'Kaydol', exact: true}).click();
  await expect(page.getByText('Kaydın tamam!')).toBeVisible();
  await page.getByRole('button', {name: 'Tamam'}).click();
  await expect(page.getByRole('button', {name: 'Kaydı geri çek'})).toBeVisible();
}

test('members enter a tournament, watch its draw, and the winner of their match plays the final until the other objects', async ({
  browser,
}) => {
  test.slow(); // a draw takes its time
  const operator = await openAs(browser, 'operator', '/');
  const title = 'Kestane Kupası';
  const settings = {title, format: 'knockout', kind: 'Tekler', capacity: 4, fee: 0, round_days: 7};
  const opened = await call(operator, 'admin_save_tournament', {
    p: {...settings, reg_deadline: new Date(Date.now() + DAY_MS).toISOString()},
  });
  const {id} = await opened.json();

  const winner = await openAs(browser, 'hakan.guler', '/pelto-tournament');
  await winner.getByRole('button', {name: `${title} turnuvasını aç`}).click();
  await enter(winner);
  const loser = await openAs(browser, 'serkan_aslan', `/tournament/${id}`);
  await enter(loser);
  // the strongest of three goes straight to the final
  const strongest = await openAs(browser, 'buse_ates', `/tournament/${id}`);
  await enter(strongest);
  const {id: p_user} = await signedInMember(strongest);
  await call(operator, 'admin_set_points', {p_user, p_points: 3000, p_reason: 'En güçlüsü o'});

  await winner.goto(`/tournament/draw/${id}`);
  await expect(winner.getByText('Kura henüz başlamadı')).toBeVisible();
  await call(operator, 'admin_start_draw', {p_tournament: id});
  await expect(winner.getByText('Kura başlıyor')).toBeVisible();
  await loser.reload();
  await loser.getByRole('button', {name: /^Kura \d+ sn sonra başlıyor/}).click();
  for (const page of [winner, loser]) await expect(page.getByText('2/3')).toBeVisible({timeout: 60_000});
  await expect(winner.getByText('KURA TAMAMLANDI')).toBeVisible({timeout: 60_000});

  await winner.getByRole('button', {name: 'Turnuva sayfasına git'}).click();
  await winner.getByRole('tab', {name: 'Maçlar'}).click();
  await winner.getByRole('button', {name: 'Skoru gir'}).click();
  const games = async (name: string, sets: string[]) => {
    for (const [set, text] of sets.entries()) await winner.getByLabel(`${name}, ${set + 1}. set`).fill(text);
  };
  await games('Serkan A.', ['4', '6']);
  await games('Hakan G.', ['6', '3']);
  await expect(winner.getByText('Kazanan belli değil; eleme maçı bir kazananla bitmeli.')).toBeVisible();
  await games('Serkan A.', ['4', '6', '8']);
  await games('Hakan G.', ['6', '3', '10']);
  await expect(winner.getByText('Kazanan: Hakan G.')).toBeVisible();
  await winner.getByRole('button', {name: 'Skoru kaydet'}).click();
  await expect(winner.getByText('Skor kaydedildi')).toBeVisible();
  await winner.getByRole('button', {name: 'Tamam'}).click();
  await expect(winner.getByText('Buse Ateş')).toBeVisible(); // whom he plays next
  await expect(winner.getByRole('button', {name: 'İtiraz et'})).toBeHidden(); // it was his own score

  await loser.getByRole('button', {name: 'Turnuva sayfasına git'}).click();
  await loser.getByRole('tab', {name: 'Maçlar'}).click();
  await loser.getByRole('button', {name: 'İtiraz et'}).click();
  await loser.getByRole('button', {name: 'İtiraz et'}).last().click();
  await expect(loser.getByText('İtirazın alındı')).toBeVisible();
  await loser.getByRole('button', {name: 'Tamam'}).click();
  await expect(loser.getByText('İtirazlı · yönetici kararı bekleniyor')).toBeVisible();
  await loser.getByRole('button', {name: 'Geri'}).click();
  await expect(loser).toHaveURL('/pelto-tournament');
  await winner.reload();
  await winner.getByRole('tab', {name: 'Maçlar'}).click();
  await expect(winner.getByText('Rakip bekleniyor')).toBeVisible();
  await expect(strongest.getByRole('tab', {name: 'Ağaç', selected: true})).toBeVisible(); // open since before the draw
});

test('the knockout comes before the groups that led to it', async ({browser}) => {
  const member = await openAs(browser, 'elif', '/pelto-tournament');
  await member.getByRole('button', {name: 'Kadıköy Sonbahar Kupası turnuvasını aç'}).click();
  await member.getByRole('tab', {name: 'Maçlar'}).click();
  const titles = member.getByText(/ FİNAL$|^FİNAL$|GRUP$/);
  await expect(titles.nth(2)).toHaveText('FİNAL');
  await expect(titles.nth(3)).toHaveText('1. GRUP');
});
