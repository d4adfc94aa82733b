-- Friends and their presence, and follows.

-- Friendships: one row per pair of members, in the direction in which the request was made

create table public.friendships (
  id uuid primary key default gen_random_uuid(), -- all that live feeds tell everybody of a row that is deleted
  requester_id uuid not null default auth.uid() references public.profiles on delete cascade,
  addressee_id uuid not null references public.profiles on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'accepted')),
  created_at timestamptz not null default now(),
  accepted_at timestamptz
);
create index friendships_requester_id_idx on public.friendships (requester_id);
create unique index friendships_pair_idx on public.friendships
  (least(requester_id, addressee_id), greatest(requester_id, addressee_id));
create index friendships_addressee_id_idx on public.friendships (addressee_id);
alter table public.friendships enable row level security;
grant select, insert (requester_id, addressee_id), update (status, accepted_at), delete on public.friendships to authenticated;
grant all on public.friendships to service_role;
create policy "both see their friendship" on public.friendships for select to authenticated
  using ((select auth.uid()) in (requester_id, addressee_id));
create policy "members ask in their own name" on public.friendships for insert to authenticated
  with check (requester_id = (select auth.uid()));
create policy "only the asked member accepts" on public.friendships for update to authenticated
  using (addressee_id = (select auth.uid())) with check (status = 'accepted');
create policy "both may end it" on public.friendships for delete to authenticated
  using ((select auth.uid()) in (requester_id, addressee_id));
create trigger refuse_suspended before insert or update or delete on public.friendships
  for each statement execute function private.refuse_suspended();
alter publication supabase_realtime add table public.friendships;

/* The app shows a refusal as it stands when it says "zaten", "sadece" or "açık değil". */
create function private.check_friend_request() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  earlier public.friendships;
begin
  if new.requester_id = new.addressee_id then
    raise exception 'Sadece başka oyunculara arkadaşlık isteği gönderebilirsin.';
  end if;
  if private.blocked_between(new.requester_id, new.addressee_id) then
    raise exception 'Bu oyuncuya istek gönderemezsin.';
  end if;
  select * into earlier from public.friendships
  where (requester_id, addressee_id) in ((new.requester_id, new.addressee_id), (new.addressee_id, new.requester_id));
  if earlier.status = 'accepted' then
    raise exception 'Bu oyuncuyla zaten arkadaşsınız.';
  elsif earlier.requester_id = new.addressee_id then
    raise exception 'Bu oyuncu sana zaten istek göndermiş. Gelen isteklerden kabul edebilirsin.';
  elsif earlier.requester_id = new.requester_id then
    raise exception 'Bu kişiyle zaten bir arkadaşlık isteği var.';
  end if;
  return new;
end $$;
create trigger act_in_own_name before insert on public.friendships for each row
  when (current_user = 'authenticated' and new.requester_id is distinct from auth.uid()) execute function private.refuse_other_name();
create trigger check_friend_request before insert on public.friendships
  for each row execute function private.check_friend_request();

/* Who asks again after a decline is told of again, once a day. */
create function private.tell_of_friendship() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  today jsonb := jsonb_build_object('key', format('%s %s %s', new.requester_id, new.addressee_id, current_date));
begin
  if new.status = 'pending' then
    perform private.notify(new.addressee_id, 'friend_request', today, actor => new.requester_id);
  elsif tg_op = 'UPDATE' and old.status = 'pending' then
    perform private.notify(new.requester_id, 'friend_accept', today, actor => new.addressee_id);
  end if;
  return null;
end $$;
create trigger tell_of_friendship after insert or update on public.friendships
  for each row execute function private.tell_of_friendship();

create function private.friend_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select case requester_id when auth.uid() then addressee_id else requester_id end
  from public.friendships where status = 'accepted' and auth.uid() in (requester_id, addressee_id);
$$;
grant execute on function private.friend_ids to authenticated;

create function private.are_friends(a uuid, b uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.friendships
    where status = 'accepted' and (requester_id, addressee_id) in ((a, b), (b, a)));
$$;

-- Presence: when a member was last in the app

create table public.presence (
  user_id uuid primary key references public.profiles on delete cascade,
  last_seen_at timestamptz not null default now()
) with (fillfactor = 50); -- every member's row changes each minute; the free space keeps the changes in place
alter table public.presence enable row level security;
grant select on public.presence to authenticated;
grant all on public.presence to service_role;
create policy "friends see when a member was here" on public.presence for select to authenticated
  using (user_id = any (array(select private.friend_ids())));

create function public.touch_presence() returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.act_with_others();
  insert into public.presence (user_id) values (private.caller())
  on conflict (user_id) do update set last_seen_at = now();
  -- from here on the member knows how their matches have changed
  update private.match_terms set seen_at = now() where player_id = auth.uid() and seen_at is null;
end $$;
grant execute on function public.touch_presence to authenticated;

-- Follows

create table public.follows (
  follower_id uuid not null default auth.uid() references public.profiles on delete cascade,
  following_id uuid not null references public.profiles on delete cascade,
  created_at timestamptz not null default now(),
  primary key (follower_id, following_id),
  check (follower_id <> following_id)
);
create index follows_followers_idx on public.follows (following_id, created_at desc);
create index follows_following_idx on public.follows (follower_id, created_at desc);
alter table public.follows enable row level security;
grant select, insert (follower_id, following_id), delete on public.follows to authenticated;
grant all on public.follows to service_role;
create policy "members see who follows whom" on public.follows for select to authenticated using (true);
create policy "members follow in their own name" on public.follows for insert to authenticated
  with check (follower_id = (select auth.uid()));
create policy "members end their own follows" on public.follows for delete to authenticated
  using (follower_id = (select auth.uid()));
create trigger refuse_suspended before insert or delete on public.follows
  for each statement execute function private.refuse_suspended();

create function private.check_follow() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if private.blocked_between(new.follower_id, new.following_id) then
    raise exception 'Bu oyuncuyu takip edemezsin.';
  end if;
  return new;
end $$;
create trigger act_in_own_name before insert on public.follows for each row
  when (current_user = 'authenticated' and new.follower_id is distinct from auth.uid()) execute function private.refuse_other_name();
create trigger check_follow before insert on public.follows for each row execute function private.check_follow();

create function private.tell_of_follow() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(new.following_id, 'follow', actor => new.follower_id);
  return null;
end $$;
create trigger tell_of_follow after insert on public.follows for each row execute function private.tell_of_follow();

/* A block ends what joined the two. */
create function private.part_blocked_members() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.follows
  where (follower_id, following_id) in ((new.blocker_id, new.blocked_id), (new.blocked_id, new.blocker_id));
  delete from public.friendships
  where (requester_id, addressee_id) in ((new.blocker_id, new.blocked_id), (new.blocked_id, new.blocker_id));
  perform from public.match_posts
  where status = 'open' and roster_confirmed_at is null
    and (owner_id in (new.blocker_id, new.blocked_id) or host_id in (new.blocker_id, new.blocked_id))
  order by id for no key update;
  delete from public.match_votes using public.match_posts post -- nobody votes on a listing of their own
  where post.id = post_id and post.status = 'open' and roster_confirmed_at is null
    and voter_id in (new.blocker_id, new.blocked_id)
    and (owner_id in (new.blocker_id, new.blocked_id) or host_id in (new.blocker_id, new.blocked_id));
  return null;
end $$;
create trigger part_blocked_members after insert on public.blocks
  for each row execute function private.part_blocked_members();
