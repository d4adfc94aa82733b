/*
 * Takes a doubles match from its announcement to a settled lineup, with the owner and three
 * joiners each on their own page. The joiners ask for a team first, then the owner places them by
 * mouse drag or by two taps, and all four pages must show the same teams. The second test places a
 * player by touch, takes the owner out of the lineup and has the places drawn at random. Both
 * tests use filterBoard to reach the right match before anything else.
 */
import {expect, type Locator, type Page} from '@playwright/test';
import {filterBoard} from './filterBoard';
import {openAs, test} from './signIn';
import {touch} from './touch';

/** As a finger does it: quickly, and aslant from the first movement on. */
async function drag(page: Page, piece: Locator, place: Locator) {
  // A trial click presses nothing but waits until the piece is visible and no longer moving, so
  // the box read next is where it really is.
  await piece.click({trial: true}); // stands still
  const [from, to] = await Promise.all([piece.boundingBox(), place.boundingBox()]);
  if (!from || !to) throw new Error('The piece or its place is not there');
  const [x, y] = [from.x + from.width / 2, from.y + 33];
  await page.mouse.move(x, y);
  await page.mouse.down();
  // Five movements of a fifth of the way each, the last exactly on the goal: from x 100 to 200
  // they stop at 120, 140, 160, 180 and 200.
  for (let way = 0.2; way <= 1; way += 0.2) {
    await page.mouse.move(x + (to.x + 33 - x) * way, y + (to.y + 33 - y) * way);
    await page.waitForTimeout(16);
  }
  await page.mouse.up();
}

test.setTimeout(600_000); // four phones at once are much for a busy machine

test('an owner opens a match, drags who joined onto the court, and everybody sees the lineup', async ({browser}) => {
  const owner = await openAs(browser, 'kerem.aksoy', '/create-match?format=Çiftler', {hasTouch: false});
  const plan = owner.getByRole('button', {name: /Maçı planla/});
  await plan.click();
  await expect(owner.getByText('Kort bilgilerini doldur.')).toBeVisible();
  await owner.getByRole('button', {name: /Semtindeki tenis tesislerinden kort seç/}).click();
  await owner.getByRole('radio', {name: /^Özel kort/}).click();
  await owner.getByLabel('Kort veya tesis adı').fill('Fidanlık Kortları');
  await owner.getByRole('tab', {name: 'Kapalı kort'}).click();
  await owner.getByRole('tab', {name: 'Ben seçeceğim'}).click();
  const days = owner.getByRole('radio', {name: /^(Pazar|Pazartesi|Salı|Çarşamba|Perşembe|Cuma|Cumartesi), /});
  await days.nth(9).click();
  // Takes the first number and the three letters after it: a label with "14 Nisan" gives "14" and
  // "Nis". The board's filter wants capitals, and the Turkish locale makes that "NİS", where plain
  // upper case would give "NIS".
  const [, date = '', month = ''] = /(\d+) (...)/.exec((await days.nth(9).getAttribute('aria-label')) ?? '') ?? [];
  await plan.click();
  await expect(owner).toHaveURL(/\/matches$/);

  const joiners = await Promise.all(
    ['kaan.dogan', 'melis_duman', 'nehir.acar'].map(name => openAs(browser, name, '/matches')),
  );
  const [kaan, melis, nehir] = joiners as [Page, Page, Page];
  for (const page of [owner, ...joiners]) {
    await filterBoard(page, `${date} ${month.toLocaleUpperCase('tr')}`);
    // The owner's own page calls him "Sen", the others call him by name, so the pattern allows
    // both.
    await page.getByRole('button', {name: /^(Sen|Kerem A\.) ve Boş/}).click();
  }
  await kaan.getByRole('button', {name: /^İlan sahibinin takımına katıl/}).click();
  for (const page of [melis, nehir]) {
    await page
      .getByRole('button', {name: /^Rakip takıma katıl/})
      .first()
      .click();
  }

  await owner.getByRole('button', {name: 'Oyuncularını seç'}).click();
  await expect(owner.getByText('KATILMAK İSTEYENLER · 3')).toBeVisible();
  // Finds a player still waiting, whose label ends in "puan". Once on the court the label ends in
  // "kaldırmak için dokun", which is why the second drag of Nehir looks for that instead.
  const piece = (name: string) => owner.getByRole('button', {name: new RegExp(`^${name}.* puan$`)});
  const place = (team: number) => owner.getByRole('button', {name: `Takım ${team} boş yer`}).first();
  await drag(owner, piece('Nehir'), place(1));
  // Nehir asked for the opposing team, so the note shows while she stands in team 1 and goes when
  // she is moved to team 2.
  await expect(owner.getByText('T2 istemişti')).toBeVisible();
  await owner.setViewportSize({width: 1440, height: 900}); // on a laptop the court stands in the window's middle
  await drag(owner, owner.getByRole('button', {name: /^Nehir.* kaldırmak için dokun$/}), place(2));
  await expect(owner.getByText('T2 istemişti')).toBeHidden();
  await piece('Kaan').click(); // without a drag
  await place(1).click();
  // The owner holds one of the four places, so three are to be filled; Nehir and Kaan make two.
  await owner.getByRole('button', {name: 'Kadroyu onayla · 2/3'}).click();
  await expect(owner.getByText('Önce bütün yerleri doldur: 2/3.')).toBeVisible();
  await owner.getByRole('button', {name: 'Tamam'}).click();
  await drag(owner, piece('Melis'), place(2));
  await owner.getByRole('button', {name: 'Kadroyu onayla · 3/3'}).click();
  await owner.getByRole('button', {name: 'Onayla', exact: true}).click();
  await expect(owner.getByText('KADRO HAZIR!')).toBeVisible();
  // Has to follow the check that it was visible, since a message that has not come yet counts as
  // hidden too.
  await expect(owner.getByText('KADRO HAZIR!')).toBeHidden();

  for (const page of [owner, ...joiners]) {
    const settled = page.getByRole('button', {name: /^(Sen|Kerem A\.) & (Sen|Kaan D\.) ve /});
    // The two opponents may stand in either order, so each is looked for on its own.
    await expect(settled).toHaveAccessibleName(/(Sen|Nehir A\.)/);
    await expect(settled).toHaveAccessibleName(/(Sen|Melis D\.)/);
  }
});

