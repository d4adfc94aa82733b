-- Results of tournaments: from a score to points, tables, the next round and the champion, and the way back.

insert into private.notification_texts (event, title, body, link) values
  ('result_confirmed.tournament', '{name} turnuva maçınızın skorunu girdi',
    '{result}. Yanlışsa 24 saat içinde itiraz et.', '/tournament/{id}'),
  ('result_confirmed.tournament_decided', 'Turnuva maçının sonucu belli oldu', '{title}: {result}.', '/tournament/{id}'),
  ('result_disputed.tournament', '{name} turnuva skoruna itiraz etti',
    'Puanlar geri alındı, sonucu yönetici belirleyecek.', '/tournament/{id}'),
  ('admin.tournament_objection', '{name} turnuva skoruna itiraz etti', '{title}', '/admin/tournament/{id}');

alter table public.achievements add column tournament_id uuid references public.tournaments on delete set null;
create index achievements_tournament_id_idx on public.achievements (tournament_id);

-- Tables

/* The table of every group, or of a league. A win brings 2 points in a group and 3 in a league, a draw 1, a loss 1 in a group,
   unless it was a walkover. A league that has matches before its draw has their players in the table already. */
create function public.tournament_standings(p_tournament uuid) returns table (
  entry_id uuid, group_no integer, rank integer, played integer, wins integer, draws integer, losses integer,
  set_diff integer, game_diff integer, points integer
)
language sql stable set search_path = '' as $$
  with entries as (
    select entry.id, coalesce(entry.group_no, 1) as group_no, entry.group_no is not null as drawn, entry.created_at, format = 'league' as league
    from public.tournament_entries entry join public.tournaments on tournaments.id = tournament_id
    where tournament_id = p_tournament and (entry.group_no is not null
      or format = 'league' and draw_started_at is null and entry.status in ('confirmed', 'pending_payment'))
  ),
  matches as (
    select * from public.tournament_matches
    where tournament_id = p_tournament and stage = 'group' and status in ('played', 'walkover')
      and entry_a in (select id from entries) and entry_b in (select id from entries)
  ),
  sides as (
    select entry_a as entry_id, status, winner_entry, set_diff, game_diff from matches
    union all select entry_b, status, winner_entry, -set_diff, -game_diff from matches
  ),
  totals as (
    select entries.*, count(sides.entry_id) as played,
      count(*) filter (where winner_entry = id) as wins,
      count(*) filter (where sides.entry_id is not null and winner_entry is null) as draws,
      count(*) filter (where winner_entry <> id) as losses,
      coalesce(sum(set_diff), 0) as set_diff, coalesce(sum(game_diff), 0) as game_diff,
      coalesce(sum(case
        when sides.entry_id is null then 0
        when winner_entry is null then 1
        when winner_entry = id then case when league then 3 else 2 end
        when league or status = 'walkover' then 0
        else 1 end), 0) as points
    from entries left join sides on sides.entry_id = id
    group by id, entries.group_no, drawn, created_at, league
  )
  select id, group_no,
    row_number() over (partition by group_no order by points desc, set_diff desc, game_diff desc, created_at, id),
    played, wins, draws, losses, set_diff, game_diff, points
  from totals where drawn or played > 0
  order by 2, 3;
$$;
grant execute on function public.tournament_standings to authenticated;

-- What follows from a result

create function private.team(entry_id uuid) returns uuid[]
language sql stable set search_path = '' as $$
  select array_remove(array[player_id, partner_id], null) from public.tournament_entries where id = entry_id;
$$;

/* The partners in these entries who knew nothing of the tournament at that moment: what it brings doesn't move their points. */
create function private.unaware_partners(moment timestamptz, variadic entries uuid[]) returns uuid[]
language sql stable set search_path = '' as $$
  select array(select partner_id from public.tournament_entries
    where id = any (entries) and partner_id is not null and (partner_since <= moment) is not true);
$$;

/* Whoever enters a score or fixes an hour knows of the tournament. */
create function private.take_part(tournament_id uuid, member uuid) returns void
language sql set search_path = '' as $$
  update public.tournament_entries entry set partner_since = now()
  where entry.tournament_id = take_part.tournament_id and partner_id = member and partner_since is null;
$$;

