import {asMember} from './asMember';
import {addListing, pointsOf} from './matches';
import {AYSE, BORA} from './members';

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
