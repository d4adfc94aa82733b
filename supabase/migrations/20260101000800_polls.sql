-- Match polls: a member who has no fixed hour asks a district which one suits it. Others vote, or decline with a reason, and anyone
-- opens a match for an hour. Members write through procedures alone.

create table public.match_polls (
  id uuid primary key default gen_random_uuid(),
  owner_id uuid not null references public.profiles on delete cascade,
  city text not null check (char_length(city) between 1 and 60),
  district text not null check (char_length(district) between 1 and 60),
  format text not null check (format in ('Tekler', 'Çiftler')),
  poll_date text not null, -- DD.MM.YYYY
  slots text[] not null check (cardinality(slots) between 2 and 5), -- HH:00, ascending
  venue text check (char_length(venue) between 1 and 80),
  note text check (char_length(note) between 1 and 200),
  closes_at timestamptz not null,
  created_at timestamptz not null default now()
);
create index match_polls_region_idx on public.match_polls (city, district, closes_at);
create index match_polls_closes_at_idx on public.match_polls (closes_at);
create index match_polls_owner_id_idx on public.match_polls (owner_id, closes_at);
create index match_polls_created_at_idx on public.match_polls (created_at);
create trigger tidy_lines before insert or update of venue on public.match_polls
  for each row execute function private.tidy('line', 'venue');
create trigger tidy_texts before insert or update of note on public.match_polls
  for each row execute function private.tidy('text', 'note');
create trigger refuse_flood before insert on public.match_polls -- each may be announced to another district
  for each row execute function private.refuse_flood('10');

create table public.match_poll_votes (
  poll_id uuid not null references public.match_polls on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  slot text not null,
  created_at timestamptz not null default clock_timestamp(), -- who voted first gets a place first
  primary key (poll_id, user_id, slot)
);
create index match_poll_votes_user_id_idx on public.match_poll_votes (user_id);

create table public.match_poll_declines (
  poll_id uuid not null references public.match_polls on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  reason text not null check (char_length(reason) between 1 and 100),
  created_at timestamptz not null default now(),
  primary key (poll_id, user_id)
);
create index match_poll_declines_user_id_idx on public.match_poll_declines (user_id);
create trigger tidy_lines before insert or update of reason on public.match_poll_declines
  for each row execute function private.tidy('line', 'reason');

create table public.match_poll_likes (
  poll_id uuid not null references public.match_polls on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  primary key (poll_id, user_id)
);
create index match_poll_likes_user_id_idx on public.match_poll_likes (user_id);

create table public.match_poll_comments (
  id bigint generated always as identity primary key,
  poll_id uuid not null references public.match_polls on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  body text not null check (private.must(body ~ '\S' and char_length(body) <= 300, 'Yorum 1-300 karakter olmalı.')),
  created_at timestamptz not null default now()
);
create index match_poll_comments_poll_id_idx on public.match_poll_comments (poll_id, id);
create index match_poll_comments_user_id_idx on public.match_poll_comments (user_id);
create trigger tidy_texts before insert or update of body on public.match_poll_comments
  for each row execute function private.tidy('text', 'body');
create trigger refuse_flood before insert on public.match_poll_comments -- a poll shows 200
  for each row execute function private.refuse_flood('100');

-- Members read everything but what comes from behind a block.
alter table public.match_polls enable row level security;
alter table public.match_poll_votes enable row level security;
alter table public.match_poll_declines enable row level security;
alter table public.match_poll_likes enable row level security;
alter table public.match_poll_comments enable row level security;
grant select on public.match_polls, public.match_poll_votes, public.match_poll_declines, public.match_poll_likes,
  public.match_poll_comments to authenticated;
create policy "members see the polls of whom no block hides" on public.match_polls for select to authenticated
  using (owner_id <> all ((select private.hidden_members())::uuid[]));
create policy "members see all votes" on public.match_poll_votes for select to authenticated using (true);
create policy "members see who declined" on public.match_poll_declines for select to authenticated using (true);
create policy "members see all likes" on public.match_poll_likes for select to authenticated using (true);
create policy "members see the comments of whom no block hides" on public.match_poll_comments for select to authenticated
  using (user_id <> all ((select private.hidden_members())::uuid[]));

