-- Safety: blocks and reports between members, what operators tell and do to members, phones, files, and leaving for good.

-- Blocks

create table public.blocks (
  blocker_id uuid not null default auth.uid() references public.profiles on delete cascade,
  blocked_id uuid not null references public.profiles on delete cascade,
  created_at timestamptz not null default now(),
  primary key (blocker_id, blocked_id),
  check (private.must(blocker_id <> blocked_id, 'Kendini engelleyemezsin.'))
);
create index blocks_blocked_id_idx on public.blocks (blocked_id);
alter table public.blocks enable row level security;
grant select, insert (blocker_id, blocked_id), delete on public.blocks to authenticated;
create policy "own blocks" on public.blocks to authenticated
  using (blocker_id = (select auth.uid())) with check (blocker_id = (select auth.uid()));
create trigger refuse_suspended before insert or delete on public.blocks
  for each statement execute function private.refuse_suspended();

/* Whether either of two members has blocked the other. */
create function private.blocked_between(a uuid, b uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.blocks where blocker_id = a and blocked_id = b)
    or exists (select from public.blocks where blocker_id = b and blocked_id = a);
$$;
grant execute on function private.blocked_between to authenticated;

/* Everyone who is hidden from the caller, the latest first. Of two who blocked each other each sees their own block. */
create function public.my_block_relations() returns table (user_id uuid, i_blocked boolean)
language sql stable security definer set search_path = '' as $$
  select case when blocker_id = me.id then blocked_id else blocker_id end, bool_or(blocker_id = me.id)
  from public.blocks join (select auth.uid() as id) as me on me.id in (blocker_id, blocked_id)
  group by 1
  order by max(created_at) desc;
$$;
grant execute on function public.my_block_relations to authenticated;

create function private.hidden_members() returns uuid[]
language sql stable set search_path = '' as $$
  select array(select user_id from public.my_block_relations());
$$;
grant execute on function private.hidden_members to authenticated;

-- Reports. The tables of posts, comments and second-hand listings tie their columns to themselves.

create table public.reports (
  id uuid primary key default gen_random_uuid(),
  reporter_id uuid default auth.uid() constraint reports_reporter_id_fkey references public.profiles on delete set null,
  reported_user_id uuid constraint reports_reported_user_id_fkey references public.profiles on delete set null,
  reason text not null check (private.must(
    reason in ('harassment', 'spam', 'inappropriate', 'cheating', 'other'), 'Şikâyet sebebini listeden seç.')),
  details text check (private.must(char_length(details) <= 1000, 'Açıklama en fazla 1000 karakter olabilir.')),
  message_id bigint,
  post_id uuid,
  listing_id uuid,
  comment_id uuid,
  status text not null default 'open' check (status in ('open', 'reviewed')),
  created_at timestamptz not null default now(),
  check (private.must(reporter_id <> reported_user_id, 'Kendini şikâyet edemezsin.'))
);
create index reports_queue_idx on public.reports (status, created_at desc);
create index reports_reporter_id_idx on public.reports (reporter_id);
create index reports_reported_user_id_idx on public.reports (reported_user_id);
create index reports_message_id_idx on public.reports (message_id) where message_id is not null;
create index reports_post_id_idx on public.reports (post_id) where post_id is not null;
create index reports_listing_id_idx on public.reports (listing_id) where listing_id is not null;
create index reports_comment_id_idx on public.reports (comment_id) where comment_id is not null;
create trigger tidy_texts before insert or update of details on public.reports
  for each row execute function private.tidy('text', 'details');
alter table public.reports enable row level security;
grant select, update (status),
  insert (reporter_id, reported_user_id, reason, details, message_id, post_id, listing_id, comment_id)
  on public.reports to authenticated;
create policy "members report in their own name" on public.reports for insert to authenticated
  with check (reporter_id = (select auth.uid()));
create policy "operators read reports" on public.reports for select to authenticated using ((select private.is_operator()));
create policy "operators close reports" on public.reports for update to authenticated using ((select private.is_operator()));
create trigger refuse_flood before insert on public.reports
  for each row when (current_user = 'authenticated') execute function private.refuse_flood('50');
