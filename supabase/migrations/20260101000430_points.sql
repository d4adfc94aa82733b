-- Points: what a match brings its players, and when it brings nothing. count_match and uncount_match are the only way in which
-- a match moves points, whoever asks.

/* What a match would bring one player. The app projects by the same rule (projectElo), and one table of cases tests both. */
create function private.project_elo(
  points integer, teammates integer[], opponents integer[], out win integer, out loss integer, out draw integer
)
language plpgsql immutable set search_path = '' as $$
declare
  doubles constant boolean := cardinality(teammates) > 0 or cardinality(opponents) > 1;
  base constant double precision := case when doubles then 15 else 20 end;
  span constant double precision := case when doubles then 30 else 40 end;
  rating constant double precision := (points + (select avg(own::double precision) from unnest(points || teammates) own)) / 2;
  facing constant double precision := (select avg(other::double precision) from unnest(opponents) other);
  chance constant double precision := 1 / (1 + power(10::double precision, (facing - rating) / 400));
begin
  win := floor(base + span * (1 - chance) + 0.5);
  loss := greatest(-points, -floor(base + span * chance + 0.5));
  draw := greatest(-points, sign(0.5 - chance) * floor(span * abs(0.5 - chance) + 0.5));
end $$;

/* Adds points to a member, or takes them away as far as there are any, and answers what the change really was. */
create function private.add_points(member uuid, change integer) returns integer
language plpgsql set search_path = '' as $$
declare
  before integer;
begin
  -- Two statements: one that waited for the lock would go on with the row as it was before, and could block whoever waits next.
  select points into before from public.profiles where id = member for no key update;
  update public.profiles set points = greatest(before + change, 0) where id = member;
  return greatest(before + change, 0) - before;
end $$;

/* Counts a match: moves every player's points, wins and history, but for those who are spared. Two of them who met too often take
   the points from the whole match, and so does a side that is gone. The challenger, if there is one, earns 10 points more by winning.
   A match that was counted before with the same winner brings what it had brought. */
create function private.count_match(
  match_id uuid, played_at timestamptz, team_a uuid[], team_b uuid[], winner text, challenger uuid default null,
  spared uuid[] default '{}', out changes jsonb, out unranked_ids uuid[]
)
language plpgsql set search_path = '' as $$
#variable_conflict use_column
declare
  players constant uuid[] := team_a || team_b;
  counts boolean;
begin
  -- always in the same order, so that two matches of the same players wait for each other and never block each other
  perform from public.profiles where id = any (players) order by id for no key update;
  if exists (select from private.match_records record where record.match_id = count_match.match_id
    and outcome = case winner when 'D' then 'drew' when side then 'won' else 'lost' end) then
    update private.match_records record set objected = false, counted_at = now()
    where record.match_id = count_match.match_id and objected;
  else
    perform private.uncount_match(count_match.match_id);
    counts := team_a <> '{}' and team_b <> '{}'
      and not exists (select from private.meetings(players, count_match.played_at) met
        where case when (met.a = any (team_a)) <> (met.b = any (team_a)) then met.rakip >= 4
          else met.takim >= 4 -- a tournament's partners are fixed, however far they get
            and not exists (select from public.tournament_matches where id = count_match.match_id) end);

    insert into private.match_records (match_id, player_id, side, outcome, ranked, change, played_at)
    select count_match.match_id, me.id, me.side, me.outcome, counts and me.id <> all (spared),
      case when not counts or me.id = any (spared) then 0 else
        case me.outcome when 'won' then elo.win when 'lost' then elo.loss else elo.draw end
        + case when me.id = challenger and me.outcome = 'won' then 10 else 0 end
      end,
      count_match.played_at
    from (
      select id, points, team.side, case winner when 'D' then 'drew' when team.side then 'won' else 'lost' end as outcome
      from public.profiles, lateral (select case when id = any (team_a) then 'A' else 'B' end as side) team
      where id = any (players)
    ) me,
    lateral private.project_elo(me.points,
      array(select points from public.profiles where id <> me.id and id = any (case me.side when 'A' then team_a else team_b end)),
      array(select points from public.profiles where id = any (case me.side when 'A' then team_b else team_a end))) elo;
  end if;

  if found then -- it did not count a moment ago
    perform private.move_points(count_match.match_id, 1);
    perform private.award(player_id, variadic badges) from private.match_records record
    where record.match_id = count_match.match_id and badges <> '{}';
    perform private.award_match_badges(count_match.match_id, challenger is not null);
  end if;
  select jsonb_object_agg(player_id, change), case when not bool_or(ranked) then array_agg(player_id) end into changes, unranked_ids
  from private.match_players played where played.match_id = count_match.match_id;
