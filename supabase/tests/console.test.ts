import {asMember} from './asMember';
import {AYSE, BORA, CAN, OPERATOR} from './members';

test('the report counts what happened today, for operators alone', () =>
  asMember('schema', async db => {
    const before = async () => (await db.query('select admin_stats() as report'))[0].report;
    await db.as(OPERATOR);
    const earlier = await before();
    await db.as('schema');
    const [{id}] = await db.query(
      `insert into match_results (reporter_id, opponent_id, format, winner_id, status, played_at)
       values ($1, $2, 'Tekler', $1, 'confirmed', now()) returning id`,
      [AYSE, BORA],
    );
    await db.query("select private.count_match($1, now(), array[$2]::uuid[], array[$3]::uuid[], 'A')", [
      id,
      AYSE,
      BORA,
    ]);
    await db.as(CAN);
    await db.query('select touch_presence()');
    await db.query("insert into support_chat (user_id, body) values ($1, 'Merhaba')", [CAN]);
    expect(await db.refusal('select admin_stats()')).toContain('yönetici');

    await db.as(OPERATOR);
    const {today, growth, activity, matches} = await before();
    expect(today).toMatchObject({
      played: earlier.today.played + 1,
      active: earlier.today.active + 1,
      support: earlier.today.support + 1,
    });
    expect(growth.never_played).toBe(earlier.growth.never_played - 2);
    expect([growth.daily.length, matches.daily.length]).toEqual([30, 14]);
    expect(matches.singles).toBe(earlier.matches.singles + 1);
    expect(activity.top_players[0]).toMatchObject({matches: 1});
  }));

test('a full score must name the winner that the operator chose', () =>
  asMember(OPERATOR, async db => {
    const yesterday = new Date(Date.now() - 86_400_000);
    const add = (winner: string, score: string) => [
      {
        format: 'Tekler',
        team_a: [AYSE],
        team_b: [BORA],
        city: 'İstanbul',
        district: 'Kadıköy',
        venue: 'Fenerbahçe',
        date: yesterday.toLocaleDateString('tr-TR', {day: '2-digit', month: '2-digit', year: 'numeric'}),
        time: '10:00',
        winner,
        score,
      },
    ];
    const sql = 'select admin_add_match($1)';
    for (const winner of ['A', 'D']) expect(await db.refusal(sql, add(winner, '2-6 2-6'))).toContain('uymuyor');
    await db.query(sql, add('A', '2-6 1-2')); // the other gave up
  }));
