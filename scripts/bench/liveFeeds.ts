import type {SupabaseClient} from '@supabase/supabase-js';
import pg from 'pg';
import {memberId} from './tools/addMembers.ts';
import {type BenchBackend, type Context, MEMORY_PATH, type Measure, median} from './tools/measure.ts';
import {memberClient} from './tools/memberClient.ts';

const MEMBERS = 200;
const MESSAGES = 50;

/** Joins the feeds that the app keeps open for a signed-in member. */
function listen(client: SupabaseClient, me: string, onMessage: (body: string) => void): Promise<void> {
  const joined = (channel: ReturnType<SupabaseClient['channel']>) =>
    new Promise<void>((resolve, reject) =>
      channel.subscribe((status, error) => (status === 'SUBSCRIBED' ? resolve() : reject(error ?? new Error(status)))),
    );
  const rows = {schema: 'public', table: 'messages'};
  return Promise.all([
    joined(
      client
        .channel(`inbox-${me}`)
        .on('postgres_changes', {event: 'INSERT', filter: `recipient_id=eq.${me}`, ...rows}, change =>
          onMessage(change.new.body),
        )
        .on('postgres_changes', {event: 'UPDATE', filter: `sender_id=eq.${me}`, ...rows}, () => {})
        .on('postgres_changes', {event: 'UPDATE', filter: `recipient_id=eq.${me}`, ...rows}, () => {}),
    ),
    joined(
      client
        .channel(`notifications-${me}`)
        .on(
          'postgres_changes',
          {event: 'INSERT', schema: 'public', table: 'notifications', filter: `user_id=eq.${me}`},
          () => {},
        ),
    ),
  ]).then(() => {});
}

const memoryOf = async ({url}: BenchBackend): Promise<number> => (await fetch(url + MEMORY_PATH)).json();

export default {
  name: `Live feeds, ${MEMBERS} members connected`,
  goal: 'a message arrives within 200 ms, 20 MB of memory at most',
  async run({few}: Context) {
    const before = await memoryOf(few);
    const clients = await Promise.all(Array.from({length: MEMBERS}, (_, index) => memberClient(few, index + 1)));
    const arrived = new Map<string, (time: number) => void>();
    await Promise.all(
      clients.map((client, index) =>
        listen(client, memberId(index + 1), body => arrived.get(body)?.(performance.now())),
      ),
    );
    const database = new pg.Client(few.database);
    await database.connect();
    const delays: number[] = [];
    for (let count = 0; count < MESSAGES; count++) {
      await new Promise(resolve => setTimeout(resolve, Math.random() * 100)); // members don't write in step with the feed
      const body = `Yarın oynayalım mı? (${count})`;
      const heard = new Promise<number>(resolve => arrived.set(body, resolve));
      const [sender, recipient] = [1 + (count % MEMBERS), 1 + ((count * 7 + 3) % MEMBERS)];
      await database.query('insert into public.messages (sender_id, recipient_id, body) values ($1, $2, $3)', [
        memberId(sender),
        memberId(recipient),
        body,
      ]);
      const sent = performance.now();
      delays.push((await heard) - sent);
    }
    const memory = ((await memoryOf(few)) - before) / 1024 / 1024;
    await database.end();
    const delay = median(delays);
    return {
      result: `${delay.toFixed(0)} ms (longest ${Math.max(...delays).toFixed(0)} ms), ${memory.toFixed(1)} MB`,
      reached: delay <= 200 && memory <= 20,
    };
  },
} satisfies Measure;
