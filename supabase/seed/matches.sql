-- Half a season of matches among the sample members, played through the schema's own rules, and matches in every state around
-- today.

/* A match of these members: the owner, the partner if there is one, then the other side. A single member still looks for
   players. */
create or replace function pg_temp.add_match(players uuid[], starts timestamptz, place text default null, more jsonb default '{}')
returns public.match_posts language plpgsql as $$
declare
  listing public.match_posts;
  needed constant integer := coalesce((more ->> 'needed')::integer, cardinality(players));
begin
  insert into public.match_posts (owner_id, format, city, district, venue, match_date, match_time, court_booked, court_fee,
    pick_mode, confirm_hours, friendly, selected_ids, roster_confirmed_at, created_at)
  select id, case when needed = 2 then 'Tekler' when needed = 4 then 'Çiftler' end, city, district,
    coalesce(place, district || ' Tenis Kortları (Açık kort)'),
    to_char(starts at time zone 'Europe/Istanbul', 'DD.MM.YYYY'), to_char(starts at time zone 'Europe/Istanbul', 'HH24:MI'),
    coalesce((more ->> 'booked')::boolean, true), coalesce(more ->> 'fee', 'split'), coalesce(more ->> 'pick', 'first'),
    case when cardinality(players) = 1 then nullif(coalesce((more ->> 'lead')::integer, 12), 0) end, coalesce((more ->> 'friendly')::boolean, false),
    case when cardinality(players) > 1 then players[2:] end,
    case when cardinality(players) > 1 then least(starts, now()) - interval '5 hours' end,
    least(starts, now()) - interval '2 days'
  from public.profiles where id = players[1] returning * into listing;
  insert into public.match_votes (post_id, voter_id, vote, side, created_at)
  select listing.id, player, 'join', case when needed = 4 and seat = 1 then 'A' else 'B' end,
    listing.created_at + seat * interval '1 hour'
  from unnest(players[2:]) with ordinality as roster (player, seat);
  return listing;
end $$;

-- The season so far: seven matches a day for 58 days, up to five days ago. Number 1 plays more than most.
do $$
declare
  scores constant text[] := array[
    '6-4 6-3', '6-2 6-4', '7-5 6-4', '6-1 6-2', '7-6 6-4', '6-4 3-6 10-8', '4-6 6-3 10-6', '6-3 4-6 7-5', '6-4 4-3'];
  players uuid[];
  starts timestamptz;
  edge double precision;
  winner text;
  score text;
  result public.match_results;
begin
  perform setseed(0.42);
  for game in 0..405 loop
    starts := sample.on_day(game / 7 - 62, (array[9, 10, 12, 17, 18, 19, 20])[game % 7 + 1]);
    players := array(
      select other.id from public.profiles owner join public.profiles other using (city)
      where owner.id = (select id from public.profiles where created_at < starts
          order by id = sample.member(1) and game % 12 = 0 desc, random() limit 1)
        and other.created_at < starts
      order by other.id = owner.id desc, random() limit case when game % 4 = 0 then 4 else 2 end);
    if game in (245, 259, 273, 301, 329) then
      players := array[sample.member(1), sample.member(58)]; -- they meet once more yesterday, beyond the limit for pairs
    end if;
    continue when cardinality(players) not in (2, 4);

    -- the better side wins more often
    select sum(case when place <= cardinality(players) / 2 then strength else -strength end) * 2 / cardinality(players) into edge
    from unnest(players) with ordinality as court (player, place), lateral (
      select case when player = sample.member(1) or level = 'ileri' then 1200
          when level = 'baslangic' then 900 when level = 'turnuva' then 1350 else 1050 end
        + abs(hashtext(id::text)) % 200 as strength
      from public.profiles where id = player) member;
    winner := case when game % 23 = 0 then 'D' when random() < 1 / (1 + 10 ^ (-edge / 400)) then 'A' else 'B' end;
    score := scores[1 + floor(random() * cardinality(scores))::integer];
    score := case winner when 'A' then score when 'B' then regexp_replace(score, '(\d+)-(\d+)', '\2-\1', 'g') else '6-4 4-6' end;

    score := (private.judge_score(score)).clean;
    result := private.count_result((private.add_result(pg_temp.add_match(players, starts), winner, score)).id);
    update public.match_results set created_at = starts + interval '2 hours', confirmed_at = starts + interval '2 hours'
    where id = result.id;
    update public.rating_history set created_at = starts + interval '2 hours' where created_at = now();
    update public.user_badges set earned_at = starts + interval '2 hours' where earned_at = now();
    update private.match_players set counted_at = starts + interval '2 hours' where match_id = result.id;
    update public.notifications set created_at = starts + interval '2 hours', read_at = starts + interval '3 hours'
    where created_at = now();
  end loop;
