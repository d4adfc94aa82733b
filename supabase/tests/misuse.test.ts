import {asMember} from './asMember';
import {addListing, pointsOf} from './matches';
import {AYSE, BORA, CAN, DENIZ, OPERATOR} from './members';

/** What members try who send more to the backend than the app ever would. */

const SUBMIT = 'select submit_match_result($1, $2, $3)';

test('a match earns its point for rating once, under whatever name it is rated', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA], hours: -2});
    await db.as(AYSE);
    await db.query(SUBMIT, [post, 'A', '6-4']);
    const [result] = await db.query('select id from match_results');
    await db.query("select rate_sportsmanship('match', $1, $2, 5)", [post, BORA]);
    const rate = "select rate_sportsmanship('tournament', $1, $2, 5)";
    expect(await db.refusal(rate, [result.id, BORA])).toMatch('rakiplerini');
    expect(await pointsOf(db, AYSE)).toEqual([1041]);
  }));

test('a no-show that the operators lifted is not punished again by another report', () =>
  asMember('schema', async db => {
    const post = await addListing(db, AYSE, {roster: [BORA, CAN, DENIZ], hours: -2});
    const report = 'select report_no_show($1, $2)';
    await db.as(AYSE);
    await db.query(report, [post, [CAN]]);
    await db.as(CAN);
    await db.query("select object_no_show($1, 'Maça geldim')", [post]);
    await db.as(OPERATOR);
    await db.query('select admin_decide_no_show(id, false) from no_show_reports');
    await db.as(AYSE);
    expect(await db.refusal(report, [post, [CAN]])).toMatch('yeniden bildirilemez');
    await db.query(report, [post, [DENIZ]]);
    expect(await pointsOf(db, CAN, DENIZ)).toEqual([1000, 980]);
  }));
