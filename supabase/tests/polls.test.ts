import {asMember} from './asMember';
import {insert} from './matches';
import {AYSE, BORA, CAN, DENIZ, ECE, OPERATOR} from './members';
import {dayIn, openPoll, pollCall} from './polls';

const vote = 'select vote_match_poll($1, $2)';
const decline = 'select decline_match_poll($1, $2)';
const comment = 'select add_poll_comment($1, $2) as id';

test('a poll is opened with a photo, in the hours ahead, three at a time', () =>
  asMember(AYSE, async db => {
    expect(await db.refusal(...pollCall())).toMatch('profil fotoğrafı');
    await openPoll(db, AYSE, {slots: ['21:00', '19:00', '21:00'], note: '  Kim var?  ', venue: ' '});
    expect(await db.query('select slots, note, venue, closes_at from match_polls')).toEqual([
      {slots: ['19:00', '21:00'], note: 'Kim var?', venue: null, closes_at: expect.any(Date)},
    ]);
    const [{closes}] = await db.query(
      "select to_char(closes_at at time zone 'Europe/Istanbul', 'DD.MM.YYYY HH24:MI') as closes from match_polls",
    );
    expect(closes).toBe(`${dayIn(1)} 21:00`);

    const refused: [object, string][] = [
      [{slots: ['19:00']}, 'en az 2 saat'],
      [{slots: ['08:00', '09:00', '10:00', '11:00', '12:00', '13:00']}, 'En fazla 5'],
      [{slots: ['19:30', '20:00']}, 'listeden'],
      [{slots: ['06:00', '20:00']}, 'listeden'],
      [{date: dayIn(-1)}, 'geçti'],
      [{date: dayIn(30)}, '3 hafta'],
      [{date: '31.02.2027'}, 'geçersiz'],
      [{district: ' '}, 'semtini'],
      [{format: 'Maraton'}, 'türünü'],
      [{hours: 1000}, 'süresini'],
    ];
    for (const [changed, sentence] of refused) expect(await db.refusal(...pollCall(changed))).toMatch(sentence);

    await db.query(...pollCall({hours: 6}));
    await db.query(...pollCall());
    expect(await db.refusal(...pollCall())).toBe('Aynı anda en fazla 3 açık anketin olabilir.');
    await db.as('schema');
    const [{hours}] = await db.query(
      'select extract(epoch from min(closes_at) - now()) / 3600 as hours from match_polls',
    );
    expect(Number(hours)).toBeCloseTo(6);
    await db.query("update match_polls set closes_at = now() - interval '1 minute' where note is null");
    await db.as(AYSE);
    await db.query(...pollCall());
  }));

test('a member votes for hours of this poll or declines, never both', () =>
  asMember(AYSE, async db => {
    const poll = await openPoll(db, AYSE);
    const other = await openPoll(db, AYSE, {slots: ['08:00', '09:00']});
    const answers = async () => [
      (await db.query('select slot from match_poll_votes order by slot')).map(({slot}) => slot),
      (await db.query('select reason from match_poll_declines')).map(({reason}) => reason),
    ];
    await db.as(BORA);
    await db.query(vote, [poll, ['20:00', '19:00']]);
    expect(await answers()).toEqual([['19:00', '20:00'], []]);
    expect(await db.refusal(vote, [poll, ['08:00']])).toBe('Bu saat ankette yok.');
    await db.query(decline, [poll, 'Kort bana uzak']);
    await db.query(decline, [poll, 'Sakatlığım var']);
    expect(await answers()).toEqual([[], ['Sakatlığım var']]);
    await db.query(vote, [poll, []]);
    expect(await answers()).toEqual([[], ['Sakatlığım var']]);
    await db.query(vote, [poll, ['21:00']]);
    expect(await answers()).toEqual([['21:00'], []]);
    await db.query(decline, [poll, '']);
    expect(await answers()).toEqual([['21:00'], []]);
    await db.query(vote, [other, ['08:00']]);
    await db.query(vote, [poll, []]);
    expect(await answers()).toEqual([['08:00'], []]);
  }));

