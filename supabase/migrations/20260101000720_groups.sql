-- Group chats. Who was added belongs to the group until they leave or its owner removes them; only then they stop reading it.

create table public.chat_groups (
  id uuid primary key default gen_random_uuid(),
  name text not null check (private.must(char_length(name) between 1 and 40, 'Grup adı 1-40 karakter olmalı.')),
  owner_id uuid references public.profiles on delete set null,
  avatar_url text,
  created_at timestamptz not null default now()
);
create index chat_groups_owner_id_idx on public.chat_groups (owner_id);
create trigger tidy_lines before insert or update of name on public.chat_groups
  for each row execute function private.tidy('line', 'name');
alter table public.chat_groups enable row level security;
grant select on public.chat_groups to authenticated;

create table public.chat_group_members (
  group_id uuid not null references public.chat_groups on delete cascade,
  user_id uuid not null references public.profiles on delete cascade, -- the only way to the profiles: the app asks for "profile"
  joined_at timestamptz not null default now(), -- differs for all in a group: the next owner goes by it
  read_id bigint not null default 0, -- the last message that this member has seen
  primary key (group_id, user_id)
);
create index chat_group_members_user_id_idx on public.chat_group_members (user_id);
alter table public.chat_group_members enable row level security;
grant select (group_id, user_id, joined_at) on public.chat_group_members to authenticated;

create table public.chat_group_messages (
  id bigint generated always as identity primary key,
  group_id uuid not null references public.chat_groups on delete cascade,
  user_id uuid not null references public.profiles on delete cascade,
  body text not null check (private.must(body ~ '\S' and char_length(body) <= 1000, 'Mesaj 1-1000 karakter olmalı.')),
  created_at timestamptz not null default now(),
  send_key text check (char_length(send_key) <= 40), -- as in public.messages
  unique (user_id, send_key)
);
create index chat_group_messages_newest_idx on public.chat_group_messages (group_id, id desc);
create index chat_group_messages_user_id_idx on public.chat_group_messages (user_id);
create trigger tidy_texts before insert or update of body on public.chat_group_messages
  for each row execute function private.tidy('text', 'body');
alter table public.chat_group_messages enable row level security;
grant select (id, group_id, user_id, body, created_at) on public.chat_group_messages to authenticated;
alter publication supabase_realtime add table public.chat_groups, public.chat_group_messages;

-- Members listen to all groups at once: these rules alone decide what reaches them.
create function private.my_group_ids() returns setof uuid
language sql stable security definer set search_path = '' as $$
  select group_id from public.chat_group_members where user_id = auth.uid();
$$;
grant execute on function private.my_group_ids to authenticated;
create policy "members see their groups" on public.chat_groups for select to authenticated
  using (id = any (array(select private.my_group_ids())));
create policy "members see each other in a group" on public.chat_group_members for select to authenticated
  using (group_id = any (array(select private.my_group_ids())));
create policy "members read their groups" on public.chat_group_messages for select to authenticated
  using (group_id = any (array(select private.my_group_ids())));

create trigger refuse_flood before insert on public.chat_groups
  for each row execute function private.refuse_flood('20');
create trigger refuse_flood before insert on public.chat_group_messages
  for each row execute function private.refuse_flood('1000');

/* A group whose owner leaves goes on under whoever has been in it longest; without members it is gone. */
create function private.pass_on_group() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  next_owner constant uuid := (
    select user_id from public.chat_group_members where group_id = old.group_id order by joined_at limit 1);
begin
  if next_owner is null then
    delete from public.chat_groups where id = old.group_id;
  else
    update public.chat_groups set owner_id = next_owner
    where id = old.group_id and (owner_id is null or owner_id = old.user_id);
  end if;
  return null;
end $$;
create trigger pass_on_group after delete on public.chat_group_members
  for each row execute function private.pass_on_group();

/* A group of this member's, held until the call has ended: so its messages stand in the order of their ids, and two changes at once
   come one after the other. */
create function private.hold_group(wanted uuid, member uuid, for_owner boolean default false) returns public.chat_groups
language plpgsql set search_path = '' as $$
declare
  held public.chat_groups;
begin
  select * into held from public.chat_groups where id = wanted for no key update;
  if not exists (select from public.chat_group_members where group_id = held.id and user_id = member) then
    raise exception 'Bu grubun üyesi değilsin ya da grup silindi.';
  elsif for_owner and held.owner_id is distinct from member then
    raise exception 'Bunu sadece grubun kurucusu yapabilir.';
  end if;
  return held;
end $$;

insert into private.notification_texts (event, title, body, link) values
  ('message.group_joined', '{group}', '{name} seni gruba ekledi', '/messages/group/{id}');

/* Adds these friends of a member's, in their order. */
create function private.add_to_group(joined public.chat_groups, host uuid, friends uuid[]) returns void
language plpgsql set search_path = '' as $$
declare
  friend uuid;
begin
  foreach friend in array friends loop
    if friend is distinct from host and private.are_friends(host, friend) is not true then
      raise exception 'Gruba sadece arkadaşlarını ekleyebilirsin.';
    end if;
    insert into public.chat_group_members (group_id, user_id, joined_at, read_id)
    select joined.id, friend,
      -- several come within one tick of a clock
      greatest(now(), (select max(joined_at) + interval '1 microsecond' from public.chat_group_members where group_id = joined.id)),
      coalesce(max(id), 0)
    from public.chat_group_messages where group_id = joined.id
    on conflict do nothing;
    if found then
      perform private.notify(friend, 'message.group_joined',
        jsonb_build_object('key', concat(joined.id, current_date), 'id', joined.id, 'group', joined.name), actor => host);
    end if;
  end loop;
  if (select count(*) from public.chat_group_members where group_id = joined.id) > 50 then
    raise exception 'Bir grupta en fazla 50 kişi olabilir.';
  end if;
