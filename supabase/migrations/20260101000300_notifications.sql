-- Notifications: written by the schema alone, through private.notify. What should reach the phones too waits in private.pushes.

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
create index notifications_actor_id_idx on public.notifications (actor_id, created_at);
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

/* Who leaves for good takes notifications of others along, in the midst of what those mark as read. */
create function private.keep_from_leaving() returns trigger
language plpgsql set search_path = '' as $$
begin
  perform private.act_with_others();
  return null;
end $$;
create trigger keep_from_leaving before update or delete on public.notifications
  for each statement when (current_user = 'authenticated') execute function private.keep_from_leaving();

/* Who leaves for good takes along what they caused, which quotes their messages and names them. The triggers that run after this
   one may still tell others of the leaving. */
create function private.forget_notifications() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.notifications where actor_id = old.id;
  return old;
end $$;
create trigger forget_notifications before delete on public.profiles
  for each row execute function private.forget_notifications();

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
  kind text not null,
  told_at timestamptz not null default now(),
  primary key (user_id, event_key)
);
create index told_kind_idx on private.told (kind, user_id, told_at);

-- Listings, polls and tournaments that the jobs have announced, each once. Not a column of theirs, whose changes reach every open app.
create table private.announced (
  id uuid primary key,
  announced_at timestamptz not null default now()
);

-- What the push sender has not delivered yet
create table private.pushes (
  notification_id bigint primary key references public.notifications on delete cascade,
  user_id uuid not null,
  rank integer not null, -- a member's own news go before what many get at once
  until timestamptz, -- when it is too late for it: a match begins
  due_at timestamptz not null default now(),
  attempts integer not null default 0 -- since the text last changed
);
create index pushes_due_at_idx on private.pushes (due_at);

create function private.event_key(event text, details jsonb, actor uuid) returns uuid
language sql immutable set search_path = '' as $$
  select md5(event || ':' || coalesce(details ->> 'key', concat(actor, details)))::uuid;
$$;

/* Fills "{word}" in a template. In one pass, so braces that a member typed stay as they are. */
create function private.worded(template text, words jsonb) returns text
language sql immutable set search_path = '' as $$
  select coalesce(string_agg(case when place % 2 = 1 then part else coalesce(words ->> part, '') end, '' order by place), '')
  from unnest(string_to_array(replace(template, '}', '{'), '{')) with ordinality as parts (part, place);
$$;

/* A block silences everything personal. What both are bound to, a match or a tournament, must still reach them, and operators what
   concerns them. */
create function private.binding_kinds() returns text[]
language sql immutable set search_path = '' as $$
  select array['match_roster', 'match_not_played', 'result_pending', 'result_confirmed', 'result_disputed', 'tournament', 'admin'];
$$;
grant execute on function private.binding_kinds to authenticated;

/* What counts together where a member hears much of another: likes silence and hide no invitation, and neither of them news of a match. */
create function private.topic(event text) returns text
language sql immutable set search_path = '' as $$
  select case
    when event in ('message', 'message.group', 'match_chat', 'support', 'admin.support') then 'talk'
    when split_part(event, '.', 1) in ('like', 'comment', 'tag') then 'posts'
    when split_part(event, '.', 1) = any (private.binding_kinds()) then split_part(event, '.', 1)
    else 'anything else' end;
$$;
grant execute on function private.topic to authenticated;

/* The caller's newest hundred notifications. While there is no room for all, the newest ten of everybody and each topic come first, and
   thirty of the app's own: so neither a few accounts nor a roster that is settled again and again push out the news of others or that of a
   false score. And no number of members pushes out a reminder of the last three days, in which a score can be entered. */
create function public.newest_notifications() returns setof public.notifications
language sql stable set search_path = '' as $$
  select * from public.notifications where id = any (array(
    select id from (
      select id, actor_id, created_at,
        row_number() over (partition by actor_id, private.topic(kind) order by created_at desc, id desc) as place
      from (select * from public.notifications where user_id = (select auth.uid()) order by created_at desc, id desc limit 1000) recent
    ) listed
    order by actor_id is null and place <= 10 and created_at > now() - interval '3 days' desc,
      place > case when actor_id is null then 30 else 10 end, created_at desc, id desc limit 100))
  order by created_at desc, id desc; -- a score may bring badges in the same moment
$$;
revoke execute on function public.newest_notifications from public, anon;
grant execute on function public.newest_notifications to authenticated;

/* Whether a member hears nothing of what another does: of their own deeds, through a block, and once the other has approached a hundred
   strangers within a day, unless the two are friends. The members of a group are no strangers either. */
create function private.is_unheard(recipient uuid, event text, actor uuid) returns boolean
language plpgsql stable set search_path = '' as $$
declare
  event_kind constant text := split_part(event, '.', 1);
begin
  if recipient = actor or event_kind <> all (private.binding_kinds()) and private.blocked_between(recipient, actor) then
    return true;
  end if;
  return (event = 'message' or event_kind in ('follow', 'friend_request', 'tag', 'like', 'comment'))
    and not private.are_friends(recipient, actor) and 100 <= (
      select count(distinct user_id) from public.notifications
      where actor_id = actor and kind = event_kind and user_id <> recipient and created_at > now() - interval '1 day'
        and (link like '/messages/group/%') is not true and not private.are_friends(user_id, actor));
