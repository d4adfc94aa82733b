-- Rosters: who gets a place, how owners settle them, and how players leave.

insert into private.notification_texts (event, title, body, link) values
  ('match_roster', 'Maça dahil oldun', '{text}', '/matches?post={post}'),
  ('match_roster.random', 'Maça dahil oldun', 'Kadro rastgele seçildi. {text}', '/matches?post={post}'),
  ('match_roster.full', 'Maçının kadrosu kesinleşti', '{text}', '/matches?post={post}'),
  -- The app tells a changed roster from a settled one by the words "çıkar", "ekledi" and "yerine" in the title.
  ('match_roster.left', '{name} ayrıldı, yerine oyuncu aranıyor', '{text}', '/matches?post={post}'),
  ('match_roster.added', '{name} seni maça ekledi', '{text}', '/matches?post={post}'),
  ('match_roster.removed', '{name} seni maçtan çıkardı', '{text}', '/matches?post={post}'),
  ('match_roster.instead', 'Kort sahibinin yerine sen oynuyorsun', '{text}', '/matches?post={post}'),
  ('match_roster.answered', '{name} senin yerine oynamıyor', '−10 puan ve 1 ihtar aldın. {text}', '/matches'),
  ('match_roster.replaced', 'Maçta senin yerine başka bir oyuncu oynuyor', '{text}', '/matches?post={post}'),
  ('match_roster.exchanged', '{name} yerine {new} oynuyor', '{text}', '/matches?post={post}'),
  ('match_roster.asked', '{name} seni maçtan çıkarmak istiyor', '{text}', '/roster-request/{request}'),
  ('match_roster.agreed', '{name} maçtan çıkmayı onayladı', '{text}', '/matches?post={post}'),
  ('match_roster.refused', '{name} maçtan çıkmayı kabul etmedi', '{text}', '/matches?post={post}'),
  ('match_roster.added.support', 'PELTO SUPPORT seni maça ekledi', '{text}', '/matches?post={post}'),
  ('match_roster.removed.support', 'PELTO SUPPORT seni maçtan çıkardı', '{text}', '/matches?post={post}');

-- Who gets a place

/* Players wanted besides the owner */
create function private.roster_size(format text) returns integer
language sql immutable set search_path = '' as $$
  select case format when 'Tekler' then 1 else 3 end;
$$;

/* The court as it stands: joiners take their places in the order in which they joined, and the app draws them by the same rule
   (allocateCourt). With `among`, only those members count, and all of them get a place while there is any. */
create function private.allocate_court(
  listing public.match_posts, among uuid[] default null, out team_a uuid[], out team_b uuid[], out reserves uuid[]
)
language plpgsql stable set search_path = '' as $$
declare
  room_a constant integer := private.roster_size(listing.format) / 2;
  room_b constant integer := room_a + 1;
  joiner record;
begin
  team_a := '{}';
  team_b := '{}';
  reserves := '{}';
  for joiner in
    select voter_id, side from public.match_votes
    where post_id = listing.id and vote = 'join' and (among is null or voter_id = any (among))
    order by created_at, voter_id
  loop
    if cardinality(team_b) < room_b and joiner.side is distinct from 'A' then
      team_b := team_b || joiner.voter_id;
    elsif cardinality(team_a) < room_a and joiner.side is distinct from 'B' then
      team_a := team_a || joiner.voter_id;
    else
      reserves := reserves || joiner.voter_id;
    end if;
  end loop;
  while among is not null and cardinality(reserves) > 0 and cardinality(team_a || team_b) < room_a + room_b loop
    if cardinality(team_b) < room_b then
      team_b := team_b || reserves[1];
    else
      team_a := team_a || reserves[1];
    end if;
    reserves := reserves[2:];
  end loop;
end $$;

/* Fixes a roster and tells its players, also an owner who plays while another member manages the court. The votes carry the teams
   from here on. */
