import pg from 'pg';
import type {BenchBackend} from './measure.ts';

const SIZE = 8;

export const groupId = (number: number) => `20000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

/** Puts the first members into groups of eight, each with 500 messages. Does nothing the second time. */
export async function addGroups({database}: BenchBackend, members: number) {
  const client = new pg.Client(database);
  await client.connect();
  await client.query(`
    begin;
    set local session_replication_role = replica; -- nobody is told
    create temporary table seats on commit drop as
      select ('20000000-0000-4000-8000-' || lpad((1 + (n - 1) / ${SIZE})::text, 12, '0'))::uuid as group_id,
        ('00000000-0000-4000-8000-' || lpad(n::text, 12, '0'))::uuid as user_id, n
      from generate_series(1, ${members}) n;
    insert into public.chat_groups (id, name, owner_id) select group_id, 'Grup', min(user_id::text)::uuid from seats group by 1
    on conflict do nothing;
    insert into public.chat_group_members (group_id, user_id) select group_id, user_id from seats on conflict do nothing;
    insert into public.chat_group_messages (group_id, user_id, body, created_at)
    select group_id, user_id, 'Mesaj ' || line || repeat(' yarın akşam', line % 9), now() - interval '2 days'
    from seats, generate_series(1, 500) line where line % ${SIZE} = n % ${SIZE}
      and not exists (select from public.chat_group_messages m where m.group_id = seats.group_id);
    commit;
    analyze;`);
  await client.end();
}