end $$;

/* An event in words */
create function private.wording(event text, details jsonb, actor uuid) returns private.notification_texts
language plpgsql stable set search_path = '' as $$
declare
  texts private.notification_texts;
  words constant jsonb := details || jsonb_build_object('actor', actor, 'name',
    coalesce((select nullif(full_name, '') from public.profiles where id = actor), 'Oyuncu'));
begin
  select * into strict texts from private.notification_texts listed where listed.event = wording.event;
  texts.title := private.worded(texts.title, words);
  texts.body := private.worded(texts.body, words);
  texts.link := nullif(private.worded(texts.link, words), '');
  return texts;
end $$;

/* Lets a member's phones ring for a line of their list, unless they muted its kind. */
create function private.ring(line_id bigint, event text, until timestamptz) returns void
language plpgsql set search_path = '' as $$
begin
  insert into private.pushes (notification_id, user_id, rank, until)
  select line_id, user_id, coalesce(array_position(array['tournament_draw', 'match_nearby', 'tournament_new', 'season'], kind), 0), ring.until
  from public.notifications line join public.profiles member on member.id = user_id
  where line.id = line_id
    and (kind <> all (push_muted) or event = 'season.week') -- the weekly summary has a switch of its own
    and exists (select from public.push_tokens phone where phone.user_id = member.id)
  on conflict (notification_id) do update set due_at = now(), attempts = 0, until = excluded.until;
  if found then
    perform private.wake_push_sender();
  end if;
end $$;

/* Tells one member of one event. `details` fills the wording and, with the event and the actor, makes the event unique;
   a detail "key" alone decides that when it is given. From the moment `until` on no phone rings for it any more. */
