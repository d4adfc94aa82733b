-- Support: each member's one conversation with the operators (support_chat), and the reports of faults and ideas that
-- they send by form (support_messages).

-- The conversation. It stays open to suspended members: here they ask why.

create table public.support_chat (
  id bigint generated always as identity primary key,
  user_id uuid not null constraint support_chat_user_id_fkey references public.profiles on delete cascade, -- whose thread it is
  from_admin boolean not null default false,
  body text not null check (private.must(body ~ '\S' and char_length(body) <= 2000, 'Mesaj 1-2000 karakter olmalı.')),
  created_at timestamptz not null default now(),
  read_at timestamptz, -- by the other side
  send_key text check (char_length(send_key) <= 40), -- as in public.messages
  unique (user_id, send_key)
);
create index support_chat_thread_idx on public.support_chat (user_id, created_at desc);
create index support_chat_newest_idx on public.support_chat (created_at desc);
create trigger tidy_texts before insert or update of body on public.support_chat
  for each row execute function private.tidy('text', 'body');
alter table public.support_chat enable row level security;
-- Nobody sends "from_admin": the operators' side is written by procedures alone, and each row of it tells the member.
grant select, insert (user_id, body, send_key), update (read_at) on public.support_chat to authenticated;
create policy "members read their thread, operators all" on public.support_chat for select to authenticated
  using (user_id = (select auth.uid()) or (select private.is_operator()));
create policy "members write in their own thread" on public.support_chat for insert to authenticated
  with check (user_id = (select auth.uid()) and not from_admin);
create policy "each side marks the other's messages read" on public.support_chat for update to authenticated
  using (case when from_admin then user_id = (select auth.uid()) else (select private.is_operator()) end);

create trigger refuse_flood before insert on public.support_chat
  for each row when (current_user = 'authenticated') execute function private.refuse_flood('100');

create function public.admin_send_support(p_user uuid, body text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  insert into public.support_chat (user_id, from_admin, body)
  select id, true, coalesce(trim(admin_send_support.body), '') from public.profiles where id = p_user;
  if not found then
    perform private.refuse('Üye bulunamadı.');
  end if;
end $$;
grant execute on function public.admin_send_support to authenticated;

create trigger call_operators after insert on public.support_chat
  for each row when (not new.from_admin) execute function private.call_operators('admin.support', 'user_id', 'body');

/* The answer comes from PELTO SUPPORT, not from one operator: a block between the two doesn't hold it back. */
create function private.tell_of_answer() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(new.user_id, 'support', jsonb_build_object('key', new.id, 'text', left(new.body, 140)), actor => null);
  return null;
end $$;
create trigger tell_of_answer after insert on public.support_chat
  for each row when (new.from_admin) execute function private.tell_of_answer();

/* Who has read the answers has read their line among the notifications too. */
create function private.read_support_notification() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.notifications n set read_at = now()
  from (select distinct user_id from changed where from_admin and read_at is not null) seen
  where n.user_id = seen.user_id and n.kind = 'support' and n.link = '/messages/support' and n.read_at is null;
  return null;
end $$;
create trigger read_support_notification after update on public.support_chat
  referencing new table as changed for each statement execute function private.read_support_notification();

-- The form. Its sender sees a report never again; operators read and close it.

create table public.support_messages (
  id bigint generated always as identity primary key,
  user_id uuid default auth.uid() constraint support_messages_user_id_fkey references public.profiles on delete set null,
  category text not null check (private.must(category in ('hata', 'oneri', 'hesap', 'diger'), 'Konuyu listeden seç.')),
  body text not null check (private.must(char_length(trim(body)) >= 5 and char_length(body) <= 2000,
    'Mesajın 5-2000 karakter olmalı.')),
  device text check (char_length(device) <= 100),
  status text not null default 'open' check (status in ('open', 'closed')),
  created_at timestamptz not null default now()
);
create index support_messages_queue_idx on public.support_messages (status desc, created_at desc);
create index support_messages_user_id_idx on public.support_messages (user_id);
create trigger tidy_texts before insert or update of body on public.support_messages
  for each row execute function private.tidy('text', 'body');
alter table public.support_messages enable row level security;
grant select, insert (user_id, category, body, device), update (status) on public.support_messages to authenticated;
create policy "members report in their own name" on public.support_messages for insert to authenticated
  with check (user_id = (select auth.uid()));
create policy "operators read reports" on public.support_messages for select to authenticated
  using ((select private.is_operator()));
create policy "operators close reports" on public.support_messages for update to authenticated
  using ((select private.is_operator()));
create trigger refuse_flood before insert on public.support_messages
  for each row when (current_user = 'authenticated') execute function private.refuse_flood('50');
create trigger refuse_suspended before insert or update on public.support_messages
  for each statement execute function private.refuse_suspended();

insert into private.notification_texts (event, title, body, link) values
  ('admin.feedback', '{name} geri bildirim gönderdi', '{text}', '/admin-reports');
create trigger call_operators after insert on public.support_messages
  for each row execute function private.call_operators('admin.feedback', 'user_id', 'body');