create trigger refuse_suspended before insert or update on public.reports
  for each statement execute function private.refuse_suspended();

-- The phones that receive a member's notifications

create table public.push_tokens (
  token text primary key check (char_length(token) <= 300),
  user_id uuid not null default auth.uid() references public.profiles on delete cascade,
  platform text not null default 'android' check (platform in ('android', 'ios')),
  updated_at timestamptz not null default now()
);
create index push_tokens_user_id_idx on public.push_tokens (user_id);
alter table public.push_tokens enable row level security;
grant select, insert, update, delete on public.push_tokens to authenticated;
create policy "own phones" on public.push_tokens to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

/* A phone belongs to whoever signed in on it last. Row security hides the earlier member's row from the new one, so it goes here. */
create function private.hand_over_phone() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.user_id = auth.uid() then
    delete from public.push_tokens where token = new.token and user_id <> new.user_id;
    delete from public.push_tokens where token in ( -- a member carries ten devices at most
      select token from public.push_tokens where user_id = new.user_id and token <> new.token order by updated_at desc offset 9);
  end if;
  return new;
end $$;
create trigger hand_over_phone before insert on public.push_tokens for each row execute function private.hand_over_phone();

-- Announcements: operators write them, each member sees each one once. Their refusals avoid the table's name: the console
-- takes an error that holds it for a missing table.

create table public.announcements (
  id uuid primary key default gen_random_uuid(),
  title text not null check (private.must(char_length(trim(title)) between 3 and 90, 'Başlık 3-90 karakter olmalı.')),
  body text not null default '' check (private.must(char_length(body) <= 2000, 'Metin en fazla 2000 karakter olabilir.')),
  image_url text check (private.must(char_length(image_url) <= 500, 'Görselin adresi çok uzun.')),
  action_label text check (private.must(char_length(action_label) <= 30, 'Buton yazısı en fazla 30 karakter olabilir.')),
  action_route text check (private.must(action_route like '/%' and char_length(action_route) <= 200,
    'Butonun açacağı sayfayı listeden seç.')),
  ends_at timestamptz,
  published boolean not null default true,
  created_at timestamptz not null default now()
);
create index announcements_created_at_idx on public.announcements (created_at desc);
alter table public.announcements enable row level security;
grant select, delete, update (published), insert (title, body, image_url, action_label, action_route, ends_at, published)
  on public.announcements to authenticated;
create policy "operators announce" on public.announcements to authenticated
  using ((select private.is_operator())) with check ((select private.is_operator()));
create trigger refuse_suspended before insert or update or delete on public.announcements
  for each statement execute function private.refuse_suspended();

create table public.announcement_seen (
  announcement_id uuid references public.announcements on delete cascade,
  user_id uuid references public.profiles on delete cascade,
  primary key (announcement_id, user_id)
);
create index announcement_seen_user_id_idx on public.announcement_seen (user_id);
alter table public.announcement_seen enable row level security;
grant select on public.announcement_seen to authenticated;
create policy "operators count readers" on public.announcement_seen for select to authenticated
  using ((select private.is_operator()));

/* The newest announcement that the caller has yet to see; one without an end runs for 14 days. */
create function public.next_announcement()
returns table (id uuid, title text, body text, image_url text, action_label text, action_route text)
language sql stable security definer set search_path = '' as $$
  select a.id, a.title, a.body, a.image_url, a.action_label, a.action_route
  from public.announcements a
  where a.published and coalesce(a.ends_at, a.created_at + interval '14 days') > now()
    and not exists (select from public.announcement_seen s where s.announcement_id = a.id and s.user_id = (select auth.uid()))
  order by a.created_at desc
  limit 1;
$$;
grant execute on function public.next_announcement to authenticated;

/* Also for suspended members: having read something is no act of theirs. An announcement deleted meanwhile is no error. */
create function public.mark_announcement_seen(p_id uuid) returns void
language sql security definer set search_path = '' as $$
  insert into public.announcement_seen (announcement_id, user_id)
  select id, private.caller() from public.announcements where id = p_id
  on conflict do nothing;
$$;
grant execute on function public.mark_announcement_seen to authenticated;