end $$;

-- Half of the players rated their opponents.
with given as (
  insert into private.sportsmanship_ratings (match_id, rater_id, rated_id, stars, tags, created_at)
  select result.post_id, mine.player_id, theirs.player_id, case when dice % 11 = 0 then 3 when dice % 4 = 0 then 4 else 5 end,
    (array['{dakik}', '{sportmen,keyifli}', '{adil_skor}', '{iyi_iletisim,dakik}', '{}', '{keyifli}'])[dice % 6 + 1]::text[],
    mine.played_at + interval '3 hours'
  from public.match_results result
  join private.match_players mine on mine.match_id = result.id
  join private.match_players theirs on theirs.match_id = result.id and theirs.side <> mine.side,
  lateral (select abs(hashtext(mine.match_id::text || theirs.player_id)) as dice) thrown
  where abs(hashtext(mine.match_id::text || mine.player_id)) % 2 = 0
  returning rater_id, match_id
)
select private.add_points(rater_id, count(distinct match_id)::integer) from given group by rater_id;
select private.award(rated_id, 'centilmen') from private.sportsmanship_ratings
group by rated_id having count(*) >= 10 and avg(stars) >= 4.5;

-- Around today
do $$
declare
  m uuid[] := array(select sample.member(number) from generate_series(1, 60) number);
  listing public.match_posts;
  join_it constant text := 'insert into match_votes (post_id, voter_id, vote, side) values ($1, $2, ''join'', null)';
  join_b constant text := 'insert into match_votes (post_id, voter_id, vote, side) values ($1, $2, ''join'', ''B'')';
  join_a constant text := 'insert into match_votes (post_id, voter_id, vote, side) values ($1, $2, ''join'', ''A'')';
  pass constant text := 'insert into match_votes (post_id, voter_id, vote) values ($1, $2, ''pass'')';
