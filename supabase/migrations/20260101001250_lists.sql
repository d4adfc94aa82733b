-- What the app reads of long lists. One's own come apart, and others' from now outwards, so that nobody's rows push out another's.
-- Whom a block hides from the caller takes no place in them.

create function private.hidden_members() returns uuid[]
language sql stable set search_path = '' as $$
  select array(select user_id from public.my_block_relations());
$$;
grant execute on function private.hidden_members to authenticated;

/* What takes place next, of those listings that are still open to players or also of the settled ones. Where there is no room for all,
   everybody's next one comes before anybody's second, and a third of the room belongs to the caller's district besides. */
create function private.next_listings(room integer, settled_too boolean) returns setof public.match_posts
language sql stable set search_path = '' as $$
  with ahead as materialized (
    select id, expires_at, row_number() over (partition by owner_id order by expires_at) as turn,
      (city, district) = (select city, district from public.profiles where id = (select auth.uid())) as near
    from public.match_posts
    where status = 'open' and expires_at > now() and (settled_too or roster_confirmed_at is null)
      and not array[owner_id, host_id] && (select private.hidden_members())
  )
  select * from public.match_posts
  where id in (
    (select id from ahead order by turn, expires_at limit room)
    union (select id from ahead where near order by turn, expires_at limit room / 3))
  order by expires_at;
$$;
grant execute on function private.next_listings to authenticated;

/* What may still be joined or is about to be played, the next first. */
create function public.open_listings() returns setof public.match_posts
language sql stable set search_path = '' as $$
  select * from private.next_listings(200, settled_too => true);
$$;

/* Everybody's matches on the board: the next and the latest settled ones, and the open listings that start next. */
create function public.board_listings() returns setof public.match_posts
language plpgsql stable set search_path = '' as $$
declare
  hidden constant uuid[] := private.hidden_members();
  running_since constant timestamptz := now() - interval '1 hour';
begin
  return query
    select * from public.match_posts
    where id in (
      select id from (
        select id, expires_at, row_number() over (partition by owner_id order by expires_at) as turn from public.match_posts
        where roster_confirmed_at is not null and status <> 'cancelled' and expires_at > running_since
          and not array[owner_id, host_id] || selected_ids && hidden) coming
      order by turn, expires_at limit 50)
    order by expires_at;
  return query
    select * from public.match_posts
    where roster_confirmed_at is not null and status <> 'cancelled'
      and expires_at <= running_since and expires_at > now() - interval '30 days'
      and not array[owner_id, host_id] || selected_ids && hidden
    order by expires_at desc limit 50;
  return query select * from private.next_listings(60, settled_too => false);
end $$;

/* The caller's own matches: those that they opened, manage, joined or were put into. */
create function public.my_listings() returns setof public.match_posts
language plpgsql stable set search_path = '' as $$
declare
  me constant uuid := private.caller();
  mine constant uuid[] := array(
    select id from public.match_posts where owner_id = me or host_id = me or selected_ids @> array[me]
    union select post_id from public.match_votes where voter_id = me and vote = 'join');
begin
  return query select * from public.match_posts where id = any (mine) and expires_at > now() order by expires_at limit 100;
  return query select * from public.match_posts where id = any (mine) and expires_at <= now() order by expires_at desc limit 100;
end $$;

/* Matches of tournaments that have an hour or were played in the last 30 days: the caller's own, the next and the latest. */
create function public.board_tournament_matches() returns setof public.tournament_matches
language plpgsql stable set search_path = '' as $$
declare
  me constant uuid := private.caller();
  mine constant uuid[] := array(select id from public.tournament_entries where player_id = me or partner_id = me);
  since constant timestamptz := now() - interval '30 days';
  own uuid[];
begin
  own := array(
    select id from public.tournament_matches
    where (entry_a = any (mine) or entry_b = any (mine)) and status in ('pending', 'played', 'walkover', 'disputed')
      and greatest(played_at, scheduled_at) >= since);
  return query select * from public.tournament_matches where id = any (own);
  return query
    select * from public.tournament_matches
    where status = 'pending' and scheduled_at > now() - interval '1 hour' and id <> all (own)
    order by scheduled_at limit 40;
  return query
    select * from public.tournament_matches
    where status in ('played', 'walkover', 'disputed') and played_at >= since and id <> all (own)
    order by played_at desc limit 40;
end $$;

/* Everybody's newest posts, and beside them those of the caller, of friends and of whom the caller follows. */
create function public.newest_posts() returns setof public.feed_posts
language sql stable set search_path = '' as $$
  select * from public.feed_posts
  where id in (
    (select id from public.feed_posts
      where not hidden and author_id <> all ((select private.hidden_members())::uuid[])
      order by created_at desc limit 50)
    union (select latest.id from (
        select (select auth.uid()) as member union select private.friend_ids()
        union select following_id from public.follows where follower_id = (select auth.uid())) known,
      lateral (select id, created_at from public.feed_posts
        where author_id = member and not hidden order by created_at desc limit 5) latest
      order by created_at desc limit 20))
  order by created_at desc;
$$;

create function public.newest_comments(p_post uuid) returns setof public.feed_comments
language sql stable set search_path = '' as $$
  select * from public.feed_comments
  where post_id = p_post and author_id <> all ((select private.hidden_members())::uuid[])
  order by created_at desc limit 300;
$$;

/* Polls and stories know their hidden members by themselves. */
create function public.open_polls(p_city text default null, p_district text default null) returns setof public.match_polls
language sql stable set search_path = '' as $$
  with found as materialized (
    select * from public.match_polls
    where closes_at > now() and city = coalesce(p_city, city) and district = coalesce(p_district, district))
  select * from (
    select * from found where owner_id = (select auth.uid())
    union all (select * from found where owner_id <> (select auth.uid())
      order by row_number() over (partition by owner_id order by closes_at), closes_at limit 20)) polls
  order by closes_at;
$$;

create function public.newest_stories() returns setof public.stories
language sql stable set search_path = '' as $$
  select * from public.stories where author_id = (select auth.uid()) and expires_at > now()
  union all (
    select * from public.stories where author_id <> (select auth.uid()) and expires_at > now() order by created_at desc limit 300)
  order by created_at desc;
$$;

/* A training stays listed for a while after its start: whoever is late still finds the court. */
create function public.open_trainings() returns setof public.trainings
language plpgsql stable set search_path = '' as $$
declare
  me constant uuid := private.caller();
  listed_since constant timestamptz := now() - interval '3 hours';
  mine constant uuid[] := array(
    select id from public.trainings where owner_id = me and status = 'open' and starts_at >= listed_since
    union select training_id from public.training_joins where user_id = me);
begin
  return query
    select * from (
      select * from public.trainings where id = any (mine) and status = 'open' and starts_at >= listed_since
      union all (
        select * from public.trainings where id <> all (mine) and status = 'open' and starts_at >= listed_since
        order by row_number() over (partition by owner_id order by starts_at), starts_at limit 150)) trainings
    order by starts_at;
end $$;

revoke execute on function public.open_listings, public.board_listings, public.my_listings, public.board_tournament_matches,
  public.newest_posts, public.newest_comments, public.open_polls, public.newest_stories, public.open_trainings from public, anon;
grant execute on function public.open_listings, public.board_listings, public.my_listings, public.board_tournament_matches,
  public.newest_posts, public.newest_comments, public.open_polls, public.newest_stories, public.open_trainings to authenticated;
