-- A tournament in every state, with number 1 in most of them, and her open challenges. All drawn and played through the schema's rules.

/* Opens a tournament with these players. In a pairs' tournament each brings the player three numbers further on. */
create function pg_temp.open_tournament(answers jsonb, players integer[]) returns uuid language plpgsql as $$
declare
  opened public.tournaments;
begin
  insert into public.tournaments select (jsonb_populate_record(null::public.tournaments, jsonb_build_object(
    'id', sample.id(), 'format', 'knockout', 'kind', 'Tekler', 'capacity', 8, 'fee', 0, 'round_days', 7, 'status', 'registration',
    'draw_step', 4, 'created_by', sample.member(60), 'created_at', now() - interval '3 days') || answers)).*
  returning * into opened;
  insert into public.tournament_entries (tournament_id, player_id, partner_id, status, created_at)
  select opened.id, sample.member(player), case opened.kind when 'Çiftler' then sample.member(player + 3) end,
    case when turn > opened.capacity then 'waitlist' when opened.fee > 0 and turn % 4 = 0 then 'pending_payment' else 'confirmed' end,
    least(opened.created_at, now() - interval '2 days') + turn * interval '3 hours'
  from unnest(players) with ordinality as entered (player, turn);
  update public.tournament_entries set paid_at = created_at + interval '5 hours'
  where tournament_id = opened.id and status = 'confirmed' and opened.fee > 0;
  return opened.id;
end $$;

/* Makes the draw, so many days ago, and lets every match time follow. */
create function pg_temp.draw(tournament uuid, days_ago integer) returns void language plpgsql as $$
begin
  perform sample.act(60, format('select admin_start_draw(%L)', tournament));
  update public.tournaments set draw_started_at = sample.on_day(-days_ago, 20) where id = tournament;
  update public.tournament_matches set deadline = deadline - make_interval(days => days_ago) where tournament_id = tournament;
end $$;

/* Plays what is open up to a round; the side with more points wins more often. The last match was so many days ago. Number 1 may keep
   hers for the one who tries the app. */
create function pg_temp.play(tournament uuid, last_round integer, days_ago integer, without_mine boolean default false)
returns void language plpgsql as $$
declare
  scores constant text[] := array['6-4 6-3', '6-2 6-4', '7-5 6-4', '6-1 6-2', '7-6 6-4', '6-4 3-6 10-8', '4-6 6-3 10-6', '6-3 4-6 7-5'];
  match record;
  score text;
  played timestamptz;
begin
  for match in
    select m.*, row_number() over (order by m.round, m.slot) as turn, a.rating - b.rating as edge
    from public.tournament_matches m join public.tournament_entries a on a.id = entry_a join public.tournament_entries b on b.id = entry_b
    where m.tournament_id = play.tournament and m.status = 'pending' and m.round <= last_round
      and m.scheduled_at is null and not (without_mine and sample.member(1) in (a.player_id, b.player_id))
    order by m.round, m.slot
  loop
    played := sample.on_day(-days_ago - (match.turn % 3)::integer, 18) + match.turn * interval '17 minutes';
    score := scores[1 + match.turn % cardinality(scores)];
    if random() > 1 / (1 + 10 ^ (-match.edge / 400.0)) then
      score := regexp_replace(score, '(\d+)-(\d+)', '\2-\1', 'g');
    end if;
    perform sample.act(60, format('select admin_add_tournament_match_result(%L, %L, %L, %L, %L, %L)',
      tournament, match.entry_a, match.entry_b, (private.judge_score(score)).winner, score, played));
    update public.rating_history set created_at = played where created_at = now();
    update public.user_badges set earned_at = played where earned_at = now();
    update private.match_players set counted_at = played where match_id = match.id;
  end loop;
end $$;

/* A player enters the score of a match that they won. Answers the match. */
create function pg_temp.win(tournament uuid, winner integer, loser integer, score text) returns uuid language plpgsql as $$
declare
  match record;
