import {expect, type Locator, type Page} from '@playwright/test';
import pg from 'pg';
import {openAs, signedInMember, signIn, test} from './signIn';
import {touch} from './touch';

async function middle(button: Locator) {
  const box = await button.boundingBox();
  if (!box) throw new Error('The button is not there');
  return [box.x + box.width / 2, box.y + box.height / 2] as const;
}

/** A finger that presses a button and then, in the same place, whatever comes there within two seconds, as soon as it comes. */
async function tapHastily(page: Page, button: Locator) {
  await button.click({trial: true});
  await page.waitForTimeout(500);
  const box = await button.boundingBox();
  if (!box) throw new Error('The button is not there');
  await page.evaluate(
    async ([x, y]) => {
      const tap = {bubbles: true, cancelable: true, clientX: x, clientY: y, detail: 1};
      let last: Element | null = null;
      for (const end = Date.now() + 2000; Date.now() < end; await new Promise(requestAnimationFrame)) {
        const under = document.elementFromPoint(x, y);
        if (under !== last) under?.dispatchEvent(new MouseEvent('click', tap));
        last = under;
      }
    },
    [box.x + box.width / 2, box.y + box.height / 2] as const,
  );
}

test('a hasty finger deletes no account', async ({page}) => {
  await signIn(page, undefined, '/profile');
  await page.getByRole('button', {name: 'Menüyü aç'}).click();
  // Below it lies the dock's ball, which the closing menu uncovers before it is gone
  await tapHastily(page, page.getByRole('button', {name: 'Hesabımı sil'}));
  await expect(page.getByRole('dialog', {name: 'Maç yap'})).toHaveCount(0);
  await tapHastily(page, page.getByRole('button', {name: 'Devam'}));
  await expect(page.getByRole('alertdialog', {name: 'Emin misin?'})).toBeVisible();
});

test('a button at rest is taken at the first tap, though the page has just changed elsewhere', async ({page}) => {
  await signIn(page, undefined, '/profile');
  await page.getByRole('button', {name: 'Menüyü aç'}).click();
  await page.getByRole('button', {name: 'Mesaj ayarları'}).evaluate(async (button: HTMLElement) => {
    const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));
    await wait(700); // the menu has slid in
    document.body.append(document.createElement('i'));
    await wait(200);
    button.dispatchEvent(new MouseEvent('click', {bubbles: true, cancelable: true, detail: 1}));
  });
  await expect(page).toHaveURL(/\/message-settings$/);
});

test('a button that was only scrolled is taken, though the page has grown above it and just changed elsewhere', async ({
  page,
}) => {
  await signIn(page, undefined, '/explore');
  await page.getByRole('tab', {name: 'TÜRKİYE'}).click();
  await page.getByRole('button', {name: /^6 /}).evaluate(async (row: HTMLElement) => {
    const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms));
    let list = row;
    while (getComputedStyle(list).overflowY !== 'auto') list = list.parentElement as HTMLElement;
    list.scrollTop = 150;
    await wait(1000);
    const above = document.createElement('div');
    above.style.height = '300px';
    list.firstElementChild?.prepend(above);
    await wait(1000);
    list.scrollTop += 90;
    document.body.append(document.createElement('i'));
    await wait(100);
    row.dispatchEvent(new MouseEvent('click', {bubbles: true, cancelable: true, detail: 1}));
  });
  await expect(page).toHaveURL(/\/player\//);
});

test('a hasty finger confirms one result, not the next one too', async ({browser}) => {
  const page = await openAs(browser, 'gizem.ucar', '/matches');
  const {id} = await signedInMember(page);
  const database = new pg.Client(process.env.TEST_DATABASE);
  await database.connect();
  await database.query(
    `insert into match_results (reporter_id, opponent_id, format, winner_id, score, played_at, awaiting_ids)
     select id, $1, 'Tekler', id, '6-1 6-2', now() - interval '1 day', array[$1::uuid]
     from profiles where username in ('kaan.dogan', 'melis_duman', 'nehir.acar')`,
    [id],
  );
  await database.end();
  await page.reload();
  const confirm = page.getByRole('button', {name: 'ONAYLA'});
  await expect(confirm).toHaveCount(3);
  await tapHastily(page, confirm.first());
  await expect(confirm).toHaveCount(2);
});

test('the ball of the dock does not open under the finger that planned a match', async ({page}) => {
  await signIn(page, 'sibel.avci@pelto.example', '/matches');
  const ball = await page.getByRole('button', {name: 'Maç yap'}).boundingBox();
  await page.goto('/create-match?venue=Fidanlık Kortları');
  const plan = page.getByRole('button', {name: /Maçı planla/});
  await plan.scrollIntoViewIfNeeded();
  const button = await plan.boundingBox();
  if (!ball || !button) throw new Error('The ball or the button is not there');
  await page.mouse.move(195, 400);
  await page.mouse.wheel(0, button.y + button.height / 2 - (ball.y + ball.height / 2));
  await tapHastily(page, plan);
  await expect(page).toHaveURL(/\/matches$/);
  await expect(page.getByRole('dialog', {name: 'Maç yap'})).toHaveCount(0);
});