-- Penalties and suspensions

create table public.user_penalties (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.profiles on delete cascade,
  reason text not null check (private.must(char_length(reason) between 1 and 300, 'Ceza sebebi 1-300 karakter olmalı.')),
  created_at timestamptz not null default now()
);
create index user_penalties_user_id_idx on public.user_penalties (user_id, created_at desc);
alter table public.user_penalties enable row level security;
grant select on public.user_penalties to authenticated;
create policy "operators read penalties" on public.user_penalties for select to authenticated
  using ((select private.is_operator()));

-- Operators suspend, and so do warnings. Neither changes the other's suspension; the profile shows the one that lasts longer.
create table private.suspensions (
  member_id uuid references public.profiles on delete cascade,
  cause text check (cause in ('operators', 'warnings')),
  until timestamptz not null,
  reason text,
  primary key (member_id, cause)
);

/* Without a moment the suspension from this cause is over. */
create function private.set_suspension(member uuid, because text, new_until timestamptz, new_reason text default null) returns void
language sql set search_path = '' as $$
  select from public.profiles where id = member for no key update; -- one after the other
  delete from private.suspensions where member_id = member and cause = because;
  insert into private.suspensions select member, because, new_until, new_reason where new_until is not null;
  update public.profiles set banned_until = (select max(until) from private.suspensions where member_id = member) where id = member;
$$;

/* Read like a column of the profile, which all members see: this one answers the member and the operators alone. */
create function public.ban_reason(member public.profiles) returns text
language sql stable security definer set search_path = '' as $$
  select reason from private.suspensions
  where member_id = member.id and (member.id = auth.uid() or private.is_operator())
  order by until desc limit 1;
$$;
grant execute on function public.ban_reason to authenticated;

/* Suspends until a moment, for good when there is none. Also keeps operators from locking themselves out. */
create function private.suspend(member uuid, until timestamptz, reason text) returns void
language plpgsql set search_path = '' as $$
begin
  if member = auth.uid() then
    perform private.refuse('Kendi hesabını banlayamazsın.');
  elsif char_length(reason) > 300 then
    perform private.refuse('Ban sebebi en fazla 300 karakter olabilir.');
  elsif not exists (select from public.profiles where id = member) then
    perform private.refuse('Üye bulunamadı.');
  end if;
  perform private.set_suspension(member, 'operators', coalesce(until, '2999-01-01'), nullif(trim(reason), ''));
end $$;

create function public.admin_ban(p_user uuid, days integer default null, reason text default '') returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  if days not between 1 and 3650 then
    perform private.refuse('Ban süresi 1-3650 gün olmalı.');
  end if;
  perform private.suspend(p_user, now() + make_interval(days => days), reason);
end $$;
grant execute on function public.admin_ban to authenticated;

