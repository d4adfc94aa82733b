import type {BrowserContext} from '@playwright/test';
import type {SupabaseClient} from '@supabase/supabase-js';
import {addGroups, groupId} from './tools/addGroups.ts';
import {memberId} from './tools/addMembers.ts';
import {type Context, type Measure, median} from './tools/measure.ts';
import {memberClient} from './tools/memberClient.ts';
import {onPhone} from './tools/onPhone.ts';
import {atRest, SLOWED, workDuring} from './tools/workDuring.ts';

const MEMBERS = 200;
const MESSAGES = 40;

/** Joins a feed and waits until it tells of rows. */
const hear = (
  client: SupabaseClient,
  name: string,
  table: string,
  filter?: string,
  onRow: (row: {id: number}) => void = () => {},
) =>
  new Promise<void>((resolve, reject) =>
    client
      .channel(name)
      .on('postgres_changes', {event: 'INSERT', schema: 'public', table, ...(filter && {filter})}, change =>
        onRow(change.new as {id: number}),
      )
      .on(
        'system',
        {},
        ({extension, status}) =>
          extension === 'postgres_changes' && (status === 'ok' ? resolve() : reject(new Error(name))),
      )
      .subscribe(),
  );

const delivery: Measure = {
  name: `A message reaches an open group chat, ${MEMBERS} members connected`,
  goal: 'within 200 ms',
  async run({few}) {
    await addGroups(few, MEMBERS);
    const clients = await Promise.all(Array.from({length: MEMBERS}, (_, index) => memberClient(few, index + 1)));
    let arrived = (_: {id: number}) => {};
    await Promise.all(
      clients.map(async (client, index) => {
        const me = memberId(index + 1);
        await hear(client, `inbox-${me}`, 'messages', `recipient_id=eq.${me}`);
        await hear(client, `notifications-${me}`, 'notifications', `user_id=eq.${me}`);
        await hear(client, `my-groups-${me}`, 'chat_group_messages');
      }),
    );
    const [reader, writer] = [clients[0], clients[1]] as [SupabaseClient, SupabaseClient];
    await hear(reader, `group-${groupId(1)}`, 'chat_group_messages', `group_id=eq.${groupId(1)}`, row => arrived(row));
    const delays: number[] = [];
    for (let count = 0; count < MESSAGES; count++) {
      await new Promise(resolve => setTimeout(resolve, 150 + Math.random() * 100)); // members don't write in step with the feed
      const heard = new Promise<unknown>(resolve => {
        arrived = resolve;
      });
      const start = performance.now();
      await writer.rpc('send_group_message', {p_group: groupId(1), p_body: `Top sende (${count})`}).throwOnError();
      await heard;
      delays.push(performance.now() - start);
    }
    for (const client of clients) client.realtime.disconnect();
    const delay = median(delays);
    return {result: `${delay.toFixed(0)} ms (longest ${Math.max(...delays).toFixed(0)} ms)`, reached: delay <= 200};
  },
};

const TEXT = 'Ben de geliyorum, top bende.';

const typing: Measure = {
  name: `Typing a letter in a chat of 500 messages, processor slowed ${SLOWED} times`,
  goal: 'at most 50 ms of work',
  async run(context: Context) {
    await addGroups(context.few, MEMBERS);
    const times: number[] = [];
    await onPhone(context, async phone => {
      for (let round = 0; round < 3; round++) times.push(await workPerLetter(phone));
    });
    const time = median(times);
    return {result: `${time.toFixed(0)} ms`, reached: time <= 50};
  },
};

async function workPerLetter(phone: BrowserContext): Promise<number> {
  const page = await phone.newPage();
  await page.goto(`/messages/group/${groupId(1)}`);
  await page.getByText('Mesaj').first().waitFor();
  await atRest(page);
  await page.getByPlaceholder('Gruba yaz…').focus();
  const time = await workDuring(page, async () => {
    for (const letter of TEXT) {
      await page.keyboard.press(letter);
      await page.waitForTimeout(60);
    }
  });
  await page.close();
  return time / TEXT.length;
}

export default [delivery, typing];
