-- Direct messages between two members.

create table public.messages (
  id bigint generated always as identity primary key,
  sender_id uuid not null default auth.uid() references public.profiles on delete cascade,
  recipient_id uuid not null references public.profiles on delete cascade,
  body text not null check (char_length(body) <= 1000 and trim(body) <> ''),
  created_at timestamptz not null default now(),
  read_at timestamptz,
  edited_at timestamptz,
  -- The app's own name for one sending. A lost answer looks like a lost message: what is sent again comes under the same name, and once.
  send_key text check (char_length(send_key) <= 40),
  unique (sender_id, send_key)
);
-- A long text stays in its row: live feeds tell of an update, such as "read", without an unchanged one that is stored apart.
alter table public.messages alter column body set storage main;
create index messages_sender_idx on public.messages (sender_id, recipient_id, created_at desc);
create index messages_recipient_idx on public.messages (recipient_id, sender_id, created_at desc);
create trigger tidy_texts before insert or update of body on public.messages
  for each row execute function private.tidy('text', 'body');
alter table public.messages enable row level security;
grant select, insert (sender_id, recipient_id, body, send_key), update (read_at) on public.messages to authenticated;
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

/* Why one member may not write to another now; null when nothing stands in the way. The app knows these sentences by
   "mesaj alm" and "mesaj alıyor". Whoever was blocked reads the same as everyone whom a member's setting keeps out. */
create function private.message_refusal(sender uuid, recipient uuid) returns text
language sql stable security definer set search_path = '' as $$
  select case
    when profile.id is null then 'Bu oyuncunun hesabı silindi. Artık mesaj almıyor.'
    when sender = recipient then 'Kendine yazamazsın: kimse kendinden mesaj almıyor.'
    when exists (select from public.blocks where blocker_id = sender and blocked_id = recipient)
      then 'Bu oyuncuyu engelledin. Engeli kaldırana kadar senden mesaj almaz.'
    when dm_policy = 'nobody' or private.blocked_between(sender, recipient) then 'Bu oyuncu şu an mesaj almıyor.'
    when dm_policy = 'friends' and not private.are_friends(sender, recipient)
      then 'Bu oyuncu sadece arkadaşlarından mesaj alıyor.'
    when dm_policy = 'following'
      and not exists (select from public.follows where follower_id = recipient and following_id = sender)
      then 'Bu oyuncu sadece takip ettiği oyunculardan mesaj alıyor.'
    -- the inbox holds the newest 500 messages: a few senders must not push everybody else's out of it
    when (select count(*) from public.messages m where m.sender_id = sender and m.recipient_id = recipient
        and read_at is null and created_at > now() - interval '1 day') >= 100
      or not exists (select from public.messages where sender_id = recipient and recipient_id = sender)
        and (select count(*) from public.messages m where m.sender_id = sender and m.recipient_id = recipient and read_at is null) >= 20
      then 'Bu oyuncu önceki mesajlarını okuyana kadar senden mesaj almıyor.'
  end
  from (select recipient as id) wanted left join public.profiles profile using (id);
$$;

create function public.message_block_reason(p_target uuid) returns text
language sql stable security definer set search_path = '' as $$
  select private.message_refusal(private.caller(), p_target);
$$;
grant execute on function public.message_block_reason to authenticated;

create function private.check_message() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  refusal constant text := private.message_refusal(new.sender_id, new.recipient_id);
begin
  if refusal is not null then
    raise exception using message = refusal;
  end if;
  return new;
end $$;
create trigger act_in_own_name before insert on public.messages for each row
  when (current_user = 'authenticated' and new.sender_id is distinct from auth.uid()) execute function private.refuse_other_name();
create trigger check_message before insert on public.messages for each row execute function private.check_message();

create function private.tell_of_message() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(new.recipient_id, 'message',
    jsonb_build_object('key', new.id, 'text', left(new.body, 140)), actor => new.sender_id);
  return null;
end $$;
create trigger tell_of_message after insert on public.messages for each row execute function private.tell_of_message();

/* Who has read the messages has read their line among the notifications too. */
create function private.read_message_notification() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.notifications n set read_at = now()
  from (select distinct sender_id, recipient_id from changed where read_at is not null) seen
  where n.user_id = seen.recipient_id and n.kind = 'message' and n.link = '/messages/' || seen.sender_id and n.read_at is null;
  return null;
end $$;
create trigger read_message_notification after update on public.messages
  referencing new table as changed for each statement execute function private.read_message_notification();

create function public.edit_message(p_id bigint, p_body text) returns public.messages
language plpgsql security definer set search_path = '' as $$
declare
  editor constant uuid := private.active_caller();
  written public.messages;
begin
  select * into written from public.messages where id = p_id and editor in (sender_id, recipient_id) for update;
  if written.sender_id is distinct from editor then
    raise exception 'Sadece kendi mesajlarını düzenleyebilirsin.';
  elsif written.created_at < now() - interval '15 minutes' then
    raise exception 'Mesajlar sadece ilk 15 dakika içinde düzenlenebilir.';
  elsif char_length(trim(p_body)) not between 1 and 1000 then
    raise exception 'Mesaj 1 ile 1000 karakter arasında olmalı.';
  elsif private.blocked_between(editor, written.recipient_id) then
    raise exception 'Bu mesaj artık düzenlenemez.';
  end if;
  update public.messages set body = trim(p_body), edited_at = now() where id = p_id returning * into written;
  return written;
end $$;
grant execute on function public.edit_message to authenticated;

/* Who types is heard by the one written to alone: two members share the private channel "typing-<id>-<id>", unless a block parts them. */
create function private.shares_typing(channel text) returns boolean
language sql stable security definer set search_path = '' as $$
  select case when channel ~ '^typing(-[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}){2}$' then
    auth.uid() in (substr(channel, 8, 36)::uuid, substr(channel, 45)::uuid)
    and not private.blocked_between(substr(channel, 8, 36)::uuid, substr(channel, 45)::uuid)
  end is true;
$$;
grant execute on function private.shares_typing to authenticated;
create policy "the two members of a chat hear who types" on realtime.messages for select to authenticated
  using (extension = 'broadcast' and private.shares_typing((select realtime.topic())));
create policy "the two members of a chat tell that they type" on realtime.messages for insert to authenticated
  with check (extension = 'broadcast' and private.shares_typing((select realtime.topic())));

alter table public.reports add foreign key (message_id) references public.messages on delete set null;