end $$;

/* Answers the group's id. Whoever asks twice, since the first answer was lost, gets the same group. */
create function public.create_chat_group(p_name text, p_members uuid[]) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  founder constant uuid := private.active_caller();
  wanted constant uuid[] := array(select distinct unnest(founder || p_members) order by 1);
  founded public.chat_groups;
begin
  if cardinality(wanted) < 2 then
    raise exception 'En az bir arkadaşını seç.';
  end if;
  perform from public.profiles where id = founder for no key update; -- two requests at once
  select * into founded from public.chat_groups g
  where owner_id = founder and name = trim(p_name) and created_at > now() - interval '10 minutes'
    and wanted = array(select user_id from public.chat_group_members where group_id = g.id order by 1);
  if founded.id is null then
    insert into public.chat_groups (name, owner_id) values (coalesce(trim(p_name), ''), founder) returning * into founded;
    perform private.add_to_group(founded, founder, founder || p_members);
  end if;
  return founded.id;
end $$;
grant execute on function public.create_chat_group to authenticated;

create function public.add_group_members(p_group uuid, p_members uuid[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  host constant uuid := private.active_caller();
begin
  perform private.add_to_group(private.hold_group(p_group, host), host, p_members);
end $$;
grant execute on function public.add_group_members to authenticated;

create function public.remove_group_member(p_group uuid, p_user uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  owner constant uuid := private.active_caller();
begin
  perform private.hold_group(p_group, owner, for_owner => true);
  if p_user = owner then
    raise exception 'Kendini çıkaramazsın, ama gruptan ayrılabilirsin.';
  end if;
  delete from public.chat_group_members where group_id = p_group and user_id = p_user;
end $$;
grant execute on function public.remove_group_member to authenticated;

create function public.leave_chat_group(p_group uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  member constant uuid := private.active_caller();
begin
  perform private.hold_group(p_group, member);
  delete from public.chat_group_members where group_id = p_group and user_id = member;
end $$;
grant execute on function public.leave_chat_group to authenticated;

create function public.rename_chat_group(p_group uuid, p_name text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.hold_group(p_group, private.active_caller(), for_owner => true);
  update public.chat_groups set name = coalesce(trim(p_name), '') where id = p_group;
end $$;
grant execute on function public.rename_chat_group to authenticated;

create function public.set_group_avatar(p_group uuid, p_url text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  owner constant uuid := private.active_caller();
begin
  perform private.hold_group(p_group, owner, for_owner => true);
  update public.chat_groups set avatar_url = private.own_picture(p_url, owner) where id = p_group;
end $$;
grant execute on function public.set_group_avatar to authenticated;

create function private.tell_of_group_message() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(member.user_id, 'message.group',
    jsonb_build_object('key', new.id, 'id', g.id, 'group', g.name, 'text', left(new.body, 140)), actor => new.user_id)
  from public.chat_groups g join public.chat_group_members member on member.group_id = g.id where g.id = new.group_id;
  return null;
end $$;
create trigger tell_of_group_message after insert on public.chat_group_messages
  for each row execute function private.tell_of_group_message();

/* Answers the message's id, also when the same sending arrives a second time. */
create function public.send_group_message(p_group uuid, p_body text, p_key text default null) returns bigint
language plpgsql security definer set search_path = '' as $$
declare
  writer constant uuid := private.active_caller();
  written bigint;
begin
  perform private.hold_group(p_group, writer);
  insert into public.chat_group_messages (group_id, user_id, body, send_key) values (p_group, writer, coalesce(trim(p_body), ''), p_key)
  on conflict (user_id, send_key) do nothing returning id into written;
  return coalesce(written, (select id from public.chat_group_messages where user_id = writer and send_key = p_key));
end $$;
grant execute on function public.send_group_message to authenticated;

create function public.mark_group_read(p_group uuid) returns void
language sql security definer set search_path = '' as $$
  update public.chat_group_members set read_id = newest.id
  from (select max(id) as id from public.chat_group_messages where group_id = p_group) newest
  where group_id = p_group and user_id = private.caller() and read_id < newest.id;
$$;
grant execute on function public.mark_group_read to authenticated;

/* The caller's groups, the one with the newest message first. */
create function public.my_chat_groups()
returns table (id uuid, name text, avatar_url text, member_count integer, last_body text, last_user uuid, last_at timestamptz,
  unread integer)
language sql stable security definer set search_path = '' as $$
  select g.id, g.name, g.avatar_url,
    (select count(*)::integer from public.chat_group_members where group_id = g.id),
    last.body, last.user_id, coalesce(last.created_at, g.created_at) as last_at,
    (select count(*)::integer from public.chat_group_messages m
      where m.group_id = g.id and m.id > mine.read_id and m.user_id <> mine.user_id)
  from public.chat_group_members mine
  join public.chat_groups g on g.id = mine.group_id
  left join lateral (
    select body, user_id, created_at from public.chat_group_messages m where m.group_id = g.id order by m.id desc limit 1) last on true
  where mine.user_id = private.caller()
  order by last_at desc, g.id;
$$;
grant execute on function public.my_chat_groups to authenticated;