/* Names the champion, or takes the title back. Points and achievement come and go with it. */
create function private.crown(tournament public.tournaments, champion uuid) returns void
language plpgsql set search_path = '' as $$
declare
  earlier public.achievements;
  won_at constant timestamptz := (select max(played_at) from public.tournament_matches where tournament_id = tournament.id);
begin
  if tournament.status = 'cancelled' or champion is not distinct from tournament.champion_entry then
    return;
  end if;
  for earlier in delete from public.achievements where tournament_id = tournament.id returning * loop
    perform private.add_points(earlier.user_id, -earlier.points);
    perform private.correct_season_points(earlier.user_id, -earlier.points, won_at);
    perform private.take_badges(earlier.user_id, earlier.created_at, '^puan_');
    delete from public.user_badges
    where user_id = earlier.user_id and badge = 'turnuva_sampiyonu'
      and not exists (select from public.achievements where user_id = earlier.user_id and kind = 'tournament');
  end loop;
  insert into public.achievements (user_id, kind, title, detail, icon, points, tournament_id)
  select player, 'tournament', tournament.title, 'Turnuva şampiyonu', 'trophy',
    case when player = any (private.unaware_partners(now(), champion)) then 0 else private.add_points(player, 300) end,
    tournament.id
  from unnest(private.team(champion)) player order by player;
  perform private.award(user_id, 'turnuva_sampiyonu'), private.correct_season_points(user_id, points, won_at)
  from public.achievements where tournament_id = tournament.id;
  update public.tournaments set champion_entry = champion, status = case when champion is null then 'live' else 'finished' end
  where id = tournament.id;
  if champion is not null then
    perform private.tell_of_tournament(private.entrants(tournament.id, 'confirmed'), 'tournament.finished', tournament,
      jsonb_build_object('at', champion), actor => null); -- once, however often the last result is corrected
  end if;
end $$;

/* Sends the winner of a knockout match on to the next round. Null takes back whoever went on. */
create function private.send_on(tournament public.tournaments, match public.tournament_matches, winner uuid) returns void
language plpgsql set search_path = '' as $$
declare
  next public.tournament_matches;
  upper_side constant boolean := match.slot % 2 = 0;
begin
  select * into next from public.tournament_matches
  where tournament_id = tournament.id and stage = 'ko' and round = match.round + 1 and slot = match.slot / 2;
  if not found then
    perform private.crown(tournament, winner);
    return;
  elsif winner is not distinct from (case when upper_side then next.entry_a else next.entry_b end) then
    return;
  elsif next.status not in ('pending', 'void') then
    return; -- it stands until the operators have decided the objection
  end if;
  if next.scheduled_at is not null then
    perform private.tell_of_tournament(private.team(next.entry_a) || private.team(next.entry_b), 'tournament', tournament,
      '{"text": "Önceki turun sonucu değişti, kurduğunuz maç kaldırıldı."}', actor => null);
  end if;
  update public.tournament_matches set
    entry_a = case when upper_side then winner else entry_a end,
    entry_b = case when upper_side then entry_b else winner end,
    scheduled_at = null, venue = null,
    -- an opponent who comes late leaves the full time to play
    deadline = greatest(deadline, now() + make_interval(days => tournament.round_days))
  where id = next.id returning * into next;
  if next.status = 'pending' and next.entry_a is not null and next.entry_b is not null
    and next.deadline > now() then -- else it is left to the operators
    perform private.tell_of_tournament(private.team(next.entry_a) || private.team(next.entry_b), 'tournament', tournament,
      '{"text": "Sıradaki rakibin belli oldu. Günü ve kortu birlikte ayarlayın."}', actor => null);
  end if;
end $$;

/* The winner of a knockout match turns. If the next match was played already, that happens only after an objection, so that nobody
   makes a false score final by playing on: what was played with the wrong side is open again. */
create function private.reopen_next(tournament public.tournaments, match public.tournament_matches) returns void
language plpgsql set search_path = '' as $$
declare
  next public.tournament_matches;
begin
  select * into next from public.tournament_matches
  where tournament_id = tournament.id and stage = 'ko' and round = match.round + 1 and slot = match.slot / 2
    and status not in ('pending', 'void');
  if not found then
    return;
  elsif match.status <> 'pending' and match.dispute_reason is null then
    perform private.refuse('Sonraki turun maçı oynandı, bu sonuç artık değişmez.');
  end if;
  next.status := 'pending';
  next.winner_entry := null;
  next.score := null;
  next.set_diff := 0;
  next.game_diff := 0;
  next.played_at := null;
  next.submitted_by := null;
  next.by_operator := false;
  next.disputed_by := null;
  next.dispute_reason := null;
  perform private.settle_tournament_match(tournament, next);
  perform private.tell_of_tournament(private.team(next.entry_a) || private.team(next.entry_b), 'tournament', tournament,
    '{"text": "Önceki turun sonucu değişti, oynadığınız maçın sonucu geri alındı."}', actor => null);