end $$;

/* Takes a counted match back exactly as it was applied, and the badges that came with it. After an objection it may count again. */
create function private.uncount_match(match_id uuid, objected boolean default false) returns void
language plpgsql set search_path = '' as $$
declare
  players constant uuid[] := array(
    select player_id from private.match_players played where played.match_id = uncount_match.match_id);
begin
  if players <> '{}' then
    perform from public.profiles where id = any (players) order by id for no key update;
    perform private.move_points(match_id, -1);
    update private.match_records record
    set objected = true, badges = private.take_badges(player_id, counted_at, '^(seri|puan|semt|dev|meydan)_')
    where record.match_id = uncount_match.match_id and not record.objected;
  end if;
  if not objected then
    delete from private.match_records record where record.match_id = uncount_match.match_id;
  end if;
end $$;

/* Applies what a match brought its players (direction 1), or undoes it (-1), also in the closing tables of seasons. Points stop at 0:
   the record keeps what really moved, so that the way back is as long. */
create function private.move_points(match_id uuid, direction integer) returns void
language plpgsql set search_path = '' as $$
#variable_conflict use_column
begin
  with played as materialized (
    select player_id, ranked, outcome, change, private.extra_points(move_points.match_id, player_id) as extra, points as points_before
    from private.match_players played join public.profiles on id = player_id
    where played.match_id = move_points.match_id
  ), moved as (
    update public.profiles
    set points = greatest(points + direction * (change + extra), 0),
      wins = greatest(wins + case when ranked and outcome = 'won' then direction else 0 end, 0),
      rated_matches = greatest(rated_matches + case when ranked then direction else 0 end, 0)
    from played where id = player_id and (ranked or extra <> 0)
    returning id, points_before, points, extra
  ), noted as (
    insert into public.rating_history (user_id, match_id, points_before, points_after)
    select id, move_points.match_id, points_before, points from moved
  )
  update private.match_records record set change = direction * (points - points_before) - extra
  from moved where record.match_id = move_points.match_id and player_id = id;
  perform private.correct_seasons(match_id, direction);
end $$;

-- The pair limit: the same two members play at most four matches for points in 30 days, as opponents and as partners each.

create table private.former_players ( -- matches for points of accounts that are gone; they count for a new one with the same address
  address_hash bytea,
  match_id uuid,
  side text not null,
  played_at timestamptz not null,
  primary key (address_hash, match_id)
);
select cron.schedule('forget-former-players', '50 * * * *',
  $$delete from private.former_players where played_at < now() - interval '30 days'$$);

create function private.remember_player() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.former_players (address_hash, match_id, side, played_at)
  select private.address_hash(old.email), match_id, side, played_at from private.match_records
  where player_id = old.id and ranked and played_at > now() - interval '30 days' and old.email is not null;
  return old;
end $$;
create trigger remember_player before delete on auth.users for each row execute function private.remember_player();

/* How often each two of these members have met in the 30 days before a moment */
create function private.meetings(players uuid[], before timestamptz) returns table (a uuid, b uuid, rakip integer, takim integer)
language sql stable set search_path = '' as $$
  with played as (
    select match_id, player_id, side, ranked from private.match_records
    where player_id = any (players) and played_at > before - interval '30 days'
    union all
    select match_id, id, side, true from auth.users join private.former_players on address_hash = private.address_hash(email)
    where id = any (players) and played_at > before - interval '30 days'
  )
  select one.player_id, other.player_id,
    count(*) filter (where one.side <> other.side), count(*) filter (where one.side = other.side)
  from played one join played other on other.match_id = one.match_id and other.player_id > one.player_id
  where one.ranked or other.ranked
  group by one.player_id, other.player_id;
$$;

create function public.post_pair_limits(p_post uuid) returns table (a uuid, b uuid, rakip integer, takim integer)
language sql stable security definer set search_path = '' as $$
  select met.*
  from public.match_posts listing, private.meetings(listing.owner_id || private.joiners(p_post), listing.expires_at) met
  where listing.id = p_post and private.caller() is not null;
$$;
grant execute on function public.post_pair_limits to authenticated;

