-- Invitations: of friends to a listing, and of newcomers to the app.

insert into private.notification_texts (event, title, body, link) values
  ('match_invite', '{name} seni maça davet etti', '{when} · {venue}', '/matches?post={id}');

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
