-- What members hear of a match as time goes by. Each job looks at the minutes since it last ran, with some to spare:
-- whoever was told already is not told again.

insert into private.notification_texts (event, title, body, link) values
  ('match_nearby', '{name} semtinde maç arıyor', '{format} · {text}', '/matches'),
  ('match_pick', 'Kadronu seçme zamanı', '{text}', '/matches'),
  ('match_reminder', 'Maçına 2 saat kaldı', '{text}', '/matches'),
  ('score_reminder', 'Maçın skorunu gir', '{text}', '/matches'),
  ('rate_prompt', 'Rakiplerini değerlendir, +1 puan', '{text}', '/matches?post={post}'),
  ('share_prompt', 'Maçını paylaş, +3 puan', '{text}', '/matches?post={post}');

/* Who hears of something new in a district: everyone who lives there, three times a day at most. */
create function private.neighbours(home_city text, home_district text, opener uuid) returns setof uuid
language sql stable set search_path = '' as $$
  select id from public.profiles neighbour
  where city = home_city and district = home_district and id <> opener
    and (select count(*) from public.notifications
      where user_id = neighbour.id and kind = 'match_nearby' and created_at > now() - interval '1 day') < 3;
$$;

/* One after the other, since each counts towards what a neighbour may hear of the next. */
create function private.announce_listings() returns void
language plpgsql set search_path = '' as $$
declare
  listing public.match_posts;
begin
  perform private.act_with_others();
  for listing in
    select * from public.match_posts
    where created_at > now() - interval '2 minutes' and status = 'open' and roster_confirmed_at is null and challenge_id is null
  loop
    perform private.tell(
      array(
        select neighbour from private.neighbours(listing.city, listing.district, listing.owner_id) neighbour
        where not exists (select from public.match_votes where post_id = listing.id and voter_id = neighbour)),
      'match_nearby', listing, jsonb_build_object('format', listing.format), listing.owner_id);
  end loop;
end $$;

create function private.remind_players() returns void
language sql set search_path = '' as $$
  -- two hours before the match, and two hours after it began
  select private.tell(owner_id || selected_ids, 'match_reminder', listing, '{}') from public.match_posts listing
  where expires_at > now() + interval '110 minutes' and expires_at <= now() + interval '2 hours'
    and status = 'open' and roster_confirmed_at is not null;

  select private.tell(owner_id || selected_ids, 'score_reminder', listing, '{}') from public.match_posts listing
  where expires_at > now() - interval '130 minutes' and expires_at <= now() - interval '2 hours'
    and status = 'open' and roster_confirmed_at is not null and not friendly
    and not exists (select from public.match_results where post_id = listing.id and status <> 'void');

  -- at the hour that the owner chose for the roster, else 12 hours before the match
  select private.tell(array[owner_id, host_id], 'match_pick', listing, '{}') from public.match_posts listing
  where expires_at > now() and expires_at <= now() + interval '48 hours'
    and status = 'open' and roster_confirmed_at is null and pick_mode = 'manual'
    and coalesce(confirm_at, expires_at - interval '12 hours') between now() - interval '10 minutes' and now();

  -- an hour after the result counted, and twelve
  select private.tell(private.players_of(result), prompt.kind, listing, '{}')
  from (values ('rate_prompt', interval '1 hour'), ('share_prompt', interval '12 hours')) prompt (kind, after)
  join public.match_results result
    on confirmed_at > now() - prompt.after - interval '10 minutes' and confirmed_at <= now() - prompt.after
  join public.match_posts listing on listing.id = result.post_id
  where result.status = 'confirmed';
$$;

select cron.schedule('announce-listings', '* * * * *', 'select private.announce_listings()');
select cron.schedule('remind-players', '*/5 * * * *', 'select private.remind_players()');
