import type {BrowserContext} from '@playwright/test';
import pg from 'pg';
import {mainRead} from './tools/mainRead.ts';
import {type BenchBackend, type Context, type Measure, median} from './tools/measure.ts';
import {onPhone} from './tools/onPhone.ts';
import {SLOWED} from './tools/workDuring.ts';

const TIMES = 3;
const MATCHES = 12;
const matchId = (number: number) => `10000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

/** A poll for every 50 members, so that either district has more than the app shows, matches tonight of which every tenth member has predicted each, and one that was played. */
const fill = (backend: BenchBackend) => {
  filled.set(backend.url, filled.get(backend.url) ?? addData(backend));
  return filled.get(backend.url);
};
const filled = new Map<string, Promise<void>>();

async function addData({database}: BenchBackend) {
  const client = new pg.Client(database);
  await client.connect();
  await client.query(`
    begin;
    set local session_replication_role = replica; -- nobody is told, and nobody joins
    create temporary table crowd on commit drop as
      select id, city, district, row_number() over (order by id) as number from public.profiles;
    insert into public.match_polls (owner_id, city, district, format, poll_date, slots, closes_at, created_at)
    select id, city, district, 'Tekler', '31.12.2099', '{18:00,19:00,20:00}', now() + number * interval '1 minute',
      now() - interval '1 day' -- new ones would be announced to the whole district
    from crowd where number % 50 = 7;
    insert into public.match_poll_votes (poll_id, user_id, slot)
    select poll.id, voter.id, '19:00' from (select id, row_number() over (order by closes_at) as place from public.match_polls) poll
    join crowd voter on voter.number between poll.place * 4 and poll.place * 4 + 29;

    insert into public.match_posts (id, owner_id, format, city, district, venue, match_date, match_time, expires_at, status, selected_ids, roster_confirmed_at)
    select ('10000000-0000-4000-8000-' || lpad(match::text, 12, '0'))::uuid, owner.id, 'Tekler', owner.city, owner.district, 'Moda', '31.12.2026', '19:00',
      now() + interval '1 day', case when match = 0 then 'completed' else 'open' end, array[rival.id], now()
    from generate_series(0, ${MATCHES}) match join crowd owner on owner.number = match + 1 join crowd rival on rival.number = match + 101;
    insert into public.match_results (post_id, reporter_id, opponent_id, format, winner_id, score, status, confirmed_at, played_at)
    select id, owner_id, selected_ids[1], format, owner_id, '6-4 6-4', 'confirmed', now(), now() from public.match_posts where status = 'completed';
    insert into public.match_predictions (post_id, user_id, side)
    select post.id, fan.id, case when number % 3 = 0 then 'A' else 'B' end
    from public.match_posts post join crowd fan on number % 10 = 0 where status = 'open';
    insert into private.prediction_counts
    select post_id, count(*) filter (where side = 'A'), count(*) filter (where side = 'B') from public.match_predictions group by post_id;
    commit;
    analyze;`);
  await client.end();
}

const filledFirst = (measure: Measure): Measure => ({
  ...measure,
  async run(context) {
    await fill(context.few);
    await fill(context.many);
    return measure.run(context);
  },
});

/** Milliseconds from the press on "Paylaş" until the system gets the picture, with a sheet that was just opened. */
async function timeToShare(phone: BrowserContext): Promise<number> {
  const page = await phone.newPage();
  await page.goto('/faq');
  const prompt = page.getByRole('button', {name: 'Maç kartını paylaş'});
  await prompt.waitFor();
  await page.waitForTimeout(500); // the app takes no tap on what only just came
  await prompt.click();
  const share = page.getByRole('button', {name: 'Paylaş', exact: true});
  await share.waitFor();
  await page.waitForTimeout(1000); // a member looks at the card first
  const devtools = await phone.newCDPSession(page);
  await devtools.send('Emulation.setCPUThrottlingRate', {rate: SLOWED});
  // As a text, since the loader of these scripts gives functions a helper that the page doesn't have
  await page.evaluate(`{
    navigator.canShare = () => true;
    window.shared = new Promise(resolve => {
      navigator.share = async () => resolve(performance.now() - pressed);
    });
    let pressed;
    addEventListener('click', () => { pressed ??= performance.now(); }, true);
  }`);
  await share.click();
  const time = await page.evaluate<number>('shared');
  await page.close();
  return time;
}

const card: Measure = {
  name: `A match card is ready to share, processor slowed ${SLOWED} times`,
  goal: 'under 1.5 s',
  async run(context: Context) {
    const times: number[] = [];
    await onPhone(context, async phone => {
      const prompt = {
        id: 1,
        actor_id: null,
        kind: 'share_prompt',
        title: '',
        body: '',
        link: `/matches?post=${matchId(0)}`,
      };
      await phone.route('**/rest/v1/rpc/newest_notifications*', route =>
        route.fulfill({json: [{...prompt, created_at: new Date().toISOString(), read_at: null}]}),
      );
      for (let round = 0; round < TIMES; round++) times.push(await timeToShare(phone));
    });
    const time = median(times) / 1000;
    return {result: `${time.toFixed(2)} s`, reached: time < 1.5};
  },
};

export default [
  mainRead('The open polls of a district', client =>
    client
      .from('match_polls')
      .select(
        `id, owner_id, city, district, format, poll_date, slots, venue, note, closes_at,
        owner:profiles!match_polls_owner_id_fkey(full_name),
        votes:match_poll_votes(slot, user_id, voter:profiles!match_poll_votes_user_id_fkey(full_name, avatar_url)),
        declines:match_poll_declines(user_id, reason, who:profiles!match_poll_declines_user_id_fkey(full_name, avatar_url)),
        likes:match_poll_likes(user_id), comments:match_poll_comments(id)`,
      )
      .gt('closes_at', new Date().toISOString())
      .eq('city', 'İstanbul')
      .eq('district', 'Kadıköy')
      .order('closes_at')
      .limit(20)
      .order('created_at', {referencedTable: 'votes'})
      .order('created_at', {referencedTable: 'declines'}),
  ),
  mainRead("The predictions of the day's matches", client =>
    client.rpc('prediction_counts', {p_posts: Array.from({length: MATCHES}, (_, match) => matchId(match + 1))}),
  ),
  card,
].map(filledFirst);
