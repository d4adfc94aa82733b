-- Friends and their presence, follows, direct messages and invitations.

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
  today jsonb := jsonb_build_object('key', format('%s %s', new.requester_id, current_date));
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

-- Direct messages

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

-- Invitations to a listing

insert into private.notification_texts (event, title, body, link) values
  ('match_invite', '{name} seni maça davet etti', '{when} · {venue}', '/ilan/{id}');

/* The app shows a refusal as it stands when it says "zaten", "sadece" or "açık değil". */
create function public.invite_to_match(p_post uuid, p_friend uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  inviter constant uuid := private.active_caller();
  post public.match_posts;
  details jsonb;
begin
  if not private.are_friends(inviter, p_friend) then
    raise exception 'Maça sadece arkadaşlarını davet edebilirsin.';
  end if;
  select * into post from public.match_posts where id = p_post;
  if post.status is distinct from 'open' or post.expires_at <= now() or post.roster_confirmed_at is not null then
    raise exception 'Bu ilan artık katılıma açık değil.';
  end if;
  if p_friend = post.owner_id or p_friend = any (post.selected_ids)
    or exists (select from public.match_votes where post_id = p_post and voter_id = p_friend and vote = 'join') then
    raise exception 'Arkadaşın bu maça zaten katılıyor.';
  end if;
  details := jsonb_build_object('key', concat(p_post, inviter), 'id', p_post, 'venue', post.venue,
    'when', concat(post.match_date, ' ', post.match_time));
  if exists (select from private.told where user_id = p_friend and event_key = private.event_key('match_invite', details, inviter)) then
    raise exception 'Bu arkadaşını bu maça zaten davet ettin.';
  end if;
  perform private.notify(p_friend, 'match_invite', details, actor => inviter, until => post.expires_at);
end $$;
grant execute on function public.invite_to_match to authenticated;

-- Invite codes: every member has one; a newcomer names whose invitation they followed

create table private.invitations (
  member_id uuid primary key references public.profiles on delete cascade,
  code text not null unique,
  inviter_id uuid references public.profiles on delete set null,
  accepted_at timestamptz -- stays when the inviter leaves
);
create index invitations_inviter_id_idx on private.invitations (inviter_id);

/* Gives a new member their code and links them to whoever invited them. */
create function private.link_invitation() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  inviter uuid;
begin
  select member_id into inviter from private.invitations where code = upper(trim(new.raw_user_meta_data ->> 'invite_code'));
  loop
    insert into private.invitations (member_id, code, inviter_id, accepted_at)
    select new.id, string_agg(substr('ABCDEFGHJKLMNPQRSTUVWXYZ23456789', 1 + floor(random() * 32)::integer, 1), ''),
      inviter, case when inviter is not null then now() end
    from generate_series(1, 6)
    on conflict (code) do nothing;
    exit when found;
  end loop;
  return null;
end $$;
-- after create_profile: triggers run in the order of their names
create trigger link_invitation after insert on auth.users for each row execute function private.link_invitation();

/* Tells whoever invited a member, and the operators, once the address is confirmed. */
create function private.welcome_member() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(inviter_id, 'invite', actor => new.id) from private.invitations where member_id = new.id;
  perform private.notify_operators('admin.member', jsonb_build_object('place', concat_ws(', ', district, city)), actor => new.id)
  from public.profiles where id = new.id;
  return null;
end $$;
create trigger welcome_member after insert on auth.users
  for each row when (new.email_confirmed_at is not null) execute function private.welcome_member();
create trigger welcome_member_later after update on auth.users
  for each row when (old.email_confirmed_at is null and new.email_confirmed_at is not null) execute function private.welcome_member();

create function private.tell_of_first_match() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(inviter_id, 'invite.played', actor => new.id) from private.invitations where member_id = new.id;
  return null;
end $$;
create trigger tell_of_first_match after update of rated_matches on public.profiles for each row
  when (old.rated_matches = 0 and new.rated_matches > 0) execute function private.tell_of_first_match();

create function public.my_invite_stats()
returns table (code text, joined integer, rewarded integer, can_redeem boolean, referred boolean)
language sql stable security definer set search_path = '' as $$
  select mine.code, count(guest.id)::integer, (count(*) filter (where guest.rated_matches > 0))::integer,
    mine.accepted_at is null and me.rated_matches = 0 and me.created_at > now() - interval '14 days',
    mine.accepted_at is not null
  from private.invitations mine
  join public.profiles me on me.id = mine.member_id
  left join private.invitations invited on invited.inviter_id = mine.member_id
  left join public.profiles guest on guest.id = invited.member_id and guest.joined
  where mine.member_id = private.caller()
  group by mine.member_id, me.id;
$$;
grant execute on function public.my_invite_stats to authenticated;

/* Answers the inviter's name. */
create function public.redeem_invite_code(p_code text) returns text
language plpgsql security definer set search_path = '' as $$
declare
  guest constant uuid := private.active_caller();
  standing record;
  inviter public.profiles;
begin
  select * into standing from public.my_invite_stats();
  if standing.referred then
    raise exception 'Zaten bir davetle katıldın.';
  elsif not standing.can_redeem then
    raise exception 'Davet kodu kayıttan sonraki 14 gün içinde ve ilk puanlı maçından önce girilebilir.';
  end if;
  select p.* into inviter from private.invitations i join public.profiles p on p.id = i.member_id where i.code = upper(trim(p_code));
  if inviter.id is null or private.blocked_between(guest, inviter.id) then
    raise exception 'Bu davet kodu bulunamadı. Kodu kontrol et.';
  elsif inviter.id = guest then
    raise exception 'Kendi davet kodunu giremezsin.';
  end if;
  update private.invitations set inviter_id = inviter.id, accepted_at = now() where member_id = guest and accepted_at is null;
  perform private.notify(inviter.id, 'invite', actor => guest);
  return coalesce(inviter.full_name, 'Bir oyuncunun');
end $$;
grant execute on function public.redeem_invite_code to authenticated;

-- The weekly summary, on Monday at 09:00 in Türkiye

insert into private.notification_texts (event, title, body, link) values
  ('season.week', 'Haftanın özeti', '{text}', '/explore');

/* Some thousands at a time, so that nobody who leaves meanwhile waits for long. */
create function private.send_weekly_summaries(joined_before timestamptz default now()) returns void
language plpgsql security definer set search_path = '' as $$
declare
  this_week constant jsonb := jsonb_build_object('key', current_date);
begin
  perform private.act_with_others();
  perform private.notify(member.id, 'season.week', this_week || jsonb_build_object('text', case
    when matches = 0 then 'Bu hafta puanlı maçın olmadı. Yeni bir rakip bul; ' || points || ' puandasın.'
    else matches || ' puanlı maç, ' || to_char(change, 'FMSG999990') || ' puan. Şimdi ' || points || ' puandasın.' end), actor => null)
  from (
    select id, points from public.profiles
    where weekly_digest and created_at <= joined_before and 0 = ( -- "not exists" would compare everybody with everybody
      select count(*) from private.told where user_id = id and event_key = private.event_key('season.week', this_week, null))
    limit 3000
  ) member, lateral (
    select count(*) as matches, sum(change) as change from private.match_players
    where player_id = member.id and ranked and counted_at > now() - interval '7 days'
  ) week;
end $$;
-- until the evening, for when nothing ran in the morning
select cron.schedule('weekly summaries', '* 6-17 * * 1',
  $$select private.send_weekly_summaries(date_trunc('day', now(), 'UTC') + interval '6 hours')$$);

-- What needs the operators

/* For a trigger: the event, the column with the member who caused it, the column with what there is to say. */
create function private.call_operators() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  told constant jsonb := to_jsonb(new);
begin
  perform private.notify_operators(tg_argv[0],
    jsonb_build_object('key', concat(new.id, told ->> 'banned_until'), 'id', new.id, 'text', left(told ->> tg_argv[2], 140)),
    actor => coalesce((told ->> tg_argv[1])::uuid, auth.uid()));
  return null;
end $$;
create trigger call_operators after insert on public.reports
  for each row execute function private.call_operators('admin.report', 'reporter_id');
create trigger call_operators after update of banned_until on public.profiles
  for each row when (new.banned_until > coalesce(old.banned_until, '-infinity'))
  execute function private.call_operators('admin.ban', '', 'full_name');

create function private.tell_of_penalty() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(new.user_id, 'report', jsonb_build_object('key', new.id, 'text', new.reason), actor => null);
  return null;
end $$;
create trigger tell_of_penalty after insert on public.user_penalties
  for each row execute function private.tell_of_penalty();

alter table public.reports add foreign key (message_id) references public.messages on delete set null;