/* Shared out as a post's comments are. */
create function public.newest_poll_comments(p_poll uuid) returns setof public.match_poll_comments
language sql stable set search_path = '' as $$
  select * from public.match_poll_comments
  where id = any (array(
    select id from public.match_poll_comments where poll_id = p_poll
    order by row_number() over (partition by user_id order by id desc), id desc limit 200))
  order by id desc;
$$;
grant execute on function public.newest_poll_comments to authenticated;

/* The caller's own polls, and those of others that close next: everybody's first before anybody's second. */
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
grant execute on function public.open_polls to authenticated;

-- Opening and deleting

create function public.create_match_poll(
  p_city text, p_district text, p_format text, p_date text, p_slots text[],
  p_venue text default null, p_note text default null, p_hours integer default null
) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  me public.profiles;
  wanted constant text[] := array(select distinct slot from unnest(p_slots) slot where slot is not null order by slot);
  added uuid;
begin
  select * into me from public.profiles where id = private.active_caller() for no key update; -- one at a time: the limit below
  if coalesce(me.avatar_url, '') = '' then
    perform private.refuse('Maç anketi açmak için profil fotoğrafı eklemelisin.');
  elsif coalesce(trim(p_city), '') = '' or coalesce(trim(p_district), '') = '' or not private.is_offered(trim(p_city), trim(p_district)) then
    perform private.refuse('Önce semtini seç.');
  elsif (p_format in ('Tekler', 'Çiftler')) is not true then
    perform private.refuse('Maç türünü seç.');
  elsif cardinality(wanted) not between 2 and 5 then
    perform private.refuse(case when cardinality(wanted) < 2 then 'Anket için en az 2 saat seç.' else 'En fazla 5 saat seçebilirsin.' end);
  elsif (select bool_and(slot ~ '^(0[7-9]|1\d|2[0-3]):00$') from unnest(wanted) slot) is not true then
    perform private.refuse('Saatleri listeden seç.');
  elsif private.match_start(p_date, wanted[1]) <= now() then
    perform private.refuse('Seçtiğin saatlerden biri geçti. Saatleri yeniden seç.');
  elsif private.match_start(p_date, '00:00') > now() + interval '21 days' then
    perform private.refuse('Anket en fazla 3 hafta sonrası için açılır.');
  elsif (p_hours between 1 and 48) is false then
    perform private.refuse('Anketin süresini listeden seç.');
  elsif (select count(*) from public.match_polls where owner_id = me.id and closes_at > now()) >= 3 then
    perform private.refuse('Aynı anda en fazla 3 açık anketin olabilir.');
  end if;
  insert into public.match_polls (owner_id, city, district, format, poll_date, slots, venue, note, closes_at)
  values (me.id, trim(p_city), trim(p_district), p_format, p_date, wanted,
    nullif(left(trim(p_venue), 80), ''), nullif(left(trim(p_note), 200), ''),
    least(now() + make_interval(hours => p_hours), private.match_start(p_date, wanted[cardinality(wanted)])))
  returning id into added;
  return added;
end $$;
grant execute on function public.create_match_poll to authenticated;