begin
  select m.id, a.player_id = sample.member(winner) as first into match
  from public.tournament_matches m join public.tournament_entries a on a.id = entry_a join public.tournament_entries b on b.id = entry_b
  where m.tournament_id = win.tournament and array[a.player_id, b.player_id] @> array[sample.member(winner), sample.member(loser)];
  perform sample.act(winner, format('select submit_tournament_result(%L, %L, %L)', match.id, case when match.first then 'A' else 'B' end,
    case when match.first then score else regexp_replace(score, '(\d+)-(\d+)', '\2-\1', 'g') end));
  return match.id;
end $$;

do $$
declare
  cup uuid;
begin
  perform setseed(0.7);

  -- open: one to enter, one for pairs with a fee and a waiting list
  perform pg_temp.open_tournament(jsonb_build_object('title', 'Kadıköy Kış Kupası', 'capacity', 16, 'prize', 'Kupa + yeni raket',
    'description', 'İki kazanılmış set, üçüncü set yerine süper tie-break. Her turu kendi aranızda ayarlarsınız.',
    'city', 'İstanbul', 'reg_deadline', sample.on_day(6, 23), 'draw_at', sample.on_day(7, 20)), array[10, 14, 32, 54, 22, 9, 12]);
  perform pg_temp.open_tournament(jsonb_build_object('title', 'Boğaz Çiftler Turnuvası', 'format', 'groups', 'kind', 'Çiftler',
    'fee', 750, 'fee_note', 'IBAN: TR00 0000 0000 0000 0000 0000 00, PELTO Tenis. Açıklamaya takımınızın adını yazın.',
    'venue', 'Fenerbahçe Tenis Kulübü', 'min_points', 700, 'reg_deadline', sample.on_day(11, 23), 'draw_at', sample.on_day(12, 20)),
    array[2, 8, 13, 20, 29, 41, 47, 52, 56]);

  -- minutes before its draw, which number 60 starts
  perform pg_temp.open_tournament(jsonb_build_object('title', 'Moda Hafta Sonu Kupası', 'prize', 'Madalya + 1 kutu top',
    'venue', 'Moda Sahili Kortları', 'reg_deadline', date_trunc('minute', now()) - interval '1 hour',
    'draw_at', date_trunc('minute', now()) + interval '15 minutes'), array[1, 10, 14, 32, 36, 45, 52, 54]);

  -- being played: number 1 has a match to arrange, and one is late
  cup := pg_temp.open_tournament(jsonb_build_object('title', 'Anadolu Yakası Açık', 'capacity', 16, 'prize', 'Toplam 10.000 TL',
    'city', 'İstanbul', 'created_at', now() - interval '25 days', 'reg_deadline', sample.on_day(-11, 23)),
    array[1, 2, 8, 9, 10, 11, 13, 14, 18, 20, 21, 22, 29]);
  perform pg_temp.draw(cup, 10);
  perform pg_temp.play(cup, 1, 4, without_mine => true);
  update public.tournament_matches set deadline = now() - interval '20 hours'
  where tournament_id = cup and round = 2 and slot = 1 and status = 'pending';

  -- finished: a group stage, then the tree
  cup := pg_temp.open_tournament(jsonb_build_object('title', 'Kadıköy Sonbahar Kupası', 'format', 'groups', 'capacity', 12,
    'prize', 'Kupa + tenis çantası', 'venue', 'Caddebostan Tenis Kortları', 'city', 'İstanbul',
    'created_at', now() - interval '58 days', 'reg_deadline', sample.on_day(-49, 23)), array[8, 10, 14, 32, 36, 45, 52, 54]);
  perform pg_temp.draw(cup, 48);
  perform pg_temp.play(cup, 5, 36);
  perform sample.act(60, format('select admin_close_groups(%L)', cup));
  perform pg_temp.play(cup, 1, 27);
  perform pg_temp.play(cup, 2, 21);
  update public.tournament_matches set deadline = played_at + interval '3 days' where tournament_id = cup and stage = 'ko';

  -- a league under way
  cup := pg_temp.open_tournament(jsonb_build_object('title', 'Salı Akşamı Ligi', 'format', 'league', 'round_days', 30,
    'venue', 'Kalamış Tenis Kulübü', 'created_at', now() - interval '20 days', 'reg_deadline', sample.on_day(-13, 23)),
    array[1, 7, 8, 22, 32, 55]);
  perform pg_temp.draw(cup, 12);
  -- today one score was entered to which number 1 may still object, and somebody has objected to another
  perform pg_temp.win(cup, 32, 1, '6-4 4-6 10-7');
  perform sample.act(22, format('select object_tournament_result(%L, ''Skor yanlış'')', pg_temp.win(cup, 7, 22, '6-3 6-2')));
  update public.tournament_matches set played_at = now() - interval '3 hours' where tournament_id = cup and played_at = now();
  perform sample.act(1, format('select schedule_tournament_match(%L, id, %L, %L) from tournament_entries where tournament_id = %1$L and player_id = %4$L',
    cup, sample.on_day(2, 20), 'Kalamış Tenis Kulübü, Kort 3', sample.member(8)));
  perform pg_temp.play(cup, 3, 3);
