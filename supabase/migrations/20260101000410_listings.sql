-- What members write themselves: listings, votes, likes and photos. Each refusal is a sentence that the member reads.
-- Every change locks its listing first, so two members who act at once come one after the other.

insert into private.notification_texts (event, title, body, link) values
  ('match_join', '{name} maçına katılmak istiyor', '{text}', '/matches?post={post}'),
  ('match_join.changed', '{name} ilanını değiştirdi', 'Yeni hâli: {text}', '/matches?post={post}'),
  ('match_not_played.cancelled', '{name} maçı iptal etti', '{text}', '/matches?post={post}'),
  ('match_join.changed.support', 'PELTO SUPPORT maçını değiştirdi', 'Yeni hâli: {text}', '/matches?post={post}'),
  ('match_not_played.support', 'PELTO SUPPORT maçı iptal etti', '{text}{reason}', '/matches?post={post}');

/* Tells members of something that happened to a match. `details` add to the wording and to what makes the event unique: without
   any, each call is an event of its own. What ends in ".support" is told in the name of PELTO SUPPORT, not of the operator.
   News of a match ahead are of no use to a phone once it has begun. */
create function private.tell(
  recipients uuid[], event text, listing public.match_posts, details jsonb default null, actor uuid default auth.uid()
) returns void
language sql security definer set search_path = '' as $$
  select private.notify(recipient, event, coalesce(details, jsonb_build_object('at', now())) || jsonb_build_object(
    'post', listing.id, 'text', concat(listing.match_date, ' ', listing.match_time, ' · ', listing.venue)),
    actor => case when event not like '%.support' then actor end,
    until => case when listing.expires_at > now() then listing.expires_at end)
  from (select distinct unnest(recipients) as recipient) told where recipient is not null;
$$;

create function private.joiners(listing_id uuid) returns uuid[]
language sql stable set search_path = '' as $$
  select array(select voter_id from public.match_votes where post_id = listing_id and vote = 'join');
$$;