test('an owner who steps out has all places drawn, goes on managing the court, and can call the match off', async ({
  browser,
}) => {
  const owner = await openAs(browser, 'elif', '/matches');
  await filterBoard(owner, 'Benim maçlarım');
  await owner.getByRole('button', {name: 'Oyuncularını seç'}).click();
  const joiner = owner.getByRole('button', {name: /^Kerem.* puan$/});
  await joiner.click({trial: true});
  const [from, to] = [
    await joiner.boundingBox(),
    await owner.getByRole('button', {name: 'Takım 1 boş yer'}).boundingBox(),
  ];
  if (!from || !to) throw new Error('The piece or its place is not there');
  // More across than up, where a browser would rather scroll, on a phone so slow that it tells of two movements
  await touch(owner, 200, share => {
    // Only 0, 0.5 and 1 come out: a share of 0.4 leaves the finger at its start, 0.75 holds it
    // halfway, and 1 puts it on the place.
    const told = Math.floor(share * 2) / 2;
    return [[from.x + 33 + (to.x - from.x) * told, from.y + 33 + (to.y - from.y) * told]];
  });
  await expect(owner.getByRole('button', {name: /^Kerem.* kaldırmak için dokun$/})).toBeVisible();
  await owner.getByRole('button', {name: 'Kendini kadrodan çıkar'}).click();
  await owner.getByRole('button', {name: 'Çıkar', exact: true}).click();
  // With the owner out, only Kerem is left on the court.
  await expect(owner.getByText('1/4 yer dolu')).toBeVisible();
  await owner.getByRole('button', {name: 'Rastgele seç'}).click();
  await owner.getByRole('button', {name: 'Rastgele oluştur'}).click();
  await expect(owner.getByText('RASTGELE SEÇİLDİ · MAÇ KESİNLEŞTİ')).toBeVisible();
  await expect(owner.getByText('Kadronu kur')).toBeHidden();
  await expect(owner.getByRole('button', {name: 'Kort sahibi: oyuncuları değiştir'}).first()).toBeVisible();
  await owner.getByRole('button', {name: 'İlanı sil'}).click();
  await owner.getByRole('button', {name: 'Sil', exact: true}).click();
  await expect(owner.getByRole('button', {name: 'İlanı sil'})).toBeHidden();
});
