-- Matches: the listings that members open, who joins them, and the results. Members see all of it, since the board
-- shows everybody's matches; what they may write stands in the next files.
-- No constraint here carries a column's name: an app that reads one in a failure takes the column for missing and
-- sends the row again without it.

/* The moment a match starts. Listings carry their day and hour as members read them, in Türkiye's time. */
create function private.match_start(match_date text, match_time text) returns timestamptz
language plpgsql stable set search_path = '' as $$
begin
  if (match_date ~ '^\d\d\.\d\d\.\d{4}$' and match_time ~ '^([01]\d|2[0-3]):[0-5]\d$') is not true then
    raise datetime_field_overflow;
  end if;
  return make_timestamptz(right(match_date, 4)::integer, substr(match_date, 4, 2)::integer, left(match_date, 2)::integer,
    left(match_time, 2)::integer, right(match_time, 2)::integer, 0, 'Europe/Istanbul');
exception when datetime_field_overflow then
  raise exception 'Maçın tarihi veya saati geçersiz.';
end $$;

create table public.match_posts (
  id uuid primary key default gen_random_uuid(),
  owner_id uuid not null references public.profiles on delete cascade, -- plays, always on side A
  host_id uuid references public.profiles on delete set null, -- manages the court when the owner plays in their place
  status text not null default 'open' constraint known_status check (status in ('open', 'cancelled', 'completed', 'not_played')),
  format text not null constraint known_format check (format in ('Tekler', 'Çiftler', 'Karma çiftler')),
  city text not null default '' constraint short_city check (char_length(city) <= 60),
  district text not null default '' constraint short_district check (char_length(district) <= 60),
  venue text not null constraint readable_venue check (
    private.must(char_length(venue) between 2 and 200, 'Kort adı 2-200 karakter olmalı.')),
  match_date text not null,
  match_time text not null,
  court_booked boolean not null default false,
  court_fee text not null default 'split' constraint known_fee check (court_fee in ('split', 'host')),
  pick_mode text not null default 'first' constraint known_pick check (pick_mode in ('first', 'manual')),
  confirm_hours integer constraint known_lead check (confirm_hours in (12, 24, 48)),
  confirm_at timestamptz, -- when a first-come roster is settled; without it, as soon as it is full
  active_days integer not null default 1,
  expires_at timestamptz not null, -- the start of the match
  score_until timestamptz not null default now(), -- a while after the match; later than usual when operators gave the match back to its players
  friendly boolean not null default false,
  poll_id uuid,
  selected_ids uuid[] constraint plain_list check ( -- the roster besides the owner: the owner's pick, then the settled one
    private.must(array_ndims(selected_ids) = 1, 'Kadro için oyuncuları listeden seç.')),
  roster_confirmed_at timestamptz,
  random_pick boolean not null default false,
  challenge_id uuid,
  walkover_side text constraint known_walkover check (walkover_side in ('A', 'B')),
  not_played_reason text,
  created_at timestamptz not null default now(),
  send_key text constraint short_key check (char_length(send_key) <= 40) -- as in public.messages
);
-- Without the owner, who changes: a key chosen to match another's would keep them from handing the match on.
create unique index match_posts_sent_once_idx on public.match_posts (send_key) where status <> 'cancelled';
create index match_posts_open_idx on public.match_posts (status, expires_at);
create index match_posts_start_idx on public.match_posts (expires_at);
create index match_posts_owner_id_idx on public.match_posts (owner_id, created_at desc);
create index match_posts_host_id_idx on public.match_posts (host_id) where host_id is not null;
create index match_posts_selected_idx on public.match_posts using gin (selected_ids);
create index match_posts_unsettled_idx on public.match_posts (confirm_at) where roster_confirmed_at is null;
create index match_posts_created_at_idx on public.match_posts (created_at);
create trigger tidy_lines before insert or update of venue on public.match_posts
  for each row execute function private.tidy('line', 'venue');

create function private.set_match_moments() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.court_fee := coalesce(new.court_fee, 'split');
  new.pick_mode := coalesce(new.pick_mode, 'first');
  new.expires_at := private.match_start(new.match_date, new.match_time);
  if right(new.match_date, 4)::integer > extract(year from now() at time zone 'Europe/Istanbul') + 7 then
    perform private.refuse('Maçın tarihini takvimden seç.'); -- which ends there
  end if;
  new.score_until := new.expires_at + interval '3 days 1 hour';
  new.confirm_at := new.expires_at - make_interval(hours => new.confirm_hours);
  return new;