end $$;

/* The first two of each group, the strongest first as for a draw: winners before runners-up, and a group's two in different halves
   of the tree. */
create function private.qualified(tournament_id uuid) returns uuid[]
language sql stable set search_path = '' as $$
  with best as (
    select id, standing.group_no, rank, rating from public.tournament_standings(qualified.tournament_id) standing
    join public.tournament_entries on id = entry_id where rank <= 2
  ),
  winners as (
    select *, row_number() over (order by rating desc, id) as strength from best where rank = 1
  ),
  runners_up as (
    select best.id, on_top, row_number() over (partition by on_top order by best.rating desc, best.id) as turn
    from best join winners using (group_no), lateral (select strength % 4 < 2 as on_top) half where best.rank = 2
  ),
  places as (
    select strength, strength % 4 < 2 as on_top, row_number() over (partition by strength % 4 < 2 order by strength) as turn
    from generate_series((select count(*) + 1 from winners), (select count(*) from best)) strength
  )
  select array_agg(id order by strength) from (
    select id, strength from winners
    union all
    select id, strength from runners_up join places on places.turn = runners_up.turn and places.on_top <> runners_up.on_top
  ) field;
$$;

/* The places of a standing tree as the tables are now: a group's first stands where its first stood, the second where the second
   did. So only the pairs of that group change. */
create function private.renewed_places(tournament public.tournaments) returns uuid[]
language sql stable set search_path = '' as $$
  select array_agg(standing.entry_id order by place)
  from (select max(group_no) as groups from public.tournament_entries where tournament_id = tournament.id) counted
  cross join unnest(private.tree_places(tournament.bracket_size)) with ordinality as tree (strength, place)
  left join public.tournament_entries seated on seated.tournament_id = tournament.id and slot = place - 1
  left join public.tournament_standings(tournament.id) standing
    on standing.group_no = seated.group_no and rank = case when strength <= groups then 1 else 2 end;
$$;

