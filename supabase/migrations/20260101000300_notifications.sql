-- Notifications: written by the schema alone, through private.notify.

create table public.notifications (
  id bigint generated always as identity primary key,
  user_id uuid not null references public.profiles on delete cascade,
  actor_id uuid references public.profiles on delete set null,
  kind text not null,
  title text not null,
  body text not null default '',
  link text check (link like '/%'),
  event_key text, -- what happened, so that nobody is told twice of one event
  created_at timestamptz not null default now(),
  read_at timestamptz,
  unique (user_id, event_key)
);
create index notifications_newest_idx on public.notifications (user_id, created_at desc);
create index notifications_actor_id_idx on public.notifications (actor_id);
alter table public.notifications enable row level security;

-- The wording of every event. "{name}" is the acting member's name, any other "{word}" comes from the event's details.
create table private.notification_texts (
  event text primary key, -- a kind, or a kind and a variant: 'match_roster', 'match_roster.removed'
  title text not null,
  body text not null default '',
  link text
);

/* Tells one member of one event. `details` fills the wording and, with the event and the actor, makes the event unique;
   a detail "key" alone decides that when it is given. */
create function private.notify(recipient uuid, event text, details jsonb default '{}', actor uuid default auth.uid()) returns void
language plpgsql security definer set search_path = '' as $$
declare
  wording private.notification_texts;
  word record;
begin
  if recipient is null or recipient = actor then
    return;
  end if;
  select * into strict wording from private.notification_texts where notification_texts.event = notify.event;
  for word in
    select key, value from jsonb_each_text(details)
    union all select 'name', coalesce((select full_name from public.profiles where id = actor), 'Oyuncu')
  loop
    wording.title := replace(wording.title, '{' || word.key || '}', coalesce(word.value, ''));
    wording.body := replace(wording.body, '{' || word.key || '}', coalesce(word.value, ''));
    wording.link := replace(wording.link, '{' || word.key || '}', coalesce(word.value, ''));
  end loop;
  insert into public.notifications (user_id, actor_id, kind, title, body, link, event_key)
  values (recipient, actor, split_part(event, '.', 1), wording.title, wording.body, wording.link,
    event || ':' || coalesce(details ->> 'key', concat(actor, details)))
  on conflict (user_id, event_key) do nothing;
end $$;
