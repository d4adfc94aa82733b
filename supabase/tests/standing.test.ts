import {asMember} from './asMember';
import {AYSE, BORA, CAN} from './members';

test('the level test is taken once and moves no points', () =>
  asMember(AYSE, async db => {
    const submit = 'select submit_level_test($1) as score';
    expect(await db.refusal(submit, [[3, 3, 3, 3, 3, 4]])).toBe('Altı soruyu da cevapla.');
    expect(await db.refusal(submit, [[3, 3, 3]])).toBe('Altı soruyu da cevapla.');
    expect(await db.query(submit, [[1, 2, 1, 2, 2, 1]])).toEqual([{score: 9}]);
    expect(await db.refusal(submit, [[3, 3, 3, 3, 3, 3]])).toContain('bir kez yapılır');
    expect(await db.query('select level, points from profiles where id = $1', [AYSE])).toEqual([
      {level: 'orta', points: 1000},
    ]);
  }));

test('the record between two members is told from the side of who asks', () =>
  asMember('schema', async db => {
    const add = `insert into match_results (reporter_id, opponent_id, format, winner_id, score, status, played_at)
      values ($1, $2, 'Tekler', $1, '7–6(5) 6 - 2', 'confirmed', now()) returning id`;
    const [{id}] = await db.query(add, [AYSE, BORA]);
    await db.query("select private.count_match($1, now(), array[$2]::uuid[], array[$3]::uuid[], 'A')", [
      id,
      AYSE,
      BORA,
    ]);
    const record = 'select won, score, tournament from head_to_head($1)';
    await db.as(BORA);
    expect(await db.query(record, [AYSE])).toEqual([{won: false, score: '6-7(5) 2-6', tournament: false}]);
    await db.as(AYSE);
    expect(await db.query(record, [BORA])).toEqual([{won: true, score: '7–6(5) 6 - 2', tournament: false}]);
    expect(await db.query(record, [CAN])).toEqual([]);
  }));
