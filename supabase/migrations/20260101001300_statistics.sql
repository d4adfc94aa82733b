-- What operators read about the community

/* One object with every figure of the report. Days are Türkiye's; a week is the last seven days. */
create function public.admin_stats() returns jsonb
language plpgsql stable security definer set search_path = '' as $$
declare
  midnight constant timestamptz := date_trunc('day', now(), 'Europe/Istanbul');
  week constant timestamptz := now() - interval '7 days';
  month constant timestamptz := now() - interval '30 days';
  growth jsonb;
  matches jsonb;
  players jsonb;
  places jsonb;
begin
  perform private.operator_caller();

  select jsonb_build_object(
    'members', count(*),
    'this_week', count(*) filter (where created_at > week),
    'last_week', count(*) filter (where created_at > week - interval '7 days' and created_at <= week),
    'never_played', count(*) filter (where not exists (select from private.match_players where player_id = profiles.id)),
    'daily', (
      select jsonb_agg(jsonb_build_object('d', private.day_label(day), 'n', joined) order by day)
      from (
        select day, (select count(*) from public.profiles where created_at >= day and created_at < day + interval '1 day') as joined
        from generate_series(midnight - interval '29 days', midnight, interval '1 day') day
      ) days
    ))
  into growth from public.profiles;

  with played as (
    select match_id, count(*) as people, min(played_at) as played_at from private.match_players where played_at > month group by match_id
  ), listings as (
    select created_at, roster_confirmed_at, expires_at, status from public.match_posts where created_at > month
  )
  select jsonb_build_object(
    'daily', (
      select jsonb_agg(jsonb_build_object('d', private.day_label(day),
        'posts', (select count(*) from listings where created_at >= day and created_at < day + interval '1 day'),
        'confirmed', (select count(*) from public.match_posts
          where roster_confirmed_at >= day and roster_confirmed_at < day + interval '1 day'),
        'played', (select count(*) from played where played_at >= day and played_at < day + interval '1 day')) order by day)
      from generate_series(midnight - interval '13 days', midnight, interval '1 day') day
    ),
    'singles', (select count(*) from played where people <= 2),
    'doubles', (select count(*) from played where people > 2),
    'friendly', (select count(*) from public.match_posts
      where friendly and roster_confirmed_at is not null and status <> 'cancelled' and expires_at between month and now()),
    'filled', (select count(*) from listings where roster_confirmed_at is not null),
    'expired_unfilled', (select count(*) from listings
      where roster_confirmed_at is null and status <> 'cancelled' and expires_at < now()),
    'avg_fill_hours', (select round(avg(extract(epoch from roster_confirmed_at - created_at) / 3600), 1) from listings))
  into matches;

  select jsonb_agg(jsonb_build_object('name', coalesce(full_name, 'Üye'), 'district', nullif(district, ''), 'matches', n)
    order by n desc, full_name)
  into players
  from (select player_id, count(*) as n from private.match_players where played_at > month
    group by player_id order by n desc, player_id limit 10) busiest
  join public.profiles on id = player_id;

  with players as (
    select city, district, count(*) as n from public.profiles where district <> '' group by city, district
  ), listings as (
    select city, district, count(*) as n from public.match_posts where created_at > month and district <> '' group by city, district
  )
  select jsonb_build_object(
    'by_players', (select jsonb_agg(top order by n desc, district) from (select * from players order by n desc, district limit 10) top),
    'by_matches', (select jsonb_agg(top order by n desc, district) from (select * from listings order by n desc, district limit 10) top),
    'no_posts', (select jsonb_agg(top order by n desc, district) from (
      select * from players where not exists (
        select from listings where listings.city = players.city and listings.district = players.district)
      order by n desc, district limit 15) top))
  into places;

  return jsonb_build_object(
    'today', jsonb_build_object(
      'new_members', (select count(*) from public.profiles where created_at >= midnight),
      'active', (select count(*) from public.presence where last_seen_at >= midnight),
      'posts', (select count(*) from public.match_posts where created_at >= midnight),
      'played', (select count(distinct match_id) from private.match_players where played_at >= midnight),
      'disputes', (select count(*) from public.match_results where status = 'disputed'),
      'reports', (select count(*) from public.reports where status = 'open'),
      'support', (select count(*) from public.support_chat where not from_admin and read_at is null)),
    'growth', growth,
    'activity', jsonb_build_object(
      'day', (select count(*) from public.presence where last_seen_at > now() - interval '1 day'),
      'week', (select count(*) from public.presence where last_seen_at > week),
      'top_players', coalesce(players, '[]')),
    'matches', matches,
    'places', jsonb_build_object(
      'by_players', coalesce(nullif(places -> 'by_players', 'null'), '[]'),
      'by_matches', coalesce(nullif(places -> 'by_matches', 'null'), '[]'),
      'no_posts', coalesce(nullif(places -> 'no_posts', 'null'), '[]')),
    'community', jsonb_build_object(
      'tournaments_open', (select count(*) from public.tournaments where status in ('registration', 'live')),
      'tournament_entries', (select count(*) from public.tournament_entries entry
        join public.tournaments on tournaments.id = tournament_id
        where tournaments.status in ('registration', 'live') and entry.status <> 'withdrawn'),
      'posts_week', (select count(*) from public.feed_posts where created_at > week),
      'comments_week', (select count(*) from public.feed_comments where created_at > week),
      'likes_week', (select count(*) from public.feed_likes where created_at > week),
      'invited', (select count(*) from private.invitations where inviter_id is not null or accepted_at is not null)));
end $$;
grant execute on function public.admin_stats to authenticated;

create function private.day_label(day timestamptz) returns text
language sql immutable set search_path = '' as $$
  select to_char(day at time zone 'Europe/Istanbul', 'DD.MM');
$$;
