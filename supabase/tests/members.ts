import pg from 'pg';
import type {MemberDatabase} from './asMember';

/** The members that every test of the schema finds. Each is signed up, confirmed and has 1000 points. */
export const AYSE = '00000000-0000-4000-8000-00000000000a';
export const BORA = '00000000-0000-4000-8000-00000000000b';
export const CAN = '00000000-0000-4000-8000-00000000000c';
export const DENIZ = '00000000-0000-4000-8000-00000000000d';
export const ECE = '00000000-0000-4000-8000-00000000000e';
/** The one operator. */
export const OPERATOR = '00000000-0000-4000-8000-00000000000f';

const names = {
  [AYSE]: 'Ayşe Ak',
  [BORA]: 'Bora Bal',
  [CAN]: 'Can Cem',
  [DENIZ]: 'Deniz Dal',
  [ECE]: 'Ece Er',
  [OPERATOR]: 'Ozan Oy',
};

export async function addTestMembers(address: string) {
  const client = new pg.Client(address);
  await client.connect();
  for (const [id, name] of Object.entries(names)) {
    const username = name.split(' ')[0]?.replace('ş', 's').toLowerCase();
    const typed = {full_name: name, username, age: 30, city: 'İstanbul', district: 'Kadıköy'};
    await client.query(
      'insert into auth.users (id, email, email_confirmed_at, raw_user_meta_data) values ($1, $2, now(), $3)',
      [id, `${username}@example.com`, typed],
    );
  }
  await client.query('insert into app_admins (user_id) values ($1)', [OPERATOR]);
  await client.end();
}

/** A hundred members more than the tests usually need. */
export const addCrowd = (db: MemberDatabase) =>
  db.query(`insert into auth.users (id, email, email_confirmed_at)
    select format('10000000-0000-4000-8000-%s', lpad(n::text, 12, '0'))::uuid, n || '@example.com', now() from generate_series(1, 100) n`);
/** The id of one of them, from 1 to 100. */
export const inCrowd = (number: number) => `10000000-0000-4000-8000-${String(number).padStart(12, '0')}`;