test('nobody answers a closed poll, or one from behind a block, which nobody there sees either', () =>
  asMember(AYSE, async db => {
    const poll = await openPoll(db, AYSE);
    await db.as(BORA);
    await db.query(comment, [poll, 'Ben varım']);
    const attempts: [string, unknown[]][] = [
      [vote, [poll, ['19:00']]],
      [decline, [poll, 'Kort bana uzak']],
      ['select toggle_poll_like($1)', [poll]],
      [comment, [poll, 'Selam']],
    ];
    await db.as(CAN);
    await db.query('insert into blocks (blocked_id) values ($1)', [AYSE]);
    await db.as(AYSE);
    expect(await db.query('select 1 from match_poll_comments')).toHaveLength(1);
    await db.query('insert into blocks (blocked_id) values ($1)', [BORA]);
    expect(await db.query('select 1 from match_poll_comments')).toEqual([]);
    for (const member of [BORA, CAN]) {
      await db.as(member);
      expect(await db.query('select 1 from match_polls')).toEqual([]);
      for (const attempt of attempts) expect(await db.refusal(...attempt)).toBe('Bu anket silinmiş.');
    }
    await db.as('schema');
    await db.query('update match_polls set closes_at = now()');
    await db.as(DENIZ);
    for (const attempt of attempts) expect(await db.refusal(...attempt)).toBe('Bu anket kapandı.');
  }));

test('nobody writes to polls but through the procedures, or deletes what is not theirs', () =>
  asMember(AYSE, async db => {
    const poll = await openPoll(db, AYSE);
    await db.as(BORA);
    const [{id: first}] = await db.query(comment, [poll, ' İlk ']);
    const [{id: second}] = await db.query(comment, [poll, 'İkinci']);
    expect(await db.refusal(comment, [poll, ' \n '])).toMatch('Yorum 1-300');
    expect(await db.refusal(comment, [poll, 'a'.repeat(301)])).toMatch('Yorum 1-300');
    expect(await db.refusal('select delete_match_poll($1)', [poll])).toMatch('sadece sahibi');
    for (const table of ['polls', 'poll_votes', 'poll_declines', 'poll_likes', 'poll_comments']) {
      expect(await db.refusal(`delete from match_${table}`)).toMatch('permission denied');
    }
    const forged = 'insert into match_poll_votes (poll_id, user_id, slot) values ($1, $2, $3)';
    expect(await db.refusal(forged, [poll, CAN, '19:00'])).toMatch('permission denied');
    for (const member of [CAN, OPERATOR]) {
      await db.as(member);
      expect(await db.refusal('select delete_poll_comment($1)', [first])).toMatch('sadece yazan');
    }
    await db.as(BORA);
    await db.query('select delete_poll_comment($1)', [first]);
    await db.as(AYSE);
    await db.query('select delete_poll_comment($1)', [second]);
    expect(await db.query('select 1 from match_poll_comments')).toEqual([]);

    const [{liked}] = await db.query('select toggle_poll_like($1) as liked', [poll]);
    const [{liked: again}] = await db.query('select toggle_poll_like($1) as liked', [poll]);
    expect([liked, again]).toEqual([true, false]);
  }));

