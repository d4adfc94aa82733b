-- Challenges: a member invites somebody who stands above them in their district to a ranked singles match. Accepted, it becomes a
-- match like any other, which brings the challenger ten points more for winning.

create table public.challenges (
  id uuid primary key default gen_random_uuid(),
  challenger_id uuid not null references public.profiles on delete cascade,
  challenged_id uuid not null references public.profiles on delete cascade,
  status text not null default 'pending' check (status in ('pending', 'accepted', 'declined', 'cancelled')),
  slots timestamptz[] not null,
  venue text not null,
  court_booked boolean not null,
  message text not null,
  expires_at timestamptz not null default now() + interval '48 hours', -- what is still pending then has lapsed
  chosen_at timestamptz,
  created_at timestamptz not null default now()
);
create index challenges_challenger_id_idx on public.challenges (challenger_id, created_at desc);
create index challenges_challenged_id_idx on public.challenges (challenged_id, created_at desc);
create trigger tidy_lines before insert or update of venue on public.challenges
  for each row execute function private.tidy('line', 'venue');
create trigger tidy_texts before insert or update of message on public.challenges
  for each row execute function private.tidy('text', 'message');
alter table public.challenges enable row level security;
grant select on public.challenges to authenticated;
create policy "the two members" on public.challenges for select to authenticated
  using ((select auth.uid()) in (challenger_id, challenged_id));

/* Why a member may not challenge another one now; null when nothing stands in the way. Members ask for themselves only: the answer
   tells of open challenges and blocks. */
create function public.challenge_problem(p_from uuid, p_to uuid) returns text
language plpgsql stable security definer set search_path = '' as $$
declare
  me public.profiles;
  other public.profiles;
begin
  if p_from is distinct from private.caller() then
    perform private.refuse('Sadece kendi adına meydan okuyabilirsin.');
  end if;
  select * into me from public.profiles where id = p_from;
  select * into other from public.profiles where id = p_to;
  return case
    when other.id is null then 'Oyuncu bulunamadı.'
    when me.id = other.id then 'Kendine meydan okuyamazsın.'
    when private.blocked_between(me.id, other.id) or other.banned_until > now() then 'Bu oyuncu şu an meydan okuma almıyor.'
    when coalesce(me.city, '') = '' or coalesce(me.district, '') = '' then 'Önce profiline şehrini ve semtini ekle.'
    when (other.city, other.district) is distinct from (me.city, me.district) then 'Sadece kendi semtindeki oyunculara meydan okuyabilirsin.'
    when public.district_rank(other.id) >= public.district_rank(me.id) then 'Sadece sıralamada senden yukarıdaki oyunculara meydan okuyabilirsin.'
    when public.district_rank(other.id) < public.district_rank(me.id) - 10 then 'Bu oyuncu sıralamada senden 10 sıradan fazla yukarıda.'
    when exists (select from public.challenges where status = 'pending' and expires_at > now()
        and (challenger_id, challenged_id) in ((me.id, other.id), (other.id, me.id)))
      then 'Bu oyuncuyla aranızda cevap bekleyen bir meydan okuma var.'
    when 3 <= (select count(*) from public.challenges where challenger_id = me.id and status = 'pending' and expires_at > now())
      then 'Aynı anda en fazla 3 meydan okuman açık olabilir.'
  end;
end $$;
grant execute on function public.challenge_problem to authenticated;