test('the way back stands from the first picture of a page on', async ({page}) => {
  await signIn(page, undefined, '/faq');
  const {headers} = await signedInMember(page);
  const drawn = '/rest/v1/tournaments?select=id&draw_started_at=not.is.null&limit=1';
  const [{id}] = await (await page.request.get(drawn, {headers})).json();
  const player = '10000000-0000-4000-8000-000000000050';
  for (const [path, loaded] of [
    [`/player/${player}`, page.getByRole('button', {name: 'Takip et'})],
    [`/messages/${player}`, page.getByPlaceholder('Mesaj yaz…')],
    [`/tournament/draw/${id}`, page.getByText('Eşleşmeler belli oldu')],
  ] as const) {
    const answers: (() => void)[] = [];
    await page.route('**/rest/v1/**', route => void answers.push(() => route.fallback()));
    await page.goto(path);
    const back = await page.getByRole('button', {name: 'Geri', exact: true}).elementHandle();
    await page.unroute('**/rest/v1/**');
    for (const answer of answers) answer();
    await expect(loaded).toBeVisible();
    expect(await back?.evaluate(button => button.isConnected)).toBe(true);
  }
});

test('a prediction that moves while the news scrolls by itself takes no tap, but a key, which presses once', async ({
  page,
}) => {
  await signIn(page);
  const predictions = page.getByRole('tab', {name: /Kim kazanır/});
  await predictions.press('Space');
  await expect(predictions).toHaveAttribute('aria-selected', 'true');

  const prediction = page.getByRole('button', {name: /kazanır, yüzde/}).first();
  await prediction.click({trial: true});
  const isPicked = async () => (await prediction.getAttribute('aria-pressed')) === 'true';
  const atFirst = await isPicked();
  /** Whether it takes a click of a finger (1) or of a screen reader (0) just after it has moved. */
  const takes = (detail: number) =>
    prediction.evaluate(async (button, kind) => {
      await new Promise(scrolls => addEventListener('scroll', scrolls, {capture: true, once: true}));
      const above = document.createElement('div');
      above.style.height = '80px';
      button.before(above);
      await new Promise(resolve => setTimeout(resolve, 100));
      return button.dispatchEvent(new MouseEvent('click', {bubbles: true, cancelable: true, detail: kind}));
    }, detail);
  expect([await takes(1), await isPicked()]).toEqual([false, atFirst]);
  expect([await takes(0), await isPicked()]).toEqual([true, !atFirst]);

  await page.waitForTimeout(500);
  await prediction.focus();
  for (let held = 0; held < 7; held++) {
    await page.keyboard.down('Enter');
    await page.waitForTimeout(100);
  }
  await page.keyboard.up('Enter');
  expect(await isPicked()).toBe(atFirst);
});

test('a practised thumb goes back and on to another tab, where the ball still waits', async ({page}) => {
  await signIn(page, undefined, '/profile');
  const ball = await middle(page.getByRole('button', {name: 'Maç yap'}));
  const ranking = await middle(page.getByRole('button', {name: 'Sıralama', exact: true}));
  await page.getByRole('button', {name: 'Bildirimler'}).click();
  await page.getByRole('button', {name: 'Geri'}).click();
  await page.evaluate(async ([x, y]) => {
    const {lastClick} = window as {lastClick?: Event};
    const at = (lastClick?.timeStamp ?? 0) + 350;
    const dock = () => document.elementFromPoint(x, y)?.closest('[role=toolbar]');
    while (!dock() || performance.now() < at) await new Promise(requestAnimationFrame);
    const tap = new MouseEvent('click', {bubbles: true, cancelable: true, detail: 1});
    Object.defineProperty(tap, 'timeStamp', {value: at}); // a busy machine comes to it later
    document.elementFromPoint(x, y)?.dispatchEvent(tap);
  }, ball);
  await page.touchscreen.tap(...ranking);
  await expect(page).toHaveURL(/\/explore$/);
  await expect(page.getByRole('dialog', {name: 'Maç yap'})).toHaveCount(0);
});

test('a hasty finger answers one question of the level test, not the next one unread', async ({page}) => {
  await signIn(page, undefined, '/level-test');
  await tapHastily(page, page.getByRole('radio').first());
  await expect(page.getByText('2/6')).toBeVisible();
  await page.getByRole('radio').first().press('Space');
  await expect(page.getByText('3/6')).toBeVisible();
});

test('a finger that trembles chooses, and one that a call takes away does not', async ({page}) => {
  await signIn(page);
  const predictions = page.getByRole('tab', {name: /Kim kazanır/});
  const polls = page.getByRole('tab', {name: /Maç anketleri/});
  await expect(polls).toHaveAttribute('aria-selected', 'true'); // until they come, the predictions are shown
  await predictions.click({trial: true});
  const [x, y] = await middle(predictions);
  await touch(page, 100, share => [[x + 6 * share, y + 2 * share]]);
  await expect(predictions).toHaveAttribute('aria-selected', 'true');

  const tab = (name: string) => page.getByRole('button', {name, exact: true});
  for (const [from, to] of [
    [predictions, polls],
    [tab('Ana sayfa'), tab('Sıralama')],
  ] as const) {
    const [[left, top], [right]] = [await middle(from), await middle(to)];
    await touch(page, 200, share => [[left + (right - left) * share, top]], 'touchCancel');
  }
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/\/$/);
  await expect(predictions).toHaveAttribute('aria-selected', 'true');
});

test('a quick drag chooses though it goes aslant', async ({page}) => {
  await signIn(page, undefined, '/poll/new');
  const doubles = page.getByRole('tab', {name: 'Çiftler'});
  await doubles.click({trial: true});
  const [[x, y], [end]] = [await middle(page.getByRole('tab', {name: 'Tekler'})), await middle(doubles)];
  await touch(page, 150, share => [[x + (end - x) * share, y + Math.min(100 * share, 20)]]);
  await expect(doubles).toHaveAttribute('aria-selected', 'true');
});
