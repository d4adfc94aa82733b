-- The lists of matches that the app reads. One's own come apart, and others' from now outwards, so that nobody's rows push out
-- another's. Whom a block hides from the caller takes no place in them.
-- They say how many rows to expect: for a thousand, PostgreSQL would read all members beside them.

/* What takes place next, of those listings that are still open to players or also of the settled ones. Where there is no room for all,
   everybody's next one comes before anybody's second, and a third of the room belongs to the caller's district besides. */
create function private.next_listings(room integer, settled_too boolean) returns setof public.match_posts
language sql stable rows 100 set search_path = '' as $$
  with ahead as materialized (
    select id, expires_at, row_number() over (partition by owner_id order by expires_at) as turn,
      (city, district) = (select city, district from public.profiles where id = (select auth.uid())) as near
    from public.match_posts
    where status = 'open' and expires_at > now() and (settled_too or roster_confirmed_at is null)
      and not array[owner_id, host_id] && (select private.hidden_members())
  )
  select * from public.match_posts
  where id = any (array(
    (select id from ahead order by turn, expires_at limit room)
    union (select id from ahead where near order by turn, expires_at limit room / 3)))
  order by expires_at;
$$;
grant execute on function private.next_listings to authenticated;

/* What may still be joined or is about to be played, the next first. */
create function public.open_listings() returns setof public.match_posts
language sql stable rows 100 set search_path = '' as $$
  select * from private.next_listings(200, settled_too => true);
$$;
grant execute on function public.open_listings to authenticated;

/* Everybody's matches on the board: the next and the latest settled ones, and the open listings that start next. */
create function public.board_listings() returns setof public.match_posts
language plpgsql stable rows 100 set search_path = '' as $$
declare
  hidden constant uuid[] := private.hidden_members();
  running_since constant timestamptz := now() - interval '1 hour';
begin
  return query
    select * from public.match_posts
    where id = any (array(
      select id from (
        select id, expires_at, row_number() over (partition by owner_id order by expires_at) as turn from public.match_posts
        where roster_confirmed_at is not null and status <> 'cancelled' and expires_at > running_since
          and not array[owner_id, host_id] || selected_ids && hidden) coming
      order by turn, expires_at limit 50))
    order by expires_at;
  return query
    select * from public.match_posts
    where roster_confirmed_at is not null and status <> 'cancelled'
      and expires_at <= running_since and expires_at > now() - interval '30 days'
      and not array[owner_id, host_id] || selected_ids && hidden
    order by expires_at desc limit 50;
  return query select * from private.next_listings(60, settled_too => false);
end $$;
grant execute on function public.board_listings to authenticated;

/* The caller's own matches: those that they opened, manage, joined or were put into. */
create function public.my_listings() returns setof public.match_posts
language plpgsql stable rows 100 set search_path = '' as $$
declare
  me constant uuid := private.caller();
  mine constant uuid[] := array(
    select id from public.match_posts where owner_id = me or host_id = me or selected_ids @> array[me]
    union select post_id from public.match_votes where voter_id = me and vote = 'join');
begin
  return query select * from public.match_posts where id = any (mine) and expires_at > now() order by expires_at limit 100;
  return query select * from public.match_posts where id = any (mine) and expires_at <= now() order by expires_at desc limit 100;
end $$;
grant execute on function public.my_listings to authenticated;
