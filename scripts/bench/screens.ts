import type {Page} from '@playwright/test';
import {addMatches, listingId} from './tools/addMatches.ts';
import {memberId} from './tools/addMembers.ts';
import {addRows} from './tools/addRows.ts';
import {type BenchBackend, type Measure, median} from './tools/measure.ts';
import {memberClient} from './tools/memberClient.ts';
import {onPhone} from './tools/onPhone.ts';
import {atRest, SLOWED, workDuring} from './tools/workDuring.ts';

const TIMES = 3;
const COURTS = 2000;

const addCourts = (backend: BenchBackend) =>
  addRows(
    backend,
    `insert into public.courts (name, city, district, status)
     select 'Moda Kortu ' || n, 'İstanbul', 'Kadıköy', 'approved' from generate_series(1, $1) n
     where not exists (select from public.courts)`,
    [COURTS],
  );

interface Answer {
  name: string;
  path: string;
  /** Brings the page to the moment before the member acts. */
  prepare?: (page: Page, round: number) => Promise<unknown>;
  /** Ends when the answer is on the screen. */
  act: (page: Page) => Promise<unknown>;
  /** How many answers that are. */
  answers?: number;
  /** In milliseconds */
  most: number;
}

const answer = ({name, path, prepare, act, answers = 1, most}: Answer): Measure => ({
  name: `${name}, processor slowed ${SLOWED} times`,
  goal: `at most ${most} ms of work`,
  async run(context) {
    await addMatches(context.few);
    await addCourts(context.few);
    const times: number[] = [];
    await onPhone(context, async phone => {
      // The backend answers with a thousand rows at most, and the app asks for fewer than this directory is to have
      await phone.route(/\/rest\/v1\/courts\?.*limit=/, async route => {
        const part = async (offset: number) => {
          const url = route
            .request()
            .url()
            .replace(/limit=\d+/, `limit=1000&offset=${offset}`);
          return (await route.fetch({url})).json();
        };
        await route.fulfill({json: [...(await part(0)), ...(await part(1000))]});
      });
      for (let round = 0; round < TIMES; round++) {
        const page = await phone.newPage();
        await page.goto(path);
        await atRest(page);
        await prepare?.(page, round);
        await atRest(page);
        times.push((await workDuring(page, () => act(page))) / answers);
        await page.close();
      }
    });
    const time = median(times);
    return {result: `${time.toFixed(0)} ms`, reached: time <= most};
  },
});

// Playwright's own ways to press and to find work long in the page, and would be measured too.
const press = (page: Page, selector: string) => page.evaluate(`document.querySelector('${selector}').click()`);
const shown = (page: Page, selector: string) =>
  page.evaluate(`new Promise(resolve => {
    const look = () => (document.querySelector('${selector}') ? resolve() : requestAnimationFrame(look));
    look();
  })`);

const typing = (name: string, path: string, field: string, text: string, prepare?: Answer['prepare']) =>
  answer({
    name: `A letter in the search of ${name}`,
    path,
    async prepare(page, round) {
      await prepare?.(page, round);
      await page.getByPlaceholder(field).focus();
    },
    async act(page) {
      for (const letter of text) {
        await page.keyboard.type(letter);
        await page.waitForTimeout(100); // the list answers after the field
      }
    },
    answers: text.length,
    most: 100,
  });

const PLACE = 'Rakip takıma katıl';
const openTicket = (page: Page, number: number) =>
  page
    .locator('[aria-expanded][aria-label^="Üye 1"]')
    .nth(number - 1)
    .click();

const joining: Measure = {
  name: `Somebody's joining shows to whoever looks at the match, processor slowed ${SLOWED} times`,
  goal: 'within a second',
  async run(context) {
    await addMatches(context.few);
    const times: number[] = [];
    await onPhone(context, async phone => {
      const page = await phone.newPage();
      await page.goto('/matches');
      await atRest(page);
      const devtools = await phone.newCDPSession(page);
      await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWED});
      for (let number = TIMES + 1; number <= 2 * TIMES; number++) {
        await openTicket(page, number);
        await atRest(page);
        const joiner = await memberClient(context.few, 2000 + number);
        const start = performance.now();
        const vote = {post_id: listingId(number), voter_id: memberId(2000 + number), vote: 'join'};
        await joiner.from('match_votes').insert(vote).throwOnError();
        await page.locator(`[aria-label^="${PLACE}"]`).waitFor({state: 'detached'}); // the last one at that side
        times.push(performance.now() - start);
      }
    });
    const time = median(times);
    return {result: `${time.toFixed(0)} ms`, reached: time <= 1000};
  },
};

export default [
  answer({
    name: 'Opening the ranking of 1,000 members',
    path: '/',
    act: async page => {
      await press(page, '[role=toolbar] [aria-label="Sıralama"]');
      await shown(page, '[aria-label$=" detayları"]');
    },
    most: 500,
  }),
  typing('1,000 ranked members', '/explore', 'Oyuncu ara', 'üye 123', async page => {
    await page.getByText('TÜRKİYE', {exact: true}).click();
    await page.getByRole('button', {name: 'Oyuncu ara'}).click();
  }),
  typing(`${COURTS.toLocaleString('en')} courts`, '/courts', 'Kort ya da semt ara', 'moda 12', page =>
    page.getByText('Tümü').click(),
  ),
  answer({
    name: 'The first tickets of a board of 300 matches',
    path: '/',
    act: async page => {
      await press(page, '[role=toolbar] [aria-label="Maçlar"]');
      await shown(page, '[aria-expanded]');
    },
    most: 500,
  }),
  answer({
    name: 'Joining a match',
    path: '/matches',
    prepare: (page, round) => openTicket(page, round + 1),
    act: async page => {
      await press(page, `[aria-label^="${PLACE}"]`);
      await shown(page, '[aria-label="Katılımı geri al"]');
    },
    most: 100,
  }),
  joining,
];