/* The members of a listing with whom a match would bring the caller no points */
create function public.my_pair_warning(p_post uuid) returns table (full_name text, rakip integer, takim integer)
language sql stable security definer set search_path = '' as $$
  select member.full_name, met.rakip, met.takim
  from public.match_posts listing,
    private.meetings(array[listing.owner_id, private.caller()] || private.joiners(p_post), listing.expires_at) met
  join public.profiles member on member.id in (met.a, met.b) and member.id <> private.caller()
  where listing.id = p_post and private.caller() in (met.a, met.b) and greatest(met.rakip, met.takim) >= 4;
$$;
grant execute on function public.my_pair_warning to authenticated;

-- A week without a match costs 2 points, in the night after each Monday. The hour of the match decides, not when its score came or
-- whether somebody objected to it.

create table private.charged_weeks (
  ended_at timestamptz primary key -- the midnight after a Monday
);
create table private.idle_charges (
  week timestamptz references private.charged_weeks on delete cascade,
  user_id uuid references public.profiles on delete cascade,
  points integer not null, -- as many as there were
  primary key (user_id, week)
);
create index idle_charges_week_idx on private.idle_charges (week);

create table private.vanished_matches ( -- of members who played, but whose match went with another player's account
  player_id uuid references public.profiles on delete cascade,
  played_at timestamptz,
  primary key (player_id, played_at)
);
select cron.schedule('forget-vanished-matches', '50 * * * *',
  $$delete from private.vanished_matches where played_at < now() - interval '30 days'$$);

create function private.remember_who_came() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.vanished_matches (player_id, played_at)
  select player.id, expires_at from public.match_posts listing join public.profiles player on player.id = any (owner_id || selected_ids)
  where (owner_id = old.id or selected_ids @> array[old.id]) and player.id <> old.id and roster_confirmed_at is not null
    and expires_at <= now() and expires_at > now() - interval '14 days' and (status in ('open', 'completed') or walkover_side is not null)
    and not exists (select from public.no_show_reports where post_id = listing.id and absent_id = player.id and status = 'active')
  on conflict do nothing;
  return old;
end $$;
create trigger remember_who_came before delete on auth.users for each row execute function private.remember_who_came();

/* The latest midnight, in Türkiye, that ended a Monday. */
create function private.latest_week_end() returns timestamptz
language sql stable set search_path = '' as $$
  select (date_trunc('week', now() at time zone 'Europe/Istanbul' - interval '1 day') + interval '1 day') at time zone 'Europe/Istanbul';
$$;
insert into private.charged_weeks values (private.latest_week_end()); -- nobody pays for the time before the league

/* Charges the latest week, once. */
create function private.charge_idle_members() returns void
language plpgsql set search_path = '' as $$
declare
  week_end constant timestamptz := private.latest_week_end();
  week_start constant timestamptz := week_end - interval '7 days';
  idle uuid[];
begin
  perform private.act_with_others();
  insert into private.charged_weeks values (week_end) on conflict do nothing;
  if not found then
    return;
  end if;
  with active as (
    select player_id from private.match_records where played_at >= week_start and played_at < week_end
    union
    select player from public.match_posts listing, unnest(owner_id || selected_ids) player
    where expires_at >= week_start and expires_at < week_end and roster_confirmed_at is not null
      and case status when 'not_played' then exists (select from public.no_show_reports where post_id = listing.id) -- who did come
        else status <> 'cancelled' end
      and not exists (select from public.no_show_reports where post_id = listing.id and absent_id = player and status = 'active')
    union
    select unnest(private.team(winner_entry))
    from public.tournament_matches where played_at >= week_start and played_at < week_end and status = 'walkover'
    union
    select player_id from private.vanished_matches where played_at >= week_start and played_at < week_end
  )
  select array(
    select id from public.profiles
    where points > 0 and created_at < week_start and not exists (select from active where player_id = id)
    order by id for no key update) into idle;
  insert into private.idle_charges (week, user_id, points) select week_end, id, least(points, 2) from public.profiles where id = any (idle);
  update public.profiles set points = greatest(points - 2, 0) where id = any (idle);
end $$;
select cron.schedule('charge-idle-members', '0 21 * * *', 'select private.charge_idle_members()'); -- midnight in Türkiye

/* Gives back what the week of this match cost a member who turns out to have come to it. */
create function private.return_idle_charge(member uuid, played_at timestamptz) returns void
language sql set search_path = '' as $$
  with returned as (
    delete from private.idle_charges where user_id = member and week > played_at and week <= played_at + interval '7 days' returning points
  )
  select private.add_points(member, points) from returned;
$$;