/* A member opens or joins a match: no more than anybody could play, so that there are places left for the others. */
create function private.take_on_match(listing_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  me constant uuid := auth.uid();
begin
  if private.note_deed(me, 'match', listing_id::text) > 10 then
    perform private.refuse('Bir günde en fazla 10 yeni maç açabilir ya da maça katılabilirsin. Yarın yeniden deneyebilirsin.');
  elsif 20 <= (
    select count(*) from public.match_posts post
    where id in (select id from public.match_posts where owner_id = me
        union select post_id from public.match_votes where voter_id = me and vote = 'join')
      and id <> listing_id and status = 'open' and expires_at > now()
      and (roster_confirmed_at is null or me = any (owner_id || selected_ids)) -- a settled one without them is no longer ahead of them
      and not exists (select from private.match_terms where post_id = post.id and player_id = me and state = 'placed')) then
    perform private.refuse('Önünde zaten 20 maç var. Birini oynadıktan sonra yenisini ekleyebilirsin.');
  end if;
end $$;

/* Opening a listing. The form checked the same a moment ago, hence the five minutes of grace. */
create function private.check_new_listing() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  checked_at constant timestamptz := now() - interval '5 minutes';
begin
  if new.expires_at <= checked_at + interval '30 minutes' then
    perform private.refuse('Maç saati en az 30 dakika sonra olmalı.');
  elsif new.pick_mode = 'manual' and new.expires_at < checked_at + interval '13 hours' then
    perform private.refuse('Maça 13 saatten az kaldığı için sadece "İlk katılanlar" seçilebilir.');
  elsif new.confirm_at < checked_at + interval '55 minutes' then
    perform private.refuse(
      'Kadro, ilan açıldıktan en az 1 saat sonra kesinleşmeli. Daha kısa bir süre seç ya da maç tarihini ileri al.');
  end if;
  perform private.take_on_match(new.id);
  return new;
end $$;

/* The owner cancels, says who pays and whether there is a court, and notes whom they pick. */
create function private.check_listing_change() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  joiners constant uuid[] := private.joiners(old.id);
begin
  if old.status <> 'open' then
    perform private.refuse('Bu ilan kapandı, artık değiştirilemez.');
  elsif new.status not in ('open', 'cancelled') then
    perform private.refuse('İlanın durumu bu şekilde değiştirilemez.');
  end if;
  if new.status = 'cancelled' then
    -- A player who cancelled a settled match would get round the rules for leaving it.
    if old.roster_confirmed_at is not null and old.owner_id = auth.uid() then
      perform private.refuse('Kadro kesinleşti, ilan silinemez. Oynamayacaksan maçtan ayrılabilirsin.');
    elsif old.roster_confirmed_at is not null and old.expires_at <= now() + interval '24 hours' then
      -- so would one who first hands their place to somebody else
      perform private.refuse('Maça 24 saatten az kaldı, ilan artık silinemez.');
    end if;
    perform private.tell(joiners || array[old.owner_id, old.host_id], 'match_not_played.cancelled', old);
  end if;
  if (old.court_fee, new.court_fee) = ('host', 'split') then
    if old.roster_confirmed_at is not null then
      perform private.refuse('Kadro kesinleşti, kort ücreti artık paylaştırılamaz.');
    end if;
    perform private.note_change(old.id, old.owner_id || joiners); -- they joined a match that was free for them
    perform private.tell(joiners || array[old.owner_id, old.host_id], 'match_join.changed', old);
  end if;
  if new.selected_ids is distinct from old.selected_ids then
    if old.roster_confirmed_at is not null then
      perform private.refuse('Kadro kesinleşti, değiştirilemez.');
    elsif old.pick_mode <> 'manual' then
      perform private.refuse('Bu ilanda kadro ilk katılanlardan oluşur, değiştirilemez.');
    elsif not new.selected_ids <@ joiners or cardinality(new.selected_ids) > private.roster_size(old.format)
      or cardinality(new.selected_ids) > (select count(distinct player) from unnest(new.selected_ids) player) then
      perform private.refuse('Kadro için sadece katılmak isteyenlerden seçebilirsin.');
    end if;
  end if;
  return new;
end $$;

/* The listing, locked, which this member may still change. */
create function private.open_listing(listing_id uuid, manager uuid) returns public.match_posts
language plpgsql set search_path = '' as $$
declare
  listing public.match_posts;
begin
  select * into listing from public.match_posts where id = listing_id for no key update;
  if not found then
    perform private.refuse('İlan bulunamadı.');
  elsif (manager in (listing.owner_id, listing.host_id)) is not true then
    perform private.refuse('Bunu sadece ilanın sahibi yapabilir.');
  elsif listing.status <> 'open' then
    perform private.refuse('Bu ilan kapandı, artık değiştirilemez.');
  elsif listing.expires_at <= now() then
    perform private.refuse('Maçın tarihi veya saati geçti.');
  elsif listing.roster_confirmed_at is not null then
    perform private.refuse('Kadro kesinleşti, değiştirilemez.');
  end if;
  return listing;
end $$;

create function public.owner_update_post(
  p_post uuid, p_date text, p_time text, p_venue text, p_court_booked boolean, p_court_fee text
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing constant public.match_posts := private.open_listing(p_post, private.active_caller());
  starts constant timestamptz := private.match_start(p_date, p_time);
begin
  if starts <> listing.expires_at and starts <= now() + interval '30 minutes' then
    perform private.refuse('Maç saati en az 30 dakika sonra olmalı.');
  end if;
  perform private.change_listing(listing, p_date, p_time, p_venue, p_court_booked, p_court_fee);
end $$;
grant execute on function public.owner_update_post to authenticated;

/* Stores the new hour and court, and tells those who wanted to play at the old ones. `voice` is '.support' when operators do it. */
create function private.change_listing(
  listing public.match_posts, new_date text, new_time text, new_venue text, booked boolean, fee text, voice text default ''
) returns void
language plpgsql set search_path = '' as $$
declare
  changed public.match_posts;
  starts constant timestamptz := private.match_start(new_date, new_time);
begin
  if (char_length(trim(new_venue)) between 2 and 120) is not true then
    perform private.refuse('Kort adını yaz.');
  end if;
  update public.match_posts
  set match_date = new_date, match_time = new_time, venue = trim(new_venue),
    court_booked = coalesce(booked, false), court_fee = case fee when 'host' then 'host' else 'split' end,
    -- too late for the hour that was chosen: the roster is settled as soon as it is full
    confirm_hours = case when starts - make_interval(hours => confirm_hours) > now() then confirm_hours end
  where id = listing.id returning * into changed;
  if (changed.expires_at, changed.venue) <> (listing.expires_at, listing.venue)
    or (listing.court_fee, changed.court_fee) = ('host', 'split') then
    perform private.note_change(listing.id, listing.owner_id || private.joiners(listing.id));
    perform private.tell(private.joiners(listing.id) || array[listing.owner_id, listing.host_id], 'match_join.changed' || voice, changed);
  end if;
  perform private.settle_roster(listing.id);
end $$;

/* Joining, passing and changing one's mind */
create function private.check_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
begin
  select * into listing from public.match_posts where id = new.post_id for no key update;
  if not found then
    perform private.refuse('İlan bulunamadı.');
  elsif listing.status <> 'open' or listing.expires_at <= now() then
    perform private.refuse('Bu ilan kapandı.');
  elsif listing.roster_confirmed_at is not null then
    perform private.refuse('Bu maçın kadrosu kesinleşti.');
  elsif new.voter_id in (listing.owner_id, listing.host_id) then
    perform private.refuse('Kendi ilanına katılamazsın.');
  end if;
  if new.vote = 'pass' then
    new.side := null;
  elsif not exists (select from public.profiles where id = new.voter_id and avatar_url <> '') then
    perform private.refuse('Maça katılmak için profil fotoğrafı eklemelisin.');
  elsif private.blocked_between(new.voter_id, listing.owner_id) or private.blocked_between(new.voter_id, listing.host_id) then
    perform private.refuse('Bu ilana katılamazsın.');
  end if;
  if tg_op = 'UPDATE' then
    if (new.post_id, new.voter_id) <> (old.post_id, old.voter_id) then
      perform private.refuse('Katılımın başka bir ilana taşınamaz.');
    elsif old.vote = 'pass' and new.vote = 'join' then
      new.created_at := clock_timestamp(); -- who passed first and joins later stands at the end of the queue
    end if;
  else
    new.created_at := clock_timestamp();
  end if;
  if new.vote = 'join' and new.voter_id <> all (private.joiners(new.post_id)) then -- else they only change sides
    perform private.take_on_match(new.post_id);
  end if;
  return new;
end $$;

create function private.check_vote_withdrawal() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
begin
  select * into listing from public.match_posts where id = old.post_id for no key update;
  if listing.roster_confirmed_at is not null and old.voter_id = any (listing.selected_ids) then
    perform private.refuse('Kadro kesinleşti. Oynamayacaksan maçtan ayrılabilirsin.');
  end if;
  return old;
end $$;

create function private.follow_vote() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
begin
  if tg_op <> 'DELETE' and new.vote = 'join' then
    select * into listing from public.match_posts where id = new.post_id;
    perform private.agree(new.post_id, new.voter_id);
    if listing.pick_mode = 'first' and new.voter_id = any ((private.allocate_court(listing)).reserves) then
      perform private.set_terms(new.post_id, new.voter_id, 'waiting');
    end if;
    perform private.tell(array[listing.owner_id, listing.host_id], 'match_join', listing, jsonb_build_object('at', new.created_at));
  elsif tg_op <> 'INSERT' and old.vote = 'join' then
    perform private.note_leaving(old.post_id, old.voter_id);
  end if;
  perform private.settle_roster(coalesce(new.post_id, old.post_id));
  return null;
end $$;

/* Whoever no longer wants to play is not picked any more. */
create function private.forget_pick() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.match_posts set selected_ids = array_remove(selected_ids, old.voter_id)
  where id = old.post_id and roster_confirmed_at is null and old.voter_id = any (selected_ids);
  return null;
end $$;
create trigger forget_pick after delete on public.match_votes for each row execute function private.forget_pick();
create trigger forget_pick_of_passer after update on public.match_votes
  for each row when (new.vote = 'pass' and old.vote = 'join') execute function private.forget_pick();

create function private.check_photo() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
begin
  select * into listing from public.match_posts where id = new.post_id for no key update;
  if listing.roster_confirmed_at is null
    or (new.user_id = any (listing.selected_ids || array[listing.owner_id, listing.host_id])) is not true then
    perform private.refuse('Sadece maçtakiler fotoğraf ekleyebilir.');
  elsif (select count(*) from public.match_photos where post_id = new.post_id) >= 12 then
    perform private.refuse('Bir maça en fazla 12 fotoğraf eklenebilir.');
  end if;
  new.url := private.own_picture(new.url, new.user_id);
  return new;
end $$;

-- These hold for members alone: procedures run as the schema's owner and judge for themselves.
create trigger act_in_own_name before insert on public.match_votes for each row
  when (current_user = 'authenticated' and new.voter_id is distinct from auth.uid()) execute function private.refuse_other_name();
create trigger act_in_own_name before insert on public.match_photos for each row
  when (current_user = 'authenticated' and new.user_id is distinct from auth.uid()) execute function private.refuse_other_name();
create trigger listing_rules before insert on public.match_posts
  for each row when (current_user = 'authenticated') execute function private.check_new_listing();
create trigger listing_change_rules before update on public.match_posts
  for each row when (current_user = 'authenticated') execute function private.check_listing_change();
create trigger vote_rules before insert or update on public.match_votes
  for each row when (current_user = 'authenticated') execute function private.check_vote();
create trigger withdrawal_rules before delete on public.match_votes
  for each row when (current_user = 'authenticated') execute function private.check_vote_withdrawal();
create trigger follow_vote after insert or update or delete on public.match_votes
  for each row when (current_user = 'authenticated') execute function private.follow_vote();
create trigger photo_rules before insert on public.match_photos
  for each row when (current_user = 'authenticated') execute function private.check_photo();

create trigger offered_place before insert on public.match_posts
  for each row when (current_user = 'authenticated') execute function private.refuse_unknown_place();
create trigger refuse_suspended before insert or update on public.match_posts
  for each statement execute function private.refuse_suspended();
create trigger refuse_suspended before insert or update or delete on public.match_votes
  for each statement execute function private.refuse_suspended();
create trigger refuse_suspended before insert or delete on public.match_likes
  for each statement execute function private.refuse_suspended();
create trigger refuse_suspended before insert on public.match_photos
  for each statement execute function private.refuse_suspended();

-- Every other column is the schema's.
grant insert (owner_id, format, city, district, venue, match_date, match_time, court_booked, court_fee, pick_mode,
  confirm_hours, active_days, expires_at, friendly, poll_id, send_key), update (status, court_booked, court_fee, selected_ids)
  on public.match_posts to authenticated;
create policy "members open listings" on public.match_posts for insert to authenticated
  with check (owner_id = (select auth.uid()));
create policy "owner and host change the listing" on public.match_posts for update to authenticated
  using ((select auth.uid()) in (owner_id, host_id));

/* A row rule is asked before its row is locked. So a member who changes a vote locks the listing first, as the schema does: two who
   took these locks in different orders would block each other. */
create function private.lock_listing(listing_id uuid) returns boolean
language plpgsql security definer set search_path = '' as $$
begin
  perform from public.match_posts where id = listing_id for no key update;
  return true;
end $$;
grant execute on function private.lock_listing to authenticated;

grant insert (post_id, voter_id, vote, side), update (post_id, voter_id, vote, side), delete on public.match_votes to authenticated;
create policy "own votes" on public.match_votes for insert to authenticated with check (voter_id = (select auth.uid()));
create policy "change own votes" on public.match_votes for update to authenticated
  using (voter_id = (select auth.uid()) and private.lock_listing(post_id)) with check (voter_id = (select auth.uid()));
create policy "withdraw own votes" on public.match_votes for delete to authenticated
  using (voter_id = (select auth.uid()) and private.lock_listing(post_id));

grant insert, delete on public.match_likes to authenticated;
create policy "own likes" on public.match_likes for insert to authenticated with check (user_id = (select auth.uid()));
create policy "take back own likes" on public.match_likes for delete to authenticated using (user_id = (select auth.uid()));

grant insert (post_id, user_id, url) on public.match_photos to authenticated;
create policy "own photos" on public.match_photos for insert to authenticated with check (user_id = (select auth.uid()));