create function private.fix_roster(
  listing public.match_posts, team_a uuid[], team_b uuid[], at_random boolean default false, actor uuid default auth.uid()
) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.note_places(listing, team_a || team_b);
  perform private.note_settled(listing, listing.owner_id || team_a || team_b);
  delete from public.match_votes where post_id = listing.id and voter_id = listing.owner_id;
  insert into public.match_votes (post_id, voter_id, vote, side)
  select listing.id, player, 'join', case when player = any (team_a) then 'A' else 'B' end from unnest(team_a || team_b) player
  on conflict (post_id, voter_id) do update set vote = 'join', side = excluded.side;
  update public.match_posts
  set selected_ids = team_a || team_b, roster_confirmed_at = now(), random_pick = at_random,
    owner_id = listing.owner_id, host_id = listing.host_id
  where id = listing.id;
  perform private.tell(team_a || team_b || case when listing.host_id is not null then listing.owner_id end,
    case when at_random then 'match_roster.random' else 'match_roster' end, listing, actor => actor);
end $$;

/* Settles a first-come roster that is full and whose hour, if it has one, has come. Called after everything that may fill it. After an
   outage the match may have begun meanwhile: its players can still enter a score. */
create function private.settle_roster(listing_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
  court record;
begin
  perform private.act_with_others(); -- a job calls this, too
  select * into listing from public.match_posts
  where id = listing_id and status = 'open' and roster_confirmed_at is null and pick_mode = 'first'
    and score_until > now() and coalesce(confirm_at, now()) <= now()
  for no key update;
  if not found then
    return;
  end if;
  court := private.allocate_court(listing);
  if cardinality(court.team_a || court.team_b) = private.roster_size(listing.format) then
    perform private.fix_roster(listing, court.team_a, court.team_b, actor => null);
    perform private.tell(array[coalesce(listing.host_id, listing.owner_id)], 'match_roster.full', listing, actor => null);
  end if;
end $$;

select cron.schedule('settle-rosters', '* * * * *', $$
  select private.settle_roster(id) from public.match_posts
  where roster_confirmed_at is null and confirm_at <= now() and score_until > now() and status = 'open' and pick_mode = 'first'
  order by id
$$);

/* Takes a player off the roster, opens the match again and tells the others. An owner who goes leaves the listing to the next player. One
   whom a stranger brought gets it only while somebody else manages it: else the stranger could seek players in their name. A new
   manager neither pays for the court as the one before had promised, nor announces the other's words to the district. */
create function private.leave_roster(listing_id uuid, player uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
  remaining uuid[];
  new_owner uuid;
  new_manager boolean;
  substitute uuid;
begin
  select * into listing from public.match_posts where id = listing_id for no key update;
  remaining := array_remove(listing.selected_ids, player);
  new_owner := case when player <> listing.owner_id then listing.owner_id else (
    select other from unnest(remaining) with ordinality others (other, place)
    where listing.host_id is not null or not private.brought_by_stranger(listing_id, other) order by place limit 1) end;
  perform private.note_leaving(listing_id, player);
  if new_owner is null or listing.challenge_id is not null then -- a challenge is between its two members
    update public.match_posts set status = 'cancelled' where id = listing_id;
    perform private.tell(remaining || array[listing.owner_id, listing.host_id], 'match_not_played.cancelled', listing, actor => player);
    return;
  end if;
  perform private.note_change(listing_id, new_owner || remaining, 'waiting');
  delete from public.match_votes where post_id = listing_id and voter_id in (player, new_owner);
  new_manager := new_owner <> listing.owner_id and listing.host_id is null;
  if new_manager then
    insert into private.announced (id) values (listing_id) on conflict do nothing;
  end if;
  update public.match_posts
  set owner_id = new_owner, roster_confirmed_at = null, random_pick = false,
    court_fee = case when new_manager then 'split' else court_fee end,
    selected_ids = case listing.pick_mode when 'manual' then array_remove(remaining, new_owner) end
  where id = listing_id;
  perform private.settle_roster(listing_id); -- someone may have been waiting
  select other into substitute from public.match_posts, unnest(selected_ids) other
  where id = listing_id and roster_confirmed_at is not null and other <> all (new_owner || remaining);
  perform private.tell(remaining || array[listing.owner_id, listing.host_id],
    case when substitute is null then 'match_roster.left' else 'match_roster.exchanged' end, listing,
    jsonb_build_object('at', now(), 'new', (select coalesce(full_name, 'Oyuncu') from public.profiles where id = substitute)),
    actor => player);
end $$;

/* Takes a member out of the matches ahead that begin before a moment: an open listing of theirs closes, a settled roster opens
   again. While an objection could still lift the suspension, settled matches are left only on the day before them. A listing that
   somebody changes right now is passed over, since each could wait for the other. */
create function private.leave_matches(member uuid, until timestamptz default 'infinity') returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
  disputable constant boolean := until < 'infinity' and exists (select from public.no_show_reports
    where absent_id = member and status = 'active' and object_reason is null and created_at > now() - interval '3 days');
begin
  perform private.act_with_others();
  for listing in
    select * from public.match_posts post
    where status = 'open' and expires_at > now() and expires_at < until and (member = any (owner_id || selected_ids)
      or exists (select from public.match_votes where post_id = post.id and voter_id = member))
      and not (disputable and roster_confirmed_at is not null and expires_at > now() + interval '24 hours'
        and not exists (select from private.suspensions where member_id = member and cause = 'operators' and suspensions.until > expires_at))
    order by id for no key update skip locked
  loop
    if listing.roster_confirmed_at is not null and member = any (listing.owner_id || listing.selected_ids) then
      perform private.leave_roster(listing.id, member);
    elsif listing.owner_id = member then
      update public.match_posts set status = 'cancelled' where id = listing.id;
      perform private.tell(private.joiners(listing.id) || listing.host_id, 'match_not_played.cancelled', listing, actor => member);
    else
      delete from public.match_votes where post_id = listing.id and voter_id = member;
    end if;
  end loop;
end $$;

/* Who is suspended when a match begins takes no place in it, and so misses none. */
create function private.leave_matches_when_suspended() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.leave_matches(new.id, new.banned_until);
  return null;
end $$;
create trigger leave_matches after update of banned_until on public.profiles
  for each row when (new.banned_until is distinct from old.banned_until) execute function private.leave_matches_when_suspended();

select cron.schedule('leave-matches', '* * * * *', $$ -- those that were passed over
  select private.leave_matches(member.id, banned_until)
  from public.match_posts join public.profiles member on member.id = any (owner_id || selected_ids)
  where status = 'open' and expires_at > now() and expires_at < banned_until
$$);

/* Doubles that were played and wait for their score stay with the partner. */
create function private.leave_matches_with_account() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  managed public.match_posts;
begin
  perform from public.match_posts
  where (old.id in (owner_id, host_id) or selected_ids @> array[old.id]) and status = 'open' and expires_at > now()
  order by id for no key update; -- passes none over
  perform private.leave_matches(old.id);
  for managed in -- whoever was only put in the member's own place does not manage the match from here on
    update public.match_posts set status = 'cancelled'
    where host_id = old.id and status = 'open' and expires_at > now() and private.brought_by_stranger(id, owner_id) returning *
  loop
    perform private.tell(private.joiners(managed.id) || managed.owner_id, 'match_not_played.cancelled', managed, actor => old.id);
  end loop;
  with played as (
    select id, (private.court_of(listing)).team_a[1] as partner from public.match_posts listing
    where owner_id = old.id and status = 'open' and roster_confirmed_at is not null and score_until > now()
  ), passed_on as (
    update public.match_posts listing set owner_id = partner, selected_ids = array_remove(selected_ids, partner)
    from played where listing.id = played.id and partner is not null returning listing.id, partner
  )
  delete from public.match_votes using passed_on where post_id = id and voter_id = partner;
  return old;
end $$;
create trigger leave_matches_with_account before delete on public.profiles
  for each row execute function private.leave_matches_with_account();

-- The owner's procedures

/* Confirms the players that the owner noted, or in a first-come match those who have the places. */
create function public.confirm_roster(p_post uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing constant public.match_posts := private.open_listing(p_post, private.active_caller());
  court record;
begin
  court := private.allocate_court(listing, case listing.pick_mode when 'manual' then coalesce(listing.selected_ids, '{}') end);
  if cardinality(court.team_a || court.team_b) < private.roster_size(listing.format) then
    perform private.refuse(format('Kadro için %s oyuncu seçmelisin.', private.roster_size(listing.format)));
  end if;
  perform private.fix_roster(listing, court.team_a, court.team_b);
end $$;
grant execute on function public.confirm_roster to authenticated;

/* Confirms the lineup that the owner set up or had drawn. An owner who does not play hands the listing to the first of team A and
   goes on managing the court. */
create function public.confirm_lineup(
  p_post uuid, p_team_a uuid[], p_team_b uuid[], p_random boolean default false, p_owner_plays boolean default true
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts := private.open_listing(p_post, private.active_caller());
  team_a uuid[] := coalesce(p_team_a, '{}');
  team_b constant uuid[] := coalesce(p_team_b, '{}');
  owner_plays constant boolean := coalesce(p_owner_plays, true);
  room_a constant integer := private.roster_size(listing.format) / 2 + case when owner_plays then 0 else 1 end;
  room_b constant integer := private.roster_size(listing.format) / 2 + 1;
begin
  if listing.pick_mode <> 'manual' then
    perform private.refuse('Bu ilanda kadro ilk katılanlardan oluşur.');
  elsif cardinality(team_a) <> room_a or cardinality(team_b) <> room_b then
    perform private.refuse('Kadrodaki bütün yerleri doldurmalısın.');
  elsif (select count(*) from unnest(private.joiners(p_post)) joiner
    where joiner = any (team_a || team_b) and joiner <> listing.owner_id) < room_a + room_b then
    perform private.refuse('Kadrodaki bir oyuncu artık katılmak istemiyor. Yerine başka bir oyuncu seçmelisin.');
  end if;
  if not owner_plays then
    perform private.tell(array[listing.owner_id], 'match_roster.replaced', listing); -- whom the manager had put there
    listing.host_id := coalesce(listing.host_id, listing.owner_id);
    listing.owner_id := team_a[1];
    team_a := team_a[2:];
  end if;
  perform private.fix_roster(listing, team_a, team_b, coalesce(p_random, false));
end $$;
grant execute on function public.confirm_lineup to authenticated;

-- Leaving

/* Who pays when this player leaves a settled match now: nobody until the day before it. */
create function private.pays_for_leaving(listing public.match_posts, player uuid) returns uuid
language sql stable set search_path = '' as $$
  select private.liable_player(listing, player, leaving => true) where listing.expires_at < now() + interval '24 hours';
$$;

/* Whether the caller would pay, so that the app can tell them before. */
create function public.leaving_costs(p_post uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select private.pays_for_leaving(listing, private.caller()) is not distinct from private.caller()
  from public.match_posts listing where id = p_post;
$$;
grant execute on function public.leaving_costs to authenticated;

/* Answers whether leaving this late was punished. */
create function public.leave_confirmed_match(p_post uuid) returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  listing public.match_posts;
  punished uuid;
begin
  select * into listing from public.match_posts where id = p_post for no key update;
  if (listing.status = 'open' and listing.roster_confirmed_at is not null) is not true then
    perform private.refuse('Bu maçın kadrosu kesinleşmiş değil.');
  elsif me = any (listing.owner_id || listing.selected_ids) then
    null;
  elsif me = listing.host_id then
    perform private.refuse('Bu maçta oynamıyorsun, ayrılman gerekmez.');
  else
    perform private.refuse('Bu maçın kadrosunda değilsin.');
  end if;
  if listing.expires_at <= now() then
    perform private.refuse('Maç başladı, artık ayrılamazsın.');
  end if;
  punished := private.pays_for_leaving(listing, me);
  perform private.leave_roster(p_post, me);
  if punished is not null then
    perform private.add_points(punished, -10);
    perform private.warn(punished, p_post);
    perform private.tell(array[punished], 'match_roster.answered', listing);
  end if;
  return punished is not distinct from me;
end $$;
grant execute on function public.leave_confirmed_match to authenticated;