/* Somebody objects to a result of the groups or the league, and the operators have not decided yet. */
create function private.tables_disputed(tournament_id uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (select from public.tournament_matches match
    where match.tournament_id = tables_disputed.tournament_id and stage = 'group' and status = 'disputed');
$$;

/* A tree in which nobody has played yet takes no scores while its places are in doubt. */
create function private.tree_waits(match public.tournament_matches) returns boolean
language sql stable set search_path = '' as $$
  select match.stage = 'ko' and private.tables_disputed(match.tournament_id) and not private.tree_is_played(match.tournament_id);
$$;

/* Lets what comes after the groups follow their tables, once no objection is open: the tree of a group stage, the champion of a
   league. */
create function private.follow_tables(tournament public.tournaments) returns void
language plpgsql set search_path = '' as $$
begin
  if tournament.format = 'groups' and private.tree_is_played(tournament.id) then
    if array_remove(private.renewed_places(tournament), null) <> array(
      select id from public.tournament_entries where tournament_id = tournament.id and slot is not null order by slot) then
      perform private.refuse('Eleme turunda maç oynandı, gruptan çıkanlar artık değişmez.');
    end if;
  elsif private.tables_disputed(tournament.id) then
    return;
  elsif tournament.format = 'league' then
    perform private.crown(tournament, (
      select entry_id from public.tournament_standings(tournament.id) where rank = 1 and played > 0));
  else
    perform private.plant_tree(tournament, case when tournament.bracket_size is null
      then private.seated(private.qualified(tournament.id)) else private.renewed_places(tournament) end, now());
  end if;
end $$;

/* Writes what became of a match, with everything that hangs on it: points, the next round, the champion. */
create function private.settle_tournament_match(tournament public.tournaments, match public.tournament_matches) returns void
language plpgsql set search_path = '' as $$
declare
  team_a constant uuid[] := private.team(match.entry_a);
  team_b constant uuid[] := private.team(match.entry_b);
  earlier public.tournament_matches;
begin
  -- Later rounds and the champion may follow. Ordinary matches lock their players in this order, too.
  perform from public.profiles
  where id in (select unnest(array[player_id, partner_id]) from public.tournament_entries where tournament_id = tournament.id)
  order by id for no key update;
  select * into earlier from public.tournament_matches where id = match.id;
  if match.stage = 'ko' and match.winner_entry is distinct from earlier.winner_entry then
    perform private.reopen_next(tournament, match);
  end if;
  if (match.status, match.winner_entry) is distinct from (earlier.status, earlier.winner_entry)
    and (tournament.format = 'league' or match.stage = 'ko' and 1 << match.round = tournament.bracket_size) then
    perform private.crown(tournament, null); -- the points of a title are none to reckon with
    tournament.champion_entry := null;
  end if;
  if match.status = 'played' then
    match.changes := (private.count_match(match.id, match.played_at, team_a, team_b,
      case match.winner_entry when match.entry_a then 'A' when match.entry_b then 'B' else 'D' end,
      spared => private.unaware_partners(match.played_at, match.entry_a, match.entry_b))).changes;
  else
    perform private.uncount_match(match.id, objected => match.status = 'disputed');
    match.changes := null;
  end if;
  update public.tournament_matches set
    status = match.status, winner_entry = match.winner_entry, score = match.score, set_diff = match.set_diff,
    game_diff = match.game_diff, played_at = match.played_at, changes = match.changes, submitted_by = match.submitted_by,
    by_operator = match.by_operator, disputed_by = match.disputed_by, dispute_reason = match.dispute_reason
  where id = match.id;

  if match.stage = 'ko' then
    perform private.send_on(tournament, match, case when match.status <> 'disputed' then match.winner_entry end);
  elsif tournament.groups_closed_at is null or tournament.status = 'cancelled' then
    null; -- nothing follows the tables, or not yet
  elsif tournament.format = 'groups' and match.dispute_reason is not null and private.tree_is_played(tournament.id) then
    null; -- the others have played on: an objection still settles the points and the table
  else
    perform private.follow_tables(tournament);
  end if;
end $$;

/* The match of a tournament that is locked already */
create function private.match_of(tournament public.tournaments, match_id uuid) returns public.tournament_matches
language plpgsql set search_path = '' as $$
declare
  match public.tournament_matches;
begin
  select * into match from public.tournament_matches where id = match_id and tournament_id = tournament.id;
  if match.entry_a is null or match.entry_b is null then
    perform private.refuse('Bu maçın iki tarafı henüz belli değil.');
  end if;
  return match;
end $$;

/* Tells the players of a match, each in the words for their side. */
create function private.tell_of_tournament_match(
  tournament public.tournaments, match public.tournament_matches, event text, actor uuid default auth.uid()
) returns void
language sql set search_path = '' as $$
  select private.tell_of_tournament(private.team(entry), event, tournament, jsonb_build_object('result', case match.status
    when 'played' then private.result_text(
      case when match.winner_entry is not null then private.team(match.winner_entry) end, match.score, entry = match.entry_b)
    when 'walkover' then 'Maç hükmen sonuçlandı, puanlar değişmedi'
    else 'Maç geçersiz sayıldı' end), actor => actor)
  from unnest(array[match.entry_a, match.entry_b]) entry;
$$;

create function private.tournament_of_match(match_id uuid) returns public.tournaments
language sql set search_path = '' as $$
  select private.locked_tournament((select tournament_id from public.tournament_matches where id = match_id));
$$;

/* The match with its score, judged as a league's: the winner must be the one whom the sets name. */
create function private.with_score(match public.tournament_matches, winner text, score text) returns public.tournament_matches
language plpgsql set search_path = '' as $$
declare
  judged constant record := private.judge_score(score);
begin
  if judged.winner = 'D' and match.stage = 'ko' then
    perform private.refuse('Eleme maçı bir kazananla bitmeli.');
  elsif judged.winner is distinct from winner then
    perform private.refuse('Kazanan girilen skorla uyuşmuyor.');
  end if;
  match.status := 'played';
  match.score := judged.clean;
  match.set_diff := judged.set_lead;
  match.game_diff := judged.game_lead;
  match.winner_entry := case winner when 'A' then match.entry_a when 'B' then match.entry_b end;
  match.played_at := coalesce(match.played_at, now());
  return match;
end $$;