end $$;
create trigger listing_moments before insert or update of match_date, match_time, confirm_hours on public.match_posts
  for each row execute function private.set_match_moments();

create table public.match_votes (
  post_id uuid not null references public.match_posts on delete cascade,
  voter_id uuid not null references public.profiles on delete cascade,
  vote text not null constraint known_vote check (vote in ('join', 'pass')),
  side text constraint known_team check (side in ('A', 'B')), -- the team asked for; in a settled roster the team given
  created_at timestamptz not null default clock_timestamp(), -- the order in which joiners get their places
  primary key (post_id, voter_id)
);
create index match_votes_voter_id_idx on public.match_votes (voter_id);

create table public.match_results (
  id uuid primary key default gen_random_uuid(),
  post_id uuid references public.match_posts on delete set null,
  -- team A
  reporter_id uuid not null references public.profiles on delete cascade,
  partner_id uuid references public.profiles on delete set null,
  -- team B
  opponent_id uuid not null references public.profiles on delete cascade,
  opponent2_id uuid references public.profiles on delete set null,
  format text not null constraint known_format check (format in ('Tekler', 'Çiftler')),
  awaiting_ids uuid[], -- who has yet to confirm it before it counts
  agreed_ids uuid[] not null default '{}', -- who has entered or confirmed it
  each_answers boolean not null default false, -- on side B nobody speaks for a partner who never agreed to the match
  winner_id uuid constraint known_winner check (winner_id in (reporter_id, opponent_id)), -- null is a draw
  score text constraint readable_score check (char_length(score) <= 100),
  status text not null default 'pending' constraint known_status check (status in ('pending', 'confirmed', 'disputed', 'void')),
  created_at timestamptz not null default now(),
  confirmed_at timestamptz, -- when it first counted
  played_at timestamptz not null,
  reporter_change integer,
  opponent_change integer,
  changes jsonb, -- what each player's points moved by, exactly as applied
  unranked_ids uuid[],
  dispute_reason text
);
create unique index match_results_one_per_match_idx on public.match_results (post_id) where status <> 'void';
create index match_results_post_id_idx on public.match_results (post_id);
create index match_results_reporter_id_idx on public.match_results (reporter_id);
create index match_results_partner_id_idx on public.match_results (partner_id);
create index match_results_opponent_id_idx on public.match_results (opponent_id);
create index match_results_opponent2_id_idx on public.match_results (opponent2_id);
create index match_results_confirmed_at_idx on public.match_results (confirmed_at);
create index match_results_status_idx on public.match_results (status, created_at desc);

create table public.match_likes (
  post_id uuid not null references public.match_posts on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  primary key (post_id, user_id)
);
create index match_likes_user_id_idx on public.match_likes (user_id);

create table public.match_photos (
  id uuid primary key default gen_random_uuid(),
  post_id uuid not null references public.match_posts on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  url text not null,
  created_at timestamptz not null default now()
);
create index match_photos_post_id_idx on public.match_photos (post_id, created_at);
create index match_photos_user_id_idx on public.match_photos (user_id);

create table public.no_show_reports (
  id uuid primary key default gen_random_uuid(),
  post_id uuid references public.match_posts on delete set null,
  reporter_id uuid references public.profiles on delete set null,
  absent_id uuid not null references public.profiles on delete cascade,
  status text not null default 'active' check (status in ('active', 'objected', 'lifted')),
  object_reason text,
  points_taken integer not null default 0, -- what the report really cost: points stop at 0
  created_at timestamptz not null default now(),
  unique (post_id, absent_id)
);
create index no_show_reports_reporter_id_idx on public.no_show_reports (reporter_id);
create index no_show_reports_absent_id_idx on public.no_show_reports (absent_id);
create index no_show_reports_status_idx on public.no_show_reports (status, created_at desc);

-- Points, seasons and badges