test('an hour becomes a match in the poll’s region, with its voters in it', () =>
  asMember(AYSE, async db => {
    const poll = await openPoll(db, AYSE, {format: 'Çiftler'});
    for (const voter of [DENIZ, BORA, ECE, OPERATOR, CAN]) {
      await db.as(voter);
      await db.query(vote, [poll, voter === CAN ? ['19:00'] : ['20:00']]);
    }
    await db.query('insert into blocks (blocked_id) values ($1)', [ECE]);
    await db.as('schema');
    await db.query("update profiles set banned_until = now() + interval '9 days' where id = $1", [OPERATOR]);

    // Can lives elsewhere and opened the poll by its link.
    await db.as(CAN);
    const listing = {
      owner_id: CAN,
      format: 'Çiftler',
      city: 'İzmir',
      district: 'Konak',
      venue: 'Moda Kortları',
      match_date: dayIn(1),
      match_time: '20:00',
      expires_at: new Date(),
      poll_id: poll,
    };
    for (const wrong of [{match_date: dayIn(2)}, {match_time: '18:00'}]) {
      const columns = Object.keys(listing);
      const sql = `insert into match_posts (${columns}) values (${columns.map((_, place) => `$${place + 1}`)})`;
      expect(await db.refusal(sql, Object.values({...listing, ...wrong}))).toMatch('anketteki gibi');
    }
    const opened = await insert(db, 'match_posts', listing);
    expect(opened).toMatchObject({city: 'İstanbul', district: 'Kadıköy', roster_confirmed_at: null});
    expect(await db.query('select voter_id, vote from match_votes order by created_at')).toEqual([
      {voter_id: DENIZ, vote: 'join'},
      {voter_id: BORA, vote: 'join'},
    ]);

    // A third voter fills the roster at once. None of them has agreed to this court until they have seen it.
    await db.as(AYSE);
    await db.query(vote, [poll, ['20:00']]);
    await db.as(CAN);
    const {id} = await insert(db, 'match_posts', listing);
    await db.as('schema');
    const [{selected_ids, unagreed}] = await db.query(
      'select selected_ids, private.unagreed_players(post) as unagreed from match_posts post where id = $1',
      [id],
    );
    expect([...selected_ids].sort()).toEqual([AYSE, BORA, DENIZ]);
    expect([...unagreed].sort()).toEqual([AYSE, BORA, DENIZ]);
    const told = await db.query("select user_id from notifications where title like 'Oy verdiğin%' and link = $1", [
      `/matches?post=${id}`,
    ]);
    expect(told.map(({user_id}) => user_id).sort()).toEqual([AYSE, BORA, DENIZ]);

    // Their evening is taken: another match at that hour leaves them alone.
    await db.as(ECE);
    const late = await insert(db, 'match_posts', {...listing, owner_id: ECE});
    expect(await db.query('select 1 from match_votes where post_id = $1', [late.id])).toEqual([]);

    await db.as(AYSE);
    await db.query('select delete_match_poll($1)', [poll]);
    expect(await db.query('select poll_id from match_posts where id = $1', [id])).toEqual([{poll_id: null}]);
  }));

test('a poll’s next match goes first to voters who have no place yet', () =>
  asMember(AYSE, async db => {
    const poll_id = await openPoll(db, AYSE);
    for (const voter of [BORA, DENIZ]) {
      await db.as(voter);
      await db.query(vote, [poll_id, ['20:00', '21:00']]);
    }
    const match = {format: 'Tekler', venue: 'Moda', match_date: dayIn(1), expires_at: new Date(), poll_id};
    for (const [owner_id, match_time] of [
      [AYSE, '20:00'],
      [CAN, '21:00'],
    ] as const) {
      await db.as(owner_id);
      await insert(db, 'match_posts', {...match, owner_id, match_time});
    }
    expect(await db.query('select selected_ids from match_posts order by match_time')).toEqual([
      {selected_ids: [BORA]},
      {selected_ids: [DENIZ]},
    ]);
  }));

test('the district hears of a new poll, each member three times a day at most, and nobody who has answered it', () =>
  asMember(AYSE, async db => {
    await db.as('schema');
    await db.query("update profiles set district = 'Beşiktaş' where id = $1", [CAN]);
    await db.query(
      `insert into private.told (user_id, event_key, kind) select $1, gen_random_uuid(), 'match_nearby' from generate_series(1, 3)`,
      [DENIZ],
    );
    const fiveMinutesLater = "update match_polls set created_at = created_at - interval '5 minutes'";
    const poll = await openPoll(db, AYSE);
    await db.as(BORA);
    await db.query(vote, [poll, ['20:00']]);
    await db.as(ECE);
    await db.query(decline, [poll, 'Kort bana uzak']);
    await db.as('schema');
    await db.query(fiveMinutesLater);
    for (let run = 0; run < 2; run++) await db.query('select private.announce_polls()');
    const told = await db.query('select user_id from notifications where link = $1 order by user_id', [
      `/poll/${poll}`,
    ]);
    expect(told.map(({user_id}) => user_id)).toEqual([OPERATOR]);

    for (const owner of [BORA, CAN, ECE, OPERATOR]) {
      await db.as(owner);
      await openPoll(db, owner);
    }
    await db.as('schema');
    await db.query("update profiles set district = 'Kadıköy'; update match_polls set district = 'Kadıköy'");
    await db.query(fiveMinutesLater);
    await db.query('select private.announce_polls()');
    const [most] = await db.query(
      "select max(times) from (select count(*)::int as times from private.told where kind = 'match_nearby' group by user_id) heard",
    );
    expect(most).toEqual({max: 3});
  }));
