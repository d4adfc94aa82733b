-- What members hear of a match as time goes by. The jobs may run late, or twice: each looks back at all that fell due and still
-- matters, and whoever was told already is not told again.

insert into private.notification_texts (event, title, body, link) values
  ('match_nearby', '{name} semtinde maç arıyor', '{format} · {text}', '/matches?post={post}'),
  ('match_pick', 'Kadronu seçme zamanı', '{text}', '/matches?post={post}'),
  ('match_reminder', 'Maçına {left} kaldı', '{text}', '/matches?post={post}'),
  ('score_reminder', 'Maçın skorunu gir', '{text}', '/matches?post={post}'),
  ('rate_prompt', 'Rakiplerini değerlendir, +1 puan', '{text}', '/matches?post={post}'),
  ('rate_prompt.unranked', 'Rakiplerini değerlendir', '{text}', '/matches?post={post}&unranked=1'), -- earns nothing
  ('share_prompt', 'Maçını paylaş, +3 puan', '{text}', '/matches?post={post}');

/* Who hears of something new in a district: everyone who lives there, three times a day at most. And they hear of one member once a day
   (first_today), or one alone could use up the three times. */
create function private.neighbours(home_city text, home_district text, opener uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select id from public.profiles neighbour
  where city = home_city and district = home_district and id <> opener
    and (select count(*) from private.told where user_id = neighbour.id and kind = 'match_nearby' and told_at >= private.today()) < 3;
$$;

/* Five minutes after it was opened: whoever corrects a listing or opens a better one by then is heard of with that one. One after the
   other, since each counts towards what a neighbour may hear of the next. In the name of whoever manages the listing: they may have put
   somebody else in their place. */
create function private.announce_listings() returns void
language plpgsql set search_path = '' as $$
declare
  listing public.match_posts;
  opener uuid;
begin
  perform private.act_with_others();
  for listing in
    select * from public.match_posts post
    where created_at between now() - interval '12 hours' and now() - interval '5 minutes' and expires_at > now()
      and status = 'open' and roster_confirmed_at is null and challenge_id is null
      and not exists (select from private.announced where id = post.id)
    order by created_at
  loop
    insert into private.announced (id) values (listing.id);
    opener := coalesce(listing.host_id, listing.owner_id);
    continue when not private.first_today(opener, 'announced', concat_ws('/', listing.city, listing.district));
    perform private.tell(
      array(
        select neighbour from private.neighbours(listing.city, listing.district, opener) neighbour
        where neighbour <> listing.owner_id
          and not exists (select from public.match_votes where post_id = listing.id and voter_id = neighbour)),
      'match_nearby', listing, jsonb_build_object('key', listing.id, 'format', listing.format), actor => opener);
  end loop;
end $$;

create function private.remind_players() returns void
language sql set search_path = '' as $$
  select private.act_with_others();

  -- from two hours before the match on, unless the player has only just got a place; again if it moves to another hour
  select private.tell(
    array(select player from unnest(owner_id || selected_ids) player where not exists (
      select from public.notifications
      where user_id = player and kind = 'match_roster' and link = '/matches?post=' || listing.id
        and created_at > expires_at - interval '2 hours')),
    'match_reminder', listing,
    jsonb_build_object('key', concat(id, match_date, match_time), 'left', private.time_left(expires_at - now())))
  from public.match_posts listing
  where expires_at > now() and expires_at <= now() + interval '2 hours' and status = 'open' and roster_confirmed_at is not null;

  -- from two hours after it began on, as long as a score may come, which takes somebody on either side
  select private.tell(owner_id || selected_ids, 'score_reminder', listing, jsonb_build_object('key', id)) from public.match_posts listing
  where expires_at <= now() - interval '2 hours' and expires_at > now() - interval '3 days'
    and status = 'open' and roster_confirmed_at is not null and not friendly
    and not exists (select from public.match_results where post_id = listing.id and status <> 'void')
    and (private.court_of(listing)).team_b <> '{}';

  -- from the hour on that the owner chose for the roster, else 12 hours before the match
  select private.tell(array[coalesce(host_id, owner_id)], 'match_pick', listing,
    jsonb_build_object('key', concat(id, match_date, match_time)))
  from public.match_posts listing
  where expires_at > now() and expires_at <= now() + interval '48 hours'
    and status = 'open' and roster_confirmed_at is null and pick_mode = 'manual'
    and coalesce(confirm_at, expires_at - interval '12 hours') <= now();

  -- an hour after the result first counted, and twelve; or once it counts again, if an objection was open then
  select private.tell(array[player_id],
    case when prompt.kind = 'rate_prompt' and not played.ranked then 'rate_prompt.unranked' else prompt.kind end,
    listing, jsonb_build_object('key', listing.id))
  from (values ('rate_prompt', interval '1 hour'), ('share_prompt', interval '12 hours')) prompt (kind, after)
  join private.match_players played on counted_at > now() - prompt.after - interval '12 hours'
  join public.match_results result on result.id = match_id and confirmed_at <= now() - prompt.after
  join public.match_posts listing on listing.id = result.post_id
  where prompt.kind = 'share_prompt' and not exists (select from public.share_rewards where post_id = listing.id and user_id = player_id)
    or prompt.kind = 'rate_prompt' and played.played_at > now() - interval '7 days'
      and exists (select from private.match_players other where other.match_id = played.match_id and other.side <> played.side)
      and not exists (select from private.sportsmanship_ratings where match_id = listing.id and rater_id = player_id)
      -- a result that was revised may bring the point now, or none any more: that is no second prompt
      and not exists (select from unnest(array['rate_prompt', 'rate_prompt.unranked']) event join private.told
        on user_id = player_id and event_key = private.event_key(event, jsonb_build_object('key', listing.id), null));
$$;

select cron.schedule('announce-listings', '* * * * *', 'select private.announce_listings()');
select cron.schedule('remind-players', '*/5 * * * *', 'select private.remind_players()');

-- The weekly summary, on Monday at 09:00 in Türkiye

insert into private.notification_texts (event, title, body, link) values
  ('season.week', 'Haftanın özeti', '{text}', '/explore');

/* Some thousands at a time, so that nobody who leaves meanwhile waits for long. */
create function private.send_weekly_summaries(joined_before timestamptz default now()) returns void
language plpgsql security definer set search_path = '' as $$
declare
  this_week constant jsonb := jsonb_build_object('key', current_date);
begin
  perform private.act_with_others();
  perform private.notify(member.id, 'season.week', this_week || jsonb_build_object('text', case
    when matches = 0 then 'Bu hafta puanlı maçın olmadı. ' || points || ' puandasın. Yeni bir rakip bul.'
    else 'Puanlı ' || matches || ' maç, ' || to_char(change, 'FMSG999990') || ' puan. Şimdi ' || points || ' puandasın.' end), actor => null)
  from (
    select id, points from public.profiles
    where weekly_digest and created_at <= joined_before and 0 = ( -- "not exists" would compare everybody with everybody
      select count(*) from private.told where user_id = id and event_key = private.event_key('season.week', this_week, null))
    limit 3000
  ) member, lateral (
    select count(*) as matches, sum(change) as change from private.match_players
    where player_id = member.id and ranked and counted_at > now() - interval '7 days'
  ) week;
end $$;
-- until the evening, for when nothing ran in the morning
select cron.schedule('weekly summaries', '* 6-17 * * 1',
  $$select private.send_weekly_summaries(date_trunc('day', now(), 'UTC') + interval '6 hours')$$);
