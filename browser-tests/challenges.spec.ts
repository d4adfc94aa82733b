import {expect, type Page} from '@playwright/test';
import {openAs, signedInMember, test} from './signIn';

/** A member's place in the ranking of their district. */
async function rankOf(page: Page): Promise<number> {
  const {id, headers} = await signedInMember(page);
  const answer = await page.request.post('/rest/v1/rpc/district_rank', {headers, data: {p_user: id}});
  return answer.json();
}

test('a member challenges another, who picks an hour, and both have a match', async ({browser}) => {
  const neighbours = [await openAs(browser, 'yasemin_karaca', '/'), await openAs(browser, 'esra.yalcin', '/')];
  const ranks = await Promise.all(neighbours.map(rankOf));
  const [above, below] = (ranks[0] ?? 0) < (ranks[1] ?? 0) ? neighbours : neighbours.reverse();
  if (!above || !below) throw new Error('There are two');
  const [upper, lower] = await Promise.all([signedInMember(above), signedInMember(below)]);

  await above.goto(`/challenge/${lower.id}`); // only those above are challenged
  await expect(above.getByText('Sadece sıralamada senden yukarıdaki oyunculara meydan okuyabilirsin.')).toBeVisible();

  await below.goto(`/player/${upper.id}`);
  await below.getByRole('button', {name: /adlı oyuncuya meydan oku$/}).click();
  await below.getByRole('button', {name: 'Başka bir zaman ekle'}).click();
  await below.getByRole('radio', {name: '20:30'}).last().click();
  const send = below.getByRole('button', {name: 'Meydan oku', exact: true});
  await send.click();
  await expect(below.getByText('Kortu yaz.')).toBeVisible();
  await below.getByRole('button', {name: 'Tamam'}).click();
  await below.getByPlaceholder('Örn. Caddebostan Tenis Kortları').fill('Burhan Felek Kort 2');
  await send.click();
  await expect(below.getByText('Meydan okuma gönderildi!')).toBeVisible();
  await below.getByRole('button', {name: 'Tamam'}).click();
  await expect(below.getByText('GÖNDERDİKLERİN (1/3)')).toBeVisible();

  await above.goto('/challenges');
  await above.getByRole('button', {name: 'Kabul et'}).click();
  await expect(above.getByText('Önce önerilen zamanlardan birini seç.')).toBeVisible();
  await above.getByRole('button', {name: 'Tamam'}).click();
  await above.getByRole('radio', {name: /20:30$/}).click();
  await above.getByRole('button', {name: 'Kabul et'}).click();
  await expect(above.getByText(/^Maç .* 20:30, Burhan Felek Kort 2\./)).toBeVisible();
  await above.getByRole('button', {name: 'Tamam'}).click();
  await expect(above.getByText(/sana meydan okudu$/)).toBeVisible();

  await below.getByRole('button', {name: 'Geri çek'}).click(); // too late: it was answered meanwhile
  await below.getByRole('button', {name: 'Geri çek'}).last().click();
  await expect(below.getByText('Bu meydan okuma zaten sonuçlandı.')).toBeVisible();
  await below.getByRole('button', {name: 'Tamam'}).click();
  await expect(below.getByText(/^Kabul edildi · .* 20:30$/)).toBeVisible();
});