begin
  -- open: nobody yet; two of three; full before its hour; friendly; in other districts
  perform pg_temp.add_match(array[m[10]], sample.on_day(1, 18), 'Caddebostan Tenis Kortları (Açık kort)',
    '{"needed": 2, "lead": 0}'); -- the first who joins plays
  listing := pg_temp.add_match(array[m[14]], sample.on_day(2, 20), 'Kalamış Tenis Kulübü (Kapalı kort)',
    '{"needed": 4, "fee": "host", "lead": 12}');
  perform sample.act(32, join_b, listing.id, m[32]);
  perform sample.act(2, join_it, listing.id, m[2]);
  perform sample.act(8, pass, listing.id, m[8]);
  listing := pg_temp.add_match(array[m[32]], sample.on_day(3, 10), null, '{"needed": 2, "lead": 24}');
  perform sample.act(10, join_it, listing.id, m[10]);
  perform sample.act(1, join_it, listing.id, m[1]); -- waits for the one place
  perform sample.act(14, join_it, listing.id, m[14]);
  perform pg_temp.add_match(array[m[55]], sample.on_day(1, 21), null, '{"needed": 2, "friendly": true, "booked": false}');
  for other in 2..9 loop
    perform pg_temp.add_match(array[m[other]], sample.on_day(1 + other / 2, 8 + other), null,
      jsonb_build_object('needed', case when other % 3 = 0 then 4 else 2 end));
  end loop;

  -- number 1 picks her own lineup from four who want to play, and has a listing that nobody joined in time
  listing := pg_temp.add_match(array[m[1]], sample.on_day(3, 19), 'Fenerbahçe Tenis Kortları (Açık kort)',
    '{"needed": 4, "pick": "manual", "lead": 24}');
  perform sample.act(8, join_it, listing.id, m[8]);
  perform sample.act(10, join_b, listing.id, m[10]);
  perform sample.act(14, join_a, listing.id, m[14]);
  perform sample.act(32, join_it, listing.id, m[32]);
  perform pg_temp.add_match(array[m[1]], sample.on_day(-1, 9), null, '{"needed": 2}');

  -- settled and ahead, under way, and waiting for a score
  perform pg_temp.add_match(array[m[1], m[10]], sample.on_day(1, 19), 'Kalamış Tenis Kulübü (Kapalı kort)');
  listing := pg_temp.add_match(array[m[13], m[1], m[2], m[7]], sample.on_day(2, 18));
  perform sample.act(13, 'select manager_remove_player($1, $2)', listing.id, m[1]); -- number 1 is asked whether she agrees
  perform pg_temp.add_match(array[m[55], m[1]], sample.on_day(3, 21), null, '{"friendly": true}');
  perform pg_temp.add_match(array[m[4], m[58]], sample.on_day(1, 9));
  perform pg_temp.add_match(array[m[60], m[13]], sample.on_day(1, 20));
  perform pg_temp.add_match(array[m[9], m[11], m[22], m[29]], sample.on_day(1, 20));
  perform pg_temp.add_match(array[m[14], m[1]], now() - interval '20 minutes', 'Moda Sahili Kortları (Açık kort)');
  perform pg_temp.add_match(array[m[8], m[21]], now() - interval '35 minutes');
  perform pg_temp.add_match(array[m[1], m[32]], sample.on_day(-1, 20));
  perform pg_temp.add_match(array[m[12], m[18]], sample.on_day(-4, 18)); -- too late for a score

  -- reported and waiting for the other side; number 1 has one to answer and one to wait for
  listing := pg_temp.add_match(array[m[2], m[1]], sample.on_day(-2, 19));
  perform sample.act(2, 'insert into match_results (post_id, reporter_id, opponent_id, format, winner_id, score)
    values ($1, $2, $3, ''Tekler'', $2, ''6-4, 7-5'')', listing.id, m[2], m[1]);
  listing := pg_temp.add_match(array[m[1], m[7]], sample.on_day(-2, 10));
  perform sample.act(1, 'insert into match_results (post_id, reporter_id, opponent_id, format, winner_id, score)
    values ($1, $2, $3, ''Tekler'', $2, ''6-3, 6-4'')', listing.id, m[1], m[7]);

  -- entered on the board: three stand, one of them without points, and one was objected to
  listing := pg_temp.add_match(array[m[1], m[58]], sample.on_day(-1, 12));
  perform sample.act(58, 'select submit_match_result($1, ''A'', ''6-3 6-4'')', listing.id);
  listing := pg_temp.add_match(array[m[1], m[22]], sample.on_day(-1, 18));
  perform sample.act(22, 'select submit_match_result($1, ''A'', ''6-4 3-6 10-7'')', listing.id);
  listing := pg_temp.add_match(array[m[32], m[14], m[10], m[55]], sample.on_day(-1, 17));
  perform sample.act(14, 'select submit_match_result($1, ''B'', ''4-6 6-7'')', listing.id);
  listing := pg_temp.add_match(array[m[20], m[1]], sample.on_day(-1, 10));
  perform sample.act(20, 'select submit_match_result($1, ''A'', ''6-2 6-2'')', listing.id);
  perform sample.act(1, 'select object_match_result(id, ''Skor yanlış'') from match_results where post_id = $1', listing.id);

  -- not played, one who did not come, one who says that he did, and a listing that was taken back
  listing := pg_temp.add_match(array[m[9], m[1]], sample.on_day(-2, 17));
  perform sample.act(9, 'select mark_match_not_played($1, ''Hava koşulları'')', listing.id);
  listing := pg_temp.add_match(array[m[1], m[2]], sample.on_day(-2, 12));
  perform sample.act(1, 'select report_no_show($1, array[$2])', listing.id, m[2]);
  listing := pg_temp.add_match(array[m[21], m[30]], sample.on_day(-2, 20));
  perform sample.act(21, 'select report_no_show($1, array[$2])', listing.id, m[30]);
  perform sample.act(30, 'select object_no_show($1, ''Maça geldim'')', listing.id);
  listing := pg_temp.add_match(array[m[10]], sample.on_day(2, 9), null, '{"needed": 2}');
  perform sample.act(10, 'update match_posts set status = ''cancelled'' where id = $1', listing.id);
end $$;

insert into public.match_likes (post_id, user_id)
select id, sample.member(number) from public.match_posts, generate_series(1, 59) number
where status = 'completed' and expires_at > sample.on_day(-20, 0) and abs(hashtext(id::text || number)) % 17 = 0;

-- The alerts that cover the screen have been seen; what waits in the list has not.
update public.notifications set read_at = now()
where kind in ('match_roster', 'match_pick', 'match_reminder', 'score_reminder', 'rate_prompt', 'share_prompt') and read_at is null;

insert into public.match_photos (post_id, user_id, url)
select id, owner_id, sample.picture(photo)
from public.match_posts, unnest(array['night-match', 'three-balls', 'towel-break']) photo
where owner_id = sample.member(1) and selected_ids = array[sample.member(22)] and expires_at > now() - interval '3 days';
