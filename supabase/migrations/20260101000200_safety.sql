-- Blocks and reports between members, the phones that notifications reach, and what operators announce.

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
  action_label text check (private.must(char_length(action_label) <= 30, 'Düğme yazısı en fazla 30 karakter olabilir.')),
  action_route text check (private.must(action_route like '/%' and char_length(action_route) <= 200,
    'Düğmenin açacağı sayfayı listeden seç.')),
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
