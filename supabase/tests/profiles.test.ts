import {asMember} from './asMember';
import {AYSE, BORA} from './members';

test('a member changes only the columns that are theirs', () =>
  asMember(AYSE, async db => {
    const [changed] = await db.query(
      "update profiles set age = 41, points = 9000, wins = 50, is_coach = true, banned_until = '2999-01-01' where id = $1 returning *",
      [AYSE],
    );
    expect(changed).toMatchObject({age: 41, points: 1000, wins: 0, is_coach: false, banned_until: null});
    expect(await db.query('update profiles set age = 41 where id = $1 returning id', [BORA])).toEqual([]);
  }));

test('a visitor reads no member, a suspended member changes nothing', () =>
  asMember('schema', async db => {
    await db.query("update profiles set banned_until = now() + interval '1 day' where id = $1", [BORA]);
    await db.as(BORA);
    expect(await db.refusal('update profiles set age = 20 where id = $1', [BORA])).toMatch('askıya alındı');
    await db.as(null);
    expect(await db.refusal('select * from profiles')).toMatch('permission denied');
  }));
