import type {Frame, Page} from '@playwright/test';
import {addGroups, groupId} from './tools/addGroups.ts';
import {addMatches} from './tools/addMatches.ts';
import {memberId} from './tools/addMembers.ts';
import {addRows} from './tools/addRows.ts';
import {type BenchBackend, type Context, type Measure, median} from './tools/measure.ts';
import {onPhone} from './tools/onPhone.ts';
import {atRest, SLOWED} from './tools/workDuring.ts';

const TIMES = 3;
const MEMBERS = 1000;
const ME = memberId(1);

/** A list of 1,000 members is the follower list of one whom all of them follow. */
const addFollowers = (backend: BenchBackend) =>
  addRows(
    backend,
    `insert into public.follows (follower_id, following_id)
     select id, $1 from public.profiles where id <> $1 order by id limit $2 on conflict do nothing`,
    [ME, MEMBERS],
  );

/** A match whose owner, member 1, chooses among eight who want to play */
const addLineup = (backend: BenchBackend) =>
  addRows(
    backend,
    `with listing as (
       insert into public.match_posts (owner_id, format, venue, match_date, match_time, expires_at, pick_mode)
       select $1, 'Çiftler', 'Kort', to_char(starts, 'DD.MM.YYYY'), '18:00', starts, 'manual'
       from (select now() + interval '5 days' as starts) day
       where not exists (select from public.match_posts where owner_id = $1 and pick_mode = 'manual') returning id
     )
     insert into public.match_votes (post_id, voter_id, vote) select id, unnest($2::uuid[]), 'join' from listing`,
    [ME, Array.from({length: 8}, (_, joiner) => memberId(joiner + 2))],
  );

/** How many pictures a second a page, or a frame in it, draws while something happens. */
async function framesDuring(page: Page | Frame, act: () => Promise<unknown>): Promise<number> {
  // As a text, since the loader of these scripts gives functions a helper that the page doesn't have
  await page.evaluate(`{
    const frames = (window.frameTimes = []);
    requestAnimationFrame(function next(time) {
      frames.push(time);
      requestAnimationFrame(next);
    });
  }`);
  await act();
  const times = await page.evaluate<number[]>('frameTimes');
  return ((times.length - 1) * 1000) / ((times.at(-1) ?? 0) - (times[0] ?? 0));
}

// What moves is found by its place: a search for its name would run in the page, and be measured too.
async function dragPill(page: Page) {
  await page.mouse.move(52, 800);
  await page.mouse.down();
  for (let step = 0; step <= 80; step++) {
    await page.mouse.move(195 - 143 * Math.cos((step * Math.PI) / 20), 800); // twice there and back
    await page.waitForTimeout(12);
  }
  await page.mouse.up();
}

type Point = {x: number; y: number};

/** What fingers on the page do: none, one or two of them. */
async function fingersOn(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: Point[]) =>
    devtools.send('Input.dispatchTouchEvent', {type, touchPoints: points.map((point, id) => ({...point, id}))});
}

/** Quick strokes of a thumb, 8,000 points in all */
async function swipe(page: Page, heights: number[]) {
  const touch = await fingersOn(page);
  for (let stroke = 0; stroke < 14; stroke++) {
    for (const [place, y] of heights.entries()) {
      await touch(place ? 'touchMove' : 'touchStart', {x: 195, y});
      await page.waitForTimeout(12);
    }
    await touch('touchEnd');
  }
}
const STROKE = [700, 690, 600, 510, 420, 330, 240, 150];
const scrollList = (page: Page) => swipe(page, STROKE);
/** Up into what was written earlier */
const readBack = (page: Page) => swipe(page, STROKE.toReversed());

const rankCountry = (page: Page) => page.getByText('TÜRKİYE', {exact: true}).tap();

