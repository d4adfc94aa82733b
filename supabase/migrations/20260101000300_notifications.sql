-- Notifications: written by the schema alone, through private.notify, and carried to the members' phones by the push sender.

create table public.notifications (
  id bigint generated always as identity primary key,
  user_id uuid not null references public.profiles on delete cascade,
  actor_id uuid references public.profiles on delete set null,
  kind text not null,
  title text not null,
  body text not null default '',
  link text check (link like '/%'),
  created_at timestamptz not null default now(),
  read_at timestamptz
);
create index notifications_newest_idx on public.notifications (user_id, created_at desc);
create index notifications_actor_id_idx on public.notifications (actor_id);
alter table public.notifications enable row level security;
grant select, update (read_at), delete on public.notifications to authenticated;
grant all on public.notifications to service_role;
create policy "members read their notifications" on public.notifications for select to authenticated
  using (user_id = (select auth.uid()));
create policy "members mark their notifications read" on public.notifications for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
create policy "members delete their notifications" on public.notifications for delete to authenticated
  using (user_id = (select auth.uid()));
alter publication supabase_realtime add table public.notifications;

-- The wording of every event. "{name}" is the acting member's name, "{actor}" their id, any other "{word}" comes from the event's details.
create table private.notification_texts (
  event text primary key, -- a kind, or a kind and a variant: 'match_roster', 'match_roster.removed'
  title text not null,
  body text not null default '',
  link text,
  -- the kinds that the app has a picture and a switch for
  check (split_part(event, '.', 1) in (
    'message', 'match_chat', 'follow', 'friend_request', 'friend_accept', 'match_join', 'match_roster', 'match_pick',
    'match_invite', 'match_nearby', 'match_reminder', 'score_reminder', 'rate_prompt', 'share_prompt', 'result_pending',
    'result_confirmed', 'result_disputed', 'match_not_played', 'like', 'comment', 'tag', 'challenge', 'badge', 'season',
    'tournament', 'tournament_new', 'tournament_draw', 'training', 'invite', 'court', 'report', 'support', 'admin'))
);

-- Which events a member has been told of. It outlives the notification: one that was swiped away must not come back.
create table private.told (
  user_id uuid references public.profiles on delete cascade,
  event_key uuid,
  told_at timestamptz not null default now(),
  primary key (user_id, event_key)
);

-- What waits for the members' phones
create table private.pushes (
  notification_id bigint primary key references public.notifications on delete cascade,
  due_at timestamptz not null default now(),
  attempts integer not null default 0
);
create index pushes_due_at_idx on private.pushes (due_at);

create function private.worded(template text, words jsonb) returns text
language sql immutable set search_path = '' as $$
  -- between the braces, every second part is a word; one pass, so a brace that a member typed stays as it is
  select coalesce(string_agg(case when place % 2 = 1 then part else coalesce(words ->> part, '') end, '' order by place), '')
  from unnest(string_to_array(replace(template, '}', '{'), '{')) with ordinality as parts (part, place);
$$;

/* Tells one member of one event. `details` fills the wording and, with the event and the actor, makes the event unique;
   a detail "key" alone decides that when it is given. */
create function private.notify(recipient uuid, event text, details jsonb default '{}', actor uuid default auth.uid()) returns void
language plpgsql security definer set search_path = '' as $$
declare
  kind constant text := split_part(notify.event, '.', 1);
  wording private.notification_texts;
  words jsonb;
  written bigint;
begin
  if recipient = actor then
    return;
  end if;
  -- A block silences everything personal. What both are bound to, a match or a tournament, must still reach them.
  if private.blocked_between(recipient, actor)
    and kind not in ('match_roster', 'match_not_played', 'result_pending', 'result_confirmed', 'result_disputed', 'tournament') then
    return;
  end if;
  select * into strict wording from private.notification_texts texts where texts.event = notify.event;
  insert into private.told (user_id, event_key)
  select id, md5(notify.event || ':' || coalesce(details ->> 'key', concat(actor, details)))::uuid
  from public.profiles where id = recipient
  on conflict do nothing;
  if not found then
    return;
  end if;

  words := details || jsonb_build_object('actor', actor, 'name',
    coalesce((select nullif(full_name, '') from public.profiles where id = actor), 'Oyuncu'));
  wording.title := private.worded(wording.title, words);
  wording.body := private.worded(wording.body, words);
  wording.link := nullif(private.worded(wording.link, words), '');

  -- A chat has one line in the list until it is read, however much is written there.
  if kind in ('message', 'match_chat') then
    update public.notifications listed
    set actor_id = actor, title = wording.title, body = wording.body, created_at = now()
    where user_id = recipient and listed.kind = notify.kind and link = wording.link and read_at is null
    returning id into written;
  end if;
  if written is null then
    insert into public.notifications (user_id, actor_id, kind, title, body, link)
    values (recipient, actor, notify.kind, wording.title, wording.body, wording.link)
    returning id into written;
  end if;

  insert into private.pushes (notification_id)
  select written from public.profiles
  where id = recipient and not notify.kind = any (push_muted)
    and exists (select from public.push_tokens where user_id = recipient)
  on conflict (notification_id) do update set due_at = now(), attempts = 0;
end $$;

/* Tells every operator. */
create function private.notify_operators(event text, details jsonb default '{}', actor uuid default auth.uid()) returns void
language sql set search_path = '' as $$
  select private.notify(user_id, event, details, actor) from public.app_admins;
$$;