create function public.delete_match_poll(p_poll uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.match_polls where id = p_poll and owner_id = private.active_caller();
  if not found then
    perform private.refuse('Anketi sadece sahibi silebilir.');
  end if;
end $$;
grant execute on function public.delete_match_poll to authenticated;

-- No screen leads to a closed poll. Matches that were opened from it stay.
select cron.schedule('forget-polls', '40 1 * * *', $$delete from public.match_polls where closes_at < now() - interval '30 days'$$);

-- Answering

/* The poll that a member answers: still open, and of no one whom a block hides. Locks the member, so that two answers at once leave
   either votes or a decline. */
create function private.open_poll(poll_id uuid, member uuid) returns public.match_polls
language plpgsql set search_path = '' as $$
declare
  poll public.match_polls;
begin
  select * into poll from public.match_polls where id = poll_id for key share; -- else its owner could delete it meanwhile
  perform from public.profiles where id = member for no key update;
  if poll.id is null or private.blocked_between(poll.owner_id, member) then
    perform private.refuse('Bu anket silinmiş.');
  elsif poll.closes_at <= now() then
    perform private.refuse('Bu anket kapandı.');
  end if;
  return poll;
end $$;

/* The hours are the member's whole answer; whoever votes no longer declines. */
create function public.vote_match_poll(p_poll uuid, p_slots text[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  poll constant public.match_polls := private.open_poll(p_poll, me);
begin
  if not p_slots <@ poll.slots then
    perform private.refuse('Bu saat ankette yok.');
  end if;
  delete from public.match_poll_votes where poll_id = p_poll and user_id = me and (slot = any (p_slots)) is not true;
  insert into public.match_poll_votes (poll_id, user_id, slot) select p_poll, me, slot from unnest(p_slots) slot on conflict do nothing;
  if cardinality(p_slots) > 0 then
    delete from public.match_poll_declines where poll_id = p_poll and user_id = me;
  end if;
end $$;
grant execute on function public.vote_match_poll to authenticated;

/* Without a reason the member takes the decline back. */
create function public.decline_match_poll(p_poll uuid, p_reason text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
begin
  perform private.open_poll(p_poll, me);
  delete from public.match_poll_declines where poll_id = p_poll and user_id = me;
  if trim(p_reason) <> '' then
    insert into public.match_poll_declines (poll_id, user_id, reason) values (p_poll, me, left(trim(p_reason), 100));
    delete from public.match_poll_votes where poll_id = p_poll and user_id = me;
  end if;
end $$;
grant execute on function public.decline_match_poll to authenticated;

/* "05.12.2026 · 19:00, 20:00", for notifications */
create function private.poll_hours(poll public.match_polls) returns text
language sql immutable set search_path = '' as $$
  select concat(poll.poll_date, ' · ', array_to_string(poll.slots, ', '));
$$;

/* Answers whether the member likes it now. */
create function public.toggle_poll_like(p_poll uuid) returns boolean
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  poll constant public.match_polls := private.open_poll(p_poll, me);
begin
  delete from public.match_poll_likes where poll_id = p_poll and user_id = me;
  if found then
    return false;
  end if;
  insert into public.match_poll_likes (poll_id, user_id) values (p_poll, me);
  perform private.notify(poll.owner_id, 'like.poll', jsonb_build_object('id', p_poll, 'text', private.poll_hours(poll)));
  return true;
end $$;
grant execute on function public.toggle_poll_like to authenticated;

create function public.add_poll_comment(p_poll uuid, p_body text) returns bigint
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  poll constant public.match_polls := private.open_poll(p_poll, me);
  added bigint;
begin
  insert into public.match_poll_comments (poll_id, user_id, body) values (p_poll, me, coalesce(trim(p_body), '')) returning id into added;
  perform private.notify(poll.owner_id, 'comment.poll', jsonb_build_object('key', added, 'id', p_poll, 'text', left(trim(p_body), 140)));
  return added;
end $$;
grant execute on function public.add_poll_comment to authenticated;

create function public.delete_poll_comment(p_id bigint) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
begin
  delete from public.match_poll_comments comment where id = p_id
    and (user_id = me or exists (select from public.match_polls where id = comment.poll_id and owner_id = me));
  if not found then
    perform private.refuse('Yorumu sadece yazan ya da anketin sahibi silebilir.');
  end if;
end $$;
grant execute on function public.delete_poll_comment to authenticated;

/* A new poll is announced in its district, like a new listing. */
create function private.announce_polls() returns void
language plpgsql set search_path = '' as $$
declare
  poll public.match_polls;
begin
  perform private.act_with_others();
  for poll in
    select * from public.match_polls opened
    where created_at between now() - interval '12 hours' and now() - interval '5 minutes' and closes_at > now()
      and not exists (select from private.announced where id = opened.id)
    order by created_at
  loop
    insert into private.announced (id) values (poll.id);
    continue when not private.first_today(poll.owner_id, 'announced', concat_ws('/', poll.city, poll.district));
    perform private.notify(neighbour, 'match_nearby.poll',
      jsonb_build_object('key', poll.id, 'id', poll.id, 'when', private.poll_hours(poll)), actor => poll.owner_id, until => poll.closes_at)
    from private.neighbours(poll.city, poll.district, poll.owner_id) neighbour
    where neighbour not in (
      select user_id from public.match_poll_votes where poll_id = poll.id
      union select user_id from public.match_poll_declines where poll_id = poll.id);
  end loop;
end $$;
select cron.schedule('announce-polls', '* * * * *', 'select private.announce_polls()');

-- From a poll to a match

alter table public.match_posts add foreign key (poll_id) references public.match_polls on delete set null;
create index match_posts_poll_id_idx on public.match_posts (poll_id) where poll_id is not null;

/* The match is the poll's in day, hour and region, whatever the sender's own region is. Runs with the sender's rights, and so sees no
   poll from behind a block. */
create function private.take_from_poll() returns trigger
language plpgsql set search_path = '' as $$
declare
  poll public.match_polls;
begin
  select * into poll from public.match_polls where id = new.poll_id;
  if not found then
    perform private.refuse('Bu anket silinmiş. Bu saat için yeni bir ilan açabilirsin.');
  elsif new.match_date <> poll.poll_date or new.match_time <> all (poll.slots) then
    perform private.refuse('Maçın günü ve saati anketteki gibi olmalı.');
  end if;
  new.city := poll.city;
  new.district := poll.district;
  return new;
end $$;
create trigger from_poll before insert on public.match_posts
  for each row when (new.poll_id is not null) execute function private.take_from_poll();

/* Whoever voted for the hour is in, in the order of their votes, unless a settled match has them at that hour. They chose the hour but
   not yet this court: as with a place that comes later, the match binds them once they have seen it. A vote stands for one match:
   whoever has opened or joined another one of this poll or at this hour is not bound to this one, and whoever has a place in it lets the
   others go first. */
create function private.join_poll_voters() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  voter uuid;
  voted_at timestamptz;
  has_match boolean;
  has_place boolean;
  is_taken boolean;
begin
  update private.match_terms set state = 'placed'
  where player_id = new.owner_id and state = 'waiting' and post_id in (
    select id from public.match_posts where poll_id = new.poll_id and roster_confirmed_at is null);
  for voter, voted_at in
    select user_id, vote.created_at from public.match_poll_votes vote join public.profiles on id = user_id
    where vote.poll_id = new.poll_id and slot = new.match_time and user_id <> new.owner_id
      and (banned_until > new.expires_at) is not true and not private.blocked_between(user_id, new.owner_id)
    order by vote.created_at
  loop
    select count(*) > 0, bool_or(voter = any (owner_id || team_a || team_b)),
      bool_or(expires_at = new.expires_at and roster_confirmed_at is not null and voter = any (owner_id || selected_ids))
    into has_match, has_place, is_taken from public.match_posts post, private.court_of(post)
    where id <> new.id and status = 'open' and (poll_id = new.poll_id or expires_at = new.expires_at)
      and voter = any (owner_id || private.joiners(id))
      -- one into which others put them leaves the hour free
      and (poll_id = new.poll_id or not exists (
        select from private.match_terms where post_id = id and player_id = voter and state = 'placed'));
    continue when is_taken or has_match and private.placed_already(voter, new.owner_id);
    insert into public.match_votes (post_id, voter_id, vote, created_at)
    values (new.id, voter, 'join', case when has_place then clock_timestamp() else voted_at end);
    perform private.set_terms(new.id, voter, case when has_match then 'placed' else 'waiting' end);
    perform private.notify(voter, 'match_join.poll', jsonb_build_object('id', new.id, 'venue', new.venue,
      'when', concat(new.match_date, ' ', new.match_time)), actor => new.owner_id, until => new.expires_at);
  end loop;
  perform private.settle_roster(new.id);
  return null;
end $$;
create trigger join_poll_voters after insert on public.match_posts
  for each row when (new.poll_id is not null) execute function private.join_poll_voters();