create function private.notify(
  recipient uuid, event text, details jsonb default '{}', actor uuid default auth.uid(), until timestamptz default null
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  event_kind constant text := split_part(notify.event, '.', 1);
  this_event constant uuid := private.event_key(notify.event, details, actor);
  topic constant text := private.topic(notify.event);
  news private.notification_texts;
  too_often boolean;
  line bigint;
begin
  if exists (select from private.told where user_id = recipient and event_key = this_event)
    or private.is_unheard(recipient, notify.event, actor) then
    return;
  end if;
  insert into private.told (user_id, event_key, kind)
  select id, this_event, event_kind from public.profiles where id = recipient for key share
  on conflict do nothing;
  if not found then
    return;
  end if;

  -- Nobody makes another's phone ring without end, or fills their list: what is too much for a day arrives silently and changes only the
  -- last line. The app's own news count by what they are about.
  news := private.wording(notify.event, details, actor);
  too_often := private.note_deed(recipient, concat_ws(' ', 'hears of', coalesce(actor::text, news.link), topic), this_event::text)
    > case topic when 'talk' then 300 else 20 end;
  if topic = 'talk' or too_often then
    update public.notifications
    set actor_id = actor, title = news.title, body = news.body, link = news.link, created_at = now(), read_at = null
    where id = (
      select id from public.notifications listed
      where user_id = recipient and listed.kind = event_kind and case topic
        when 'talk' then title = news.title and link = news.link and read_at is null -- a chat has one line until it is read
        else actor_id is not distinct from actor and (link = news.link or topic <> event_kind) end -- and each match its own
      order by created_at desc, id desc limit 1
      for update skip locked) -- two writers at once leave two lines
    returning id into line;
  end if;
  if line is null then
    insert into public.notifications (user_id, actor_id, kind, title, body, link)
    values (recipient, actor, event_kind, news.title, news.body, news.link)
    returning id into line;
  end if;
  if not too_often then
    perform private.ring(line, notify.event, until);
  end if;
end $$;

/* Tells every operator. */
create function private.notify_operators(event text, details jsonb default '{}', actor uuid default auth.uid()) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(user_id, event, details, actor => actor) from (select user_id from public.app_admins order by user_id) operators;
end $$;

-- Match events bring their wording along with the matches.
insert into private.notification_texts (event, title, body, link) values
  ('message', '{name}', '{text}', '/messages/{actor}'),
  ('message.group', '{group}', '{name}: {text}', '/messages/group/{id}'),
  ('match_chat', '{venue}', '{name}: {text}', '/match-chat/{id}'),
  ('follow', '{name} seni takip etmeye başladı', 'Profiline bakmak için dokun.', '/player/{actor}'),
  ('friend_request', '{name} arkadaşın olmak istiyor', 'İsteği yanıtlamak için dokun.', '/friends'),
  ('friend_accept', '{name} arkadaşlık isteğini kabul etti', 'Artık onu maçlarına davet edebilirsin.', '/player/{actor}'),
  ('invite', '{name} davet kodunla katıldı', 'İlk maçı için ona yazabilirsin.', '/player/{actor}'),
  ('invite.played', '{name} ilk puanlı maçını oynadı', 'Davet ettiğin oyuncu artık sıralamada.', '/invite'),

  ('match_nearby.poll', '{name} semtinde maç anketi açtı', '{when}. Sana uyan saate oy ver.', '/poll/{id}'),
  ('match_join.poll', 'Oy verdiğin saate maç açıldı', '{when} · {venue}', '/matches?post={id}'),

  ('like', '{name} paylaşımını beğendi', '{text}', '/post/{id}'),
  ('like.comment', '{name} yorumunu beğendi', '{text}', '/post/{id}'),
  ('like.match', '{name} maçını beğendi', '{text}', '/ilan/{id}'),
  ('like.poll', '{name} maç anketini beğendi', '{text}', '/poll/{id}'),
  ('comment', '{name} paylaşımına yorum yaptı', '{text}', '/post/{id}'),
  ('comment.poll', '{name} maç anketine yorum yaptı', '{text}', '/poll/{id}'),
  ('tag', '{name} seni bir paylaşımda etiketledi', '{text}', '/post/{id}'),

  ('challenge', '{name} sana meydan okudu', 'Bir zaman seçmek için 48 saatin var.', '/challenges'),
  ('challenge.accepted', '{name} meydan okumanı kabul etti', '{when} · {venue}', '/challenges'),
  ('challenge.declined', '{name} meydan okumanı reddetti', '', '/challenges'),
  ('challenge.cancelled', '{name} meydan okumasını geri çekti', '', '/challenges'),

  ('tournament', '{title}', '{text}', '/tournament/{id}'), -- a decision of the organisers, in their words
  ('tournament.partner', '{name} seni turnuvaya partneri olarak yazdı', '{title}', '/tournament/{id}'),
  ('tournament.withdrawn', '{name} turnuvadan çekildi', '{title}: takımınızın kaydı silindi.', '/tournament/{id}'),
  ('tournament.place', 'Yedek listeden turnuvaya alındın', '{title}', '/tournament/{id}'),
  ('tournament.cancelled', 'Turnuva iptal edildi', '{title}', '/tournament/{id}'),
  ('tournament.groups', 'Grup maçları tamamlandı', '{title}: eleme tablosuna bak.', '/tournament/{id}'),
  ('tournament.finished', 'Turnuva sona erdi', '{title}: şampiyonu gör.', '/tournament/{id}'),
  ('tournament.scheduled', '{name} turnuva maçınızı kurdu', '{when} · {venue}', '/matches'),
  ('tournament_new', 'Bölgende yeni turnuva', '{title}', '/tournament/{id}'),
  ('tournament_draw', 'Canlı kura çekimi başlıyor', '{title}', '/tournament/draw/{id}'),

  ('training', '{name} antrenmanına katıldı', '{title}', '/training/{id}'),
  ('training.left', '{name} antrenmanından ayrıldı', '{title}', '/training/{id}'),
  ('training.cancelled', 'Katıldığın antrenman iptal edildi', '{title}', '/training/{id}'),
  ('court', 'Önerdiğin kort rehbere eklendi', '{title}', '/court/{id}'),

  ('support', 'PELTO SUPPORT sana yazdı', '{text}', '/messages/support'),
  ('support.points', 'Puanın {points} olarak güncellendi', '{text}', '/profile'),
  ('support.share', 'Paylaşımın onaylandı', 'Hesabına +3 PELTO puanı eklendi.', '/profile'),
  ('support.share_declined', 'Paylaşımın onaylanmadı', 'Ayrıntı için PELTO SUPPORT''a yazabilirsin.', '/messages/support'),
  ('report', 'Hesabına bir ceza işlendi', '{text}', '/messages/support'),
  ('report.reviewed', 'Şikâyetin incelendi', 'Bildirdiğin için teşekkürler.', null),

  ('admin', '{title}', '{text}', '/admin'),
  ('admin.member', 'Yeni üye: {name}', '{place}', '/admin/member/{actor}'),
  ('admin.tournament', '{name} turnuvaya kaydoldu', '{title}', '/admin/tournament/{id}'),
  ('admin.tournament_request', '{name} turnuva düzenlemek istiyor', '{title}', '/admin/tournaments'),
  ('admin.objection', '{name} bir sonuca itiraz etti', '{text}', '/admin/disputes'),
  ('admin.no_show', '{name} rakibinin gelmediğini bildirdi', '{text}', '/admin/fairplay'),
  ('admin.report', '{name} bir şikâyet gönderdi', '{text}', '/admin-reports'),
  ('admin.support', '{name} desteğe yazdı', '{text}', '/admin/support'),
  ('admin.share', '{name} paylaşım puanı istedi', '', '/admin/shares'),
  ('admin.coach', '{name} koç olmak istiyor', '{text}', '/admin/coaches'),
  ('admin.court', '{name} yeni bir kort önerdi', '{title}', '/admin/courts'),
  ('admin.ban', '{text} askıya alındı', '', '/admin/member/{id}');

select cron.schedule('forget old events', '30 1 * * *', $$
  delete from private.told where told_at < now() - interval '90 days';
  delete from private.announced where announced_at < now() - interval '90 days'
$$);