end $$;

update public.achievements set created_at = now() - interval '21 days' where kind = 'tournament';

-- Number 1 has challenged those next above her in Kadıköy, and one has accepted; two from below have challenged her.
do $$
declare
  slots constant timestamptz[] := array[sample.on_day(2, 19), sample.on_day(3, 20), sample.on_day(5, 10)];
  courts constant text[] := array['Moda Sahili Kortları', 'Kalamış Tenis Kulübü', 'Caddebostan Tenis Kortları'];
  mine constant integer := public.district_rank(sample.member(1));
  neighbour record;
begin
  for neighbour in
    select id, right(id::text, 2)::integer as number, place - mine as below from public.profiles, public.district_rank(id) place
    where city = 'İstanbul' and district = 'Kadıköy' and place - mine in (-2, -1, 1, 2) order by place
  loop
    perform sample.act(case when neighbour.below < 0 then 1 else neighbour.number end, format(
      'select send_challenge(%L, %L, %L, %L, %L)', sample.member(case when neighbour.below < 0 then neighbour.number else 1 end),
      slots[:abs(neighbour.below) + 1], courts[abs(neighbour.below)], neighbour.below = 1,
      case neighbour.below when 1 then 'Geçen maçın rövanşı!' else '' end));
    if neighbour.below = -2 then
      perform sample.act(neighbour.number, 'select respond_challenge(id, true, 1) from challenges where challenged_id = auth.uid()');
    end if;
  end loop;
end $$;
update public.challenges set created_at = now() - interval '30 hours', expires_at = now() + interval '18 hours'
where challenger_id = sample.member(1);
insert into public.challenges (challenger_id, challenged_id, status, slots, venue, court_booked, message, expires_at, created_at)
values (sample.member(1), sample.member(14), 'declined', array[now() - interval '8 days'], 'Moda Sahili Kortları', false, '',
  now() - interval '9 days', now() - interval '11 days');

-- Two members would like to organise something.
insert into public.tournament_requests (user_id, title, city, district, venue, kind, format, capacity, start_date, fee, prize, note, status, admin_note, created_at)
values
  (sample.member(13), 'Beşiktaş Kadınlar Kupası', 'İstanbul', 'Beşiktaş', 'Levent Tenis Kulübü', 'Tekler', 'any', 16,
    to_char(sample.on_day(40, 12), 'DD.MM.YYYY'), 200, 'Kupa + tenis çantası', 'Hafta sonları oynarız, kortlar kulüpten.',
    'pending', null, now() - interval '1 day'),
  (sample.member(1), 'Moda Dostluk Turnuvası', 'İstanbul', 'Kadıköy', '', 'Çiftler', 'groups', 8, '', 0, '', '', 'rejected',
    'Aynı hafta bölgende başka bir turnuva var. Şubat için yeniden başvur.', now() - interval '33 days');

-- The alerts that cover the screen have been seen.
update public.notifications set read_at = now()
where kind in ('match_roster', 'match_pick', 'match_reminder', 'score_reminder', 'rate_prompt', 'share_prompt') and read_at is null;