create function public.admin_unban(p_user uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform private.set_suspension(p_user, cause, null) from unnest(array['operators', 'warnings']) cause;
end $$;
grant execute on function public.admin_unban to authenticated;

/* The third penalty suspends for good. */
create function public.admin_penalize(p_user uuid, reason text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform from public.profiles where id = p_user for no key update; -- two operators at once count one after the other
  if not found then
    perform private.refuse('Üye bulunamadı.');
  end if;
  insert into public.user_penalties (user_id, reason) values (p_user, coalesce(trim(admin_penalize.reason), ''));
  if (select count(*) from public.user_penalties where user_id = p_user) >= 3 then
    perform private.suspend(p_user, null, reason);
  end if;
end $$;
grant execute on function public.admin_penalize to authenticated;

create function public.admin_clear_penalties(p_user uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  delete from public.user_penalties where user_id = p_user;
end $$;
grant execute on function public.admin_clear_penalties to authenticated;

-- Operators

create function public.is_admin() returns boolean
language sql stable set search_path = '' as $$
  select private.is_operator();
$$;
grant execute on function public.is_admin to authenticated;

create function public.admin_set_admin(p_user uuid, make_admin boolean) returns void
language plpgsql security definer set search_path = '' as $$
begin
  lock table public.app_admins in share row exclusive mode; -- two operators who dismiss each other would leave none
  perform private.operator_caller(); -- a statement of its own: as part of a condition it may never be asked
  if p_user = auth.uid() and not make_admin then
    perform private.refuse('Kendi yöneticiliğini kaldıramazsın. Bunu başka bir yönetici yapabilir.');
  end if;
  if make_admin then
    insert into public.app_admins (user_id) select id from public.profiles where id = p_user on conflict do nothing;
  else
    delete from public.app_admins where user_id = p_user;
  end if;
end $$;
grant execute on function public.admin_set_admin to authenticated;

/* One record, not a list. The address and the last sign-in stand in the accounts, which members cannot read. */
create function public.admin_member_info(
  p_user uuid,
  out email text, out is_admin boolean, out banned_until timestamptz, out ban_reason text,
  out penalties integer, out joined_at timestamptz, out last_sign_in_at timestamptz
)
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  select u.email, exists (select from public.app_admins where user_id = p.id), p.banned_until, public.ban_reason(p),
    (select count(*) from public.user_penalties where user_id = p.id), p.created_at, u.last_sign_in_at
  into email, is_admin, banned_until, ban_reason, penalties, joined_at, last_sign_in_at
  from public.profiles p join auth.users u on u.id = p.id
  where p.id = p_user;
end $$;
grant execute on function public.admin_member_info to authenticated;

-- Accounts

/* Visitors ask this while they sign up. */
create function public.username_available(p_username text) returns boolean
language sql stable security definer set search_path = '' as $$
  select private.line_problem(p_username, true) is null
    and not exists (select from public.profiles where username = lower(trim(p_username)));
$$;

/* Why a newcomer can't have this name, in a sentence; null when they can. */
create function public.name_problem(p_name text) returns text
language sql immutable security definer set search_path = '' as $$
  select private.line_problem(private.one_line(left(p_name, 80)), true);
$$;
grant execute on function public.username_available, public.name_problem to anon, authenticated;

/* The profile goes with the account, and everything of the member's with the profile. A suspension is not escaped this way. */
create function public.delete_my_account() returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.refuse_outsiders(); -- who may not leave holds nobody up
  perform private.act_alone();
  delete from auth.users where id = private.active_caller();
end $$;
grant execute on function public.delete_my_account to authenticated;

-- Whoever signs up again with the same address goes on with the same limits and warnings: they are kept under a hash of it, each as
-- long as it lasts. The hash has a key, which is made here and read by the schema alone.
create table private.address_key (
  key bytea not null default uuid_send(gen_random_uuid()) || uuid_send(gen_random_uuid())
);
insert into private.address_key default values;

create function private.address_hash(address text) returns bytea
language sql stable set search_path = '' as $$
  select sha256(key || sha256(key || convert_to(lower(address), 'UTF8'))) from private.address_key;
$$;

-- A mistyped address holds its username, and the profile is one that nobody can be. Both are free again after two days.
select cron.schedule('forget-unconfirmed', '40 * * * *', $$
  select private.act_alone();
  delete from auth.users
  where email_confirmed_at is null and last_sign_in_at is null and created_at < now() - interval '2 days'
$$);

-- Files: everyone sees the pictures through their public addresses; members keep those in the folder named by their id.

create policy "own pictures" on storage.objects for select to authenticated
  using (bucket_id in ('avatars', 'posts') and (storage.foldername(name))[1] = (select auth.uid())::text);
create policy "add own pictures" on storage.objects for insert to authenticated
  with check (bucket_id in ('avatars', 'posts') and (storage.foldername(name))[1] = (select auth.uid())::text
    and not (select private.is_suspended())
    -- the token of a deleted account lives on for an hour
    and exists (select from public.profiles where id = (select auth.uid())));
create policy "replace own photo" on storage.objects for update to authenticated
  using (bucket_id = 'avatars' and (storage.foldername(name))[1] = (select auth.uid())::text
    and not (select private.is_suspended()));
create policy "remove own pictures" on storage.objects for delete to authenticated
  using (bucket_id in ('avatars', 'posts') and (storage.foldername(name))[1] = (select auth.uid())::text
    and not (select private.is_suspended()));