create function public.send_challenge(
  p_to uuid, p_slots timestamptz[], p_venue text, p_court_booked boolean default false, p_message text default ''
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  problem text;
begin
  perform from public.profiles where id in (me, p_to) order by id for no key update; -- two at once count one after the other
  problem := public.challenge_problem(me, p_to);
  if problem is not null then
    perform private.refuse(problem);
  elsif (array_ndims(p_slots) = 1 and cardinality(p_slots) between 1 and 3
    and cardinality(p_slots) = (select count(distinct slot) from unnest(p_slots) slot)) is not true then
    perform private.refuse('1 ile 3 arasında farklı zaman öner.');
  elsif exists (select from unnest(p_slots) slot where slot < now() + interval '5 hours 55 minutes') then -- the form checked a while ago
    perform private.refuse('Önerdiğin zamanlar en az 6 saat sonra olmalı.');
  elsif exists (select from unnest(p_slots) slot where slot > now() + interval '30 days') then
    perform private.refuse('Önerdiğin zamanlar 30 gün içinde olmalı.');
  elsif (char_length(trim(p_venue)) between 2 and 120) is not true then
    perform private.refuse('Kortu yaz.');
  elsif char_length(trim(p_message)) > 200 then
    perform private.refuse('Not en fazla 200 karakter olabilir.');
  end if;
  -- Whoever challenges and takes it back again and again leaves one row: else these would push all others out of the list.
  delete from public.challenges where challenger_id = me and challenged_id = p_to and status = 'cancelled';
  insert into public.challenges (challenger_id, challenged_id, slots, venue, court_booked, message)
  values (me, p_to, p_slots, trim(p_venue), coalesce(p_court_booked, false), coalesce(trim(p_message), ''));
  perform private.notify(p_to, 'challenge', jsonb_build_object('at', now()));
end $$;
grant execute on function public.send_challenge to authenticated;

/* The challenge, locked, while it still waits for an answer */
create function private.open_challenge(challenge_id uuid) returns public.challenges
language plpgsql set search_path = '' as $$
declare
  challenge public.challenges;
begin
  select * into challenge from public.challenges where id = challenge_id and auth.uid() in (challenger_id, challenged_id) for update;
  if not found then
    perform private.refuse('Meydan okuma bulunamadı.');
  elsif challenge.status <> 'pending' then
    perform private.refuse('Bu meydan okuma zaten sonuçlandı.');
  elsif challenge.expires_at <= now() then
    perform private.refuse('Bu meydan okumanın süresi doldu.');
  end if;
  return challenge;
end $$;

/* Accepts one of the offered times, by its place in the list, or declines. */
create function public.respond_challenge(p_id uuid, p_accept boolean, p_slot integer default 1) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  challenge constant public.challenges := private.open_challenge(p_id);
  starts constant timestamptz := challenge.slots[p_slot];
  moment constant text := private.local_moment(starts);
  listing public.match_posts;
begin
  if challenge.challenged_id <> me then
    perform private.refuse('Kendi meydan okumana cevap veremezsin.');
  elsif p_accept is not true then
    update public.challenges set status = 'declined' where id = p_id;
    perform private.notify(challenge.challenger_id, 'challenge.declined', jsonb_build_object('key', p_id));
    return;
  elsif starts is null then
    perform private.refuse('Önerilen zamanlardan birini seç.');
  elsif starts <= now() then
    perform private.refuse('Bu zaman geçti. Başka bir zaman seç.');
  elsif not exists (select from public.profiles where id = challenge.challenger_id and city <> '' and district <> '') then
    perform private.refuse('Rakibinin profilinde şehri ya da semti yazmıyor. O ekleyince kabul edebilirsin.');
  elsif exists (select from public.profiles where id = challenge.challenger_id and banned_until > starts) then
    perform private.refuse('Rakibin o tarihte maç yapamıyor. Başka bir zaman seç.');
  end if;
  update public.challenges set status = 'accepted', chosen_at = starts where id = p_id;
  select added.* into listing
  from public.profiles member, lateral private.add_listing(member.id, 'Tekler', member.city, member.district, challenge.venue,
    left(moment, 10), right(moment, 5), challenge.court_booked) added
  where member.id = challenge.challenger_id;
  update public.match_posts set challenge_id = p_id where id = listing.id returning * into listing;
  perform private.agree(listing.id, challenge.challenger_id); -- by having offered this hour
  perform private.fix_roster(listing, '{}', array[me]);
  perform private.notify(challenge.challenger_id, 'challenge.accepted',
    jsonb_build_object('key', p_id, 'when', moment, 'venue', challenge.venue), until => listing.expires_at);
end $$;
grant execute on function public.respond_challenge to authenticated;

create function public.cancel_challenge(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  challenge constant public.challenges := private.open_challenge(p_id);
begin
  if challenge.challenger_id <> me then
    perform private.refuse('Sana gelen meydan okumayı reddedebilirsin.');
  end if;
  update public.challenges set status = 'cancelled' where id = p_id;
  perform private.notify(challenge.challenged_id, 'challenge.cancelled', jsonb_build_object('key', p_id));
end $$;
grant execute on function public.cancel_challenge to authenticated;

/* A block ends what the two have not agreed on yet. */
create function private.end_blocked_challenges() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.challenges set status = 'cancelled'
  where status = 'pending' and (challenger_id, challenged_id) in ((new.blocker_id, new.blocked_id), (new.blocked_id, new.blocker_id));
  return null;
end $$;
create trigger end_blocked_challenges after insert on public.blocks
  for each row execute function private.end_blocked_challenges();
