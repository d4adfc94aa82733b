-- Friends and their presence, follows, direct messages and invitations.

-- Friendships: one row per pair of members, in the direction in which the request was made

create table public.friendships (
  requester_id uuid not null default auth.uid() references public.profiles on delete cascade,
  addressee_id uuid not null references public.profiles on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'accepted')),
  created_at timestamptz not null default now(),
  accepted_at timestamptz,
  primary key (requester_id, addressee_id)
);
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

-- Presence: when a member was last in the app

create table public.presence (
  user_id uuid primary key references public.profiles on delete cascade,
  last_seen_at timestamptz not null default now()
) with (fillfactor = 50); -- every member's row changes each minute; the free space keeps the changes in place
alter table public.presence enable row level security;
grant select on public.presence to authenticated;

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

-- Direct messages

create table public.messages (
  id bigint generated always as identity primary key,
  sender_id uuid not null default auth.uid() references public.profiles on delete cascade,
  recipient_id uuid not null references public.profiles on delete cascade,
  body text not null check (char_length(trim(body)) between 1 and 1000),
  created_at timestamptz not null default now(),
  read_at timestamptz,
  edited_at timestamptz
);
create index messages_sender_idx on public.messages (sender_id, recipient_id, created_at desc);
create index messages_recipient_idx on public.messages (recipient_id, sender_id, created_at desc);
alter table public.messages enable row level security;
grant select, insert (sender_id, recipient_id, body), update (read_at) on public.messages to authenticated;
grant all on public.messages to service_role;
create policy "sender and recipient read" on public.messages for select to authenticated
  using ((select auth.uid()) in (sender_id, recipient_id));
create policy "members write in their own name" on public.messages for insert to authenticated
  with check (sender_id = (select auth.uid()));
create policy "the recipient marks read" on public.messages for update to authenticated
  using (recipient_id = (select auth.uid())) with check (recipient_id = (select auth.uid()));
create trigger refuse_suspended before insert or update on public.messages
  for each statement execute function private.refuse_suspended();
alter publication supabase_realtime add table public.messages;