-- What each match that counted brought its players. While somebody objects to one, it brings them nothing, but it comes back as it was
-- if the operators confirm it; until then the pair limit counts it, too.
create table private.match_records (
  match_id uuid not null, -- a result, or a match of a tournament
  player_id uuid not null references public.profiles on delete cascade,
  side text not null check (side in ('A', 'B')),
  outcome text not null check (outcome in ('won', 'lost', 'drew')),
  ranked boolean not null, -- false: it moved none of their points (two players had met too often, or they knew nothing of it)
  change integer not null,
  played_at timestamptz not null,
  counted_at timestamptz not null default now(),
  objected boolean not null default false,
  badges text[] not null default '{}', -- those that an objection took away
  primary key (match_id, player_id)
);
create index match_records_player_id_idx on private.match_records (player_id, played_at desc);
create index match_records_played_at_idx on private.match_records (played_at, player_id);
create index match_records_counted_at_idx on private.match_records (counted_at);

-- Those that count now
create view private.match_players as
  select match_id, player_id, side, outcome, ranked, change, played_at, counted_at from private.match_records where not objected;

create table public.rating_history ( -- one row for each time that a match moved a member's points
  id bigint generated always as identity primary key,
  user_id uuid not null references public.profiles on delete cascade,
  match_id uuid not null, -- as in private.match_players
  points_before integer not null,
  points_after integer not null,
  created_at timestamptz not null default now()
);
create index rating_history_user_id_idx on public.rating_history (user_id, created_at desc);
create index rating_history_created_at_idx on public.rating_history (created_at, id);

create table public.season_results (
  user_id uuid not null references public.profiles on delete cascade,
  season integer not null,
  seen_at timestamptz,
  rank_tr integer not null,
  players_tr integer not null,
  rank_district integer,
  district text,
  rank_city integer,
  city text,
  points integer not null,
  wins integer not null, -- in all seasons: they break ties
  season_matches integer not null,
  season_wins integer not null,
  corrected boolean not null default false, -- since the places were last given
  announced boolean not null default false, -- to the member
  primary key (user_id, season)
);
create index season_results_season_idx on public.season_results (season);
create index season_results_unannounced_idx on public.season_results (season) where not announced;

create table private.badges (
  code text primary key,
  title text not null
);
create table public.user_badges (
  user_id uuid not null references public.profiles on delete cascade,
  badge text not null references private.badges,
  earned_at timestamptz not null default now(),
  primary key (user_id, badge)
);
create index user_badges_badge_idx on public.user_badges (badge);

create table public.achievements (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.profiles on delete cascade,
  kind text not null check (kind in ('tournament', 'manual')),
  title text not null check (char_length(title) between 2 and 80),
  detail text not null default '' check (char_length(detail) <= 200),
  icon text not null default 'trophy',
  points integer not null default 0,
  created_at timestamptz not null default now()
);
create index achievements_user_id_idx on public.achievements (user_id, created_at desc);

create table public.admin_point_adjustments (
  id bigint generated always as identity primary key,
  user_id uuid not null references public.profiles on delete cascade,
  points_before integer not null,
  points_after integer not null,
  reason text not null check (char_length(reason) between 3 and 200),
  created_at timestamptz not null default now()
);
create index admin_point_adjustments_user_id_idx on public.admin_point_adjustments (user_id, created_at desc);

-- Who reads what

do $$
declare
  shared text;
begin
  foreach shared in array array[
    'match_posts', 'match_votes', 'match_likes', 'match_photos', 'rating_history', 'user_badges', 'achievements'] loop
    execute format('alter table public.%I enable row level security', shared);
    execute format('create policy "members read all" on public.%I for select to authenticated using (true)', shared);
  end loop;
end $$;

alter table public.match_results enable row level security;
create policy "members read what counts, players also the rest" on public.match_results for select to authenticated
  using (status in ('confirmed', 'disputed')
    or (select auth.uid()) in (reporter_id, partner_id, opponent_id, opponent2_id)
    or (select private.is_operator()));

alter table public.no_show_reports enable row level security;
create policy "the two members and the operators" on public.no_show_reports for select to authenticated
  using ((select auth.uid()) in (absent_id, reporter_id) or (select private.is_operator()));

alter table public.season_results enable row level security;
create policy "own season results" on public.season_results for select to authenticated using (user_id = (select auth.uid()));

alter table public.admin_point_adjustments enable row level security;
create policy "operators only" on public.admin_point_adjustments for select to authenticated using ((select private.is_operator()));

grant select on public.match_posts, public.match_votes, public.match_results, public.match_likes, public.match_photos,
  public.no_show_reports, public.rating_history, public.season_results, public.user_badges, public.achievements,
  public.admin_point_adjustments to authenticated;

-- The board follows what others do while it is open.
alter publication supabase_realtime add table public.match_posts, public.match_votes, public.match_results;