async function pinch(page: Page) {
  const touch = await fingersOn(page);
  const apart = (distance: number) => [195 - distance, 195 + distance].map(x => ({x, y: 400}));
  await touch('touchStart', ...apart(20));
  for (let step = 0; step <= 100; step++) {
    await touch('touchMove', ...apart(90 - 70 * Math.cos((step * Math.PI) / 25))); // twice closer and back
    await page.waitForTimeout(12);
  }
  await touch('touchEnd');
}

const openLineup = (page: Page) => page.getByRole('button', {name: 'Oyuncularını seç'}).click();

async function dragPiece(page: Page) {
  await page.mouse.move(130, 620);
  await page.mouse.down();
  for (let step = 0; step <= 120; step++) {
    const turn = (Math.max(0, step - 30) * Math.PI) / 45; // up to the court, then twice around it and over its places
    await page.mouse.move(195 - 65 * Math.cos(turn), 620 - Math.min(step, 30) * 11 + 90 * Math.sin(turn));
    await page.waitForTimeout(12);
  }
  await page.mouse.move(123, 180);
  await page.mouse.up();
  await page.getByText('1/3 yer dolu').waitFor(); // or nothing was dragged
}

async function openLauncher(page: Page) {
  await page.mouse.click(195, 800);
  await page.waitForTimeout(1400);
}

type Act = (page: Page) => Promise<void>;

/** `prepare` brings the page, on which `ready` stands, to what is measured. */
const smoothness = (name: string, path: string, ready: string, act: Act, prepare?: Act): Measure => ({
  name: `${name}, processor slowed ${SLOWED} times`,
  goal: 'at least 50 of 60 pictures a second',
  async run(context: Context) {
    await addFollowers(context.few);
    await addGroups(context.few, 8);
    await addLineup(context.few);
    await addMatches(context.few);
    const [busy, idle]: [number[], number[]] = [[], []];
    await onPhone(context, async phone => {
      // The app asks for fewer rows than this list is to have
      await phone.route(/\/rest\/v1\/follows\?.*limit=/, route =>
        route.continue({
          url: route
            .request()
            .url()
            .replace(/limit=\d+/, `limit=${MEMBERS}`),
        }),
      );
      for (let round = 0; round < TIMES; round++) {
        const page = await phone.newPage();
        await page.goto(path);
        await page.getByText(ready).first().waitFor();
        await atRest(page);
        await prepare?.(page);
        await atRest(page);
        const [map] = page.mainFrame().childFrames(); // the region map works in a frame and a process of its own
        const moving = map ?? page;
        const devtools = await phone.newCDPSession(moving);
        await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWED});
        idle.push(await framesDuring(moving, () => page.waitForTimeout(1000)));
        busy.push(await framesDuring(moving, () => act(page)));
        await page.close();
      }
    });
    const [frames, most] = [median(busy), median(idle)];
    return {
      result: `${frames.toFixed(0)} pictures a second, ${most.toFixed(0)} when nothing moves`,
      reached: frames >= (50 / 60) * most,
    };
  },
});

export default [
  smoothness("Dragging the dock's pill", '/', 'Maç yap', dragPill),
  smoothness(`Scrolling ${MEMBERS.toLocaleString('en')} members`, `/follows/${ME}`, '@uye', scrollList),
  smoothness('Scrolling a chat of 500 messages', `/messages/group/${groupId(1)}`, 'Mesaj', readBack),
  smoothness('Scrolling the feed of 50 posts', '/', 'Gönderi', scrollList),
  smoothness('Opening the match modes', '/', 'Maç yap', openLauncher),
  smoothness(
    `Scrolling the ranking of ${MEMBERS.toLocaleString('en')} members`,
    '/explore',
    'Filtrele',
    scrollList,
    rankCountry,
  ),
  smoothness('Scrolling a board of 300 matches', '/matches', 'AÇIK İLANLAR', scrollList),
  smoothness('Zooming the region map with two fingers', '/map-selection', 'Şehrini haritadan seç', pinch),
  smoothness('Dragging a player onto the court', '/matches', 'Oyuncu seç', dragPiece, openLineup),
];
