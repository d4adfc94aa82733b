-- Tournaments: who has entered and who waits for a place. Their settings, the draw and the matches stand in the next files. Members
-- read everything here; all that is written goes through procedures.

create table public.tournaments (
  id uuid primary key default gen_random_uuid(),
  title text not null check (private.must(char_length(title) between 3 and 80, 'Başlık 3-80 karakter olmalı.')),
  description text check (private.must(char_length(description) <= 4000, 'Açıklama en fazla 4000 karakter olabilir.')),
  format text not null check (private.must(format in ('knockout', 'groups', 'league'), 'Turnuvanın formatını seç.')),
  kind text not null check (private.must(kind in ('Tekler', 'Çiftler'), 'Turnuvanın türünü seç.')),
  capacity integer not null check (private.must(capacity between 2 and 64, 'Kontenjan 2 ile 64 arasında olmalı.')),
  fee integer not null default 0 check (private.must(fee between 0 and 1000000, 'Katılım ücretini kontrol et.')),
  fee_note text check (private.must(char_length(fee_note) <= 1000, 'Ödeme bilgisi en fazla 1000 karakter olabilir.')),
  prize text check (private.must(char_length(prize) <= 300, 'Ödül en fazla 300 karakter olabilir.')),
  venue text check (private.must(char_length(venue) <= 200, 'Yer en fazla 200 karakter olabilir.')),
  -- who may enter
  city text check (private.must(char_length(city) <= 60, 'Şehir adı çok uzun.')),
  district text check (private.must(char_length(district) <= 60, 'Semt adı çok uzun.')),
  min_points integer,
  max_points integer,
  min_age integer,
  max_age integer,
  gender text check (private.must(gender in ('K', 'E'), 'Cinsiyeti listeden seç.')),
  reg_deadline timestamptz not null,
  draw_at timestamptz, -- planned: an operator starts it
  round_days integer not null default 7 check (private.must(round_days between 1 and 365, 'Süre 1-365 gün olmalı.')),
  image_url text check (private.must(char_length(image_url) <= 500, 'Logonun adresi çok uzun.')),
  status text not null default 'registration' check (status in ('registration', 'live', 'finished', 'cancelled')),
  -- the draw, as every phone reveals it by its own clock
  draw_started_at timestamptz,
  draw_step integer not null default 4 check (draw_step > 0), -- seconds from one entry to the next
  draw_reveal jsonb,
  bracket_size integer,
  groups_closed_at timestamptz, -- the groups, or a league: from then on the tables say who goes on, or who is champion
  champion_entry uuid, -- no foreign key: with a second way between the two tables the app could not read them together
  owner_id uuid references public.profiles on delete set null,
  created_by uuid references public.profiles on delete set null, -- owns the tournament until an owner is named
  created_at timestamptz not null default now(),
  check (private.must(format <> 'league' or capacity between 3 and 16,
    'Sadece grup formatında kontenjan 3 ile 16 arasında olmalı.')),
  check (private.must(format <> 'groups' or capacity >= 3, 'Gruplar için kontenjan en az 3 olmalı.')),
  check (private.must(min_points <= max_points, 'En az puan, en fazla puandan büyük olamaz.')),
  check (private.must(min_age <= max_age, 'En az yaş, en fazla yaştan büyük olamaz.')),
  check (private.must(draw_at >= reg_deadline, 'Son kayıt, planlanan kuradan önce olmalı.')),
  check (private.must(greatest(reg_deadline, draw_at) < created_at + interval '2 years', 'Tarihlerin yılını kontrol et.'))
);
create index tournaments_reg_deadline_idx on public.tournaments (reg_deadline desc);
create index tournaments_created_at_idx on public.tournaments (created_at desc);
create index tournaments_owner_id_idx on public.tournaments (owner_id);
create index tournaments_created_by_idx on public.tournaments (created_by);
create trigger tidy_lines before insert or update of title, venue on public.tournaments
  for each row execute function private.tidy('line', 'title', 'venue');
create trigger tidy_texts before insert or update of description, prize on public.tournaments
  for each row execute function private.tidy('text', 'description', 'prize');

create table public.tournament_entries (
  id uuid primary key default gen_random_uuid(),
  tournament_id uuid not null references public.tournaments on delete cascade,
  -- An account that is deleted leaves its entry in the tree and the tables, without a name.
  player_id uuid references public.profiles on delete set null,
  partner_id uuid references public.profiles on delete set null,
  -- Results from then on move the partner's points: somebody else entered them. Null until they know of it.
  partner_since timestamptz default '-infinity',
  status text not null check (status in ('confirmed', 'pending_payment', 'waitlist', 'withdrawn')),
  -- given at the draw
  rating integer,
  seed integer,
  group_no integer,
  slot integer, -- in the first round: 2k meets 2k + 1
  paid_at timestamptz,
  left_by uuid, -- the player who withdrew it
  created_at timestamptz not null default clock_timestamp() -- the order in which those who wait move up
);
create index tournament_entries_tournament_id_idx on public.tournament_entries (tournament_id, created_at);
create index tournament_entries_player_id_idx on public.tournament_entries (player_id);
create index tournament_entries_partner_id_idx on public.tournament_entries (partner_id);
create trigger refuse_flood before insert on public.tournament_entries -- those that were withdrawn stay
  for each row when (new.player_id = auth.uid()) execute function private.refuse_flood('20');

create table public.tournament_matches (
  id uuid primary key default gen_random_uuid(),
  tournament_id uuid not null references public.tournaments on delete cascade,
  stage text not null check (stage in ('group', 'ko')),
  group_no integer,
  round integer not null,
  slot integer not null, -- in its round; the winners of 2k and 2k + 1 meet in slot k of the next one
  entry_a uuid references public.tournament_entries on delete set null,
  entry_b uuid references public.tournament_entries on delete set null,
  winner_entry uuid,
  score text, -- side A's games first
  set_diff integer not null default 0,
  game_diff integer not null default 0,
  status text not null default 'pending' check (status in ('pending', 'played', 'walkover', 'bye', 'disputed', 'void')),
  deadline timestamptz,
  played_at timestamptz,
  changes jsonb, -- what each player's points moved by, exactly as applied
  submitted_by uuid references public.profiles on delete set null,
  by_operator boolean not null default false, -- decided: nobody objects to it any more
  disputed_by uuid references public.profiles on delete set null,
  dispute_reason text,
  scheduled_at timestamptz,
  venue text
);
create unique index tournament_matches_tree_idx on public.tournament_matches (tournament_id, round, slot) where stage = 'ko';
create unique index tournament_matches_pair_idx
  on public.tournament_matches (tournament_id, least(entry_a, entry_b), greatest(entry_a, entry_b)) where stage = 'group';
create index tournament_matches_tournament_id_idx on public.tournament_matches (tournament_id, round, slot);
create index tournament_matches_entry_a_idx on public.tournament_matches (entry_a);
create index tournament_matches_entry_b_idx on public.tournament_matches (entry_b);
create index tournament_matches_submitted_by_idx on public.tournament_matches (submitted_by);
create index tournament_matches_disputed_by_idx on public.tournament_matches (disputed_by);
create index tournament_matches_played_at_idx on public.tournament_matches (status, played_at desc);
create index tournament_matches_scheduled_at_idx on public.tournament_matches (scheduled_at) where scheduled_at is not null;
create trigger tidy_lines before insert or update of venue on public.tournament_matches
  for each row execute function private.tidy('line', 'venue');

alter table public.tournaments enable row level security;
alter table public.tournament_entries enable row level security;
alter table public.tournament_matches enable row level security;
create policy "members read all" on public.tournaments for select to authenticated using (true);
create policy "members read all" on public.tournament_entries for select to authenticated using (true);
create policy "members read all" on public.tournament_matches for select to authenticated using (true);
grant select on public.tournaments, public.tournament_entries, public.tournament_matches to authenticated;

/* The tournament, locked. Whatever changes its field, its matches or its end starts here, so one comes after the other. */
create function private.locked_tournament(tournament_id uuid) returns public.tournaments
language plpgsql set search_path = '' as $$
declare
  tournament public.tournaments;
begin
  perform private.act_with_others(); -- also a suspended member leaves
  select * into tournament from public.tournaments where id = tournament_id for no key update;
  if not found then
    perform private.refuse('Turnuva bulunamadı.');
  end if;
  return tournament;
end $$;

/* Tells members of something that happened in a tournament. Each call is an event of its own. */
create function private.tell_of_tournament(
  recipients uuid[], event text, tournament public.tournaments, details jsonb default '{}', actor uuid default auth.uid(),
  until timestamptz default null
) returns void
language sql security definer set search_path = '' as $$
  select private.notify(recipient, event,
    jsonb_build_object('id', tournament.id, 'title', tournament.title, 'at', clock_timestamp()) || details,
    actor => actor, until => until)
  from (select distinct unnest(recipients) as recipient) told where recipient is not null;
$$;

/* The members behind the entries that have one of these statuses */
create function private.entrants(tournament_id uuid, variadic statuses text[]) returns uuid[]
language sql stable set search_path = '' as $$
  select array(select unnest(array[player_id, partner_id]) from public.tournament_entries entry
    where entry.tournament_id = entrants.tournament_id and status = any (statuses));
$$;

-- Entering and leaving

/* Why a member may not enter, by the same rule and in the same words as the app (eligibilityProblem); null when nothing stands in
   the way. */
create function private.eligibility_problem(tournament public.tournaments, member uuid) returns text
language sql stable set search_path = '' as $$
  select case
    when tournament.gender is not null and gender is distinct from tournament.gender then format(
      'Sadece %s oyuncular katılabilir. %s', case tournament.gender when 'K' then 'kadın' else 'erkek' end,
      case when member <> auth.uid() then 'Partnerin cinsiyetini kendi profiline ekleyebilir.'
        else 'Cinsiyetini Profil > Profili düzenle''den ekleyebilirsin.' end)
    when lower(coalesce(city, '') collate private.turkish) <> lower(tournament.city collate private.turkish)
      then format('Sadece %s oyuncuları katılabilir.', tournament.city)
    when lower(coalesce(district, '') collate private.turkish) <> lower(tournament.district collate private.turkish)
      then format('Sadece %s oyuncuları katılabilir.', tournament.district)
    when points < tournament.min_points then format('En az %s puan gerekli.', tournament.min_points)
    when points > tournament.max_points then format('En fazla %s puan olmalı.', tournament.max_points)
    when coalesce(age, 0) < tournament.min_age then format('En az %s yaş gerekli.', tournament.min_age)
    when coalesce(age, 999) > tournament.max_age then format('En fazla %s yaş olmalı.', tournament.max_age)
  end
  from public.profiles where id = member;
$$;

create function private.free_places(tournament public.tournaments) returns integer
language sql stable set search_path = '' as $$
  select tournament.capacity - count(*)::integer from public.tournament_entries
  where tournament_id = tournament.id and status in ('confirmed', 'pending_payment');
$$;

/* Writes an entry, and answers whether it has a place, must be paid for or waits. */
create function private.add_entry(tournament public.tournaments, player uuid, partner uuid) returns text
language plpgsql set search_path = '' as $$
declare
  entry_status text;
begin
  if tournament.status <> 'registration' then
    perform private.refuse('Bu turnuvanın kayıtları kapandı.');
  elsif (tournament.kind = 'Çiftler') <> (partner is not null) then
    perform private.refuse(case when partner is null then 'Partnerini seç.' else 'Bu turnuva tekler için açıldı.' end);
  elsif player = partner then
    perform private.refuse('İki farklı oyuncu seç.');
  elsif (select count(*) from public.profiles where id in (player, partner)) < num_nonnulls(player, partner) then
    perform private.refuse('Oyuncu bulunamadı.');
  elsif array[player, partner] && private.entrants(tournament.id, 'confirmed', 'pending_payment', 'waitlist') then
    perform private.refuse(case
      when player is distinct from auth.uid() then 'Bu oyuncu turnuvaya zaten kayıtlı.'
      when player = any (private.entrants(tournament.id, 'confirmed', 'pending_payment', 'waitlist'))
        then 'Bu turnuvaya zaten kayıtlısın.'
      else 'Partnerin bu turnuvaya zaten kayıtlı.' end);
  end if;
  entry_status := case
    when private.free_places(tournament) <= 0 then 'waitlist'
    when tournament.fee > 0 then 'pending_payment'
    else 'confirmed' end;
  insert into public.tournament_entries (tournament_id, player_id, partner_id, status)
  values (tournament.id, player, partner, entry_status);
  return entry_status;
end $$;

create function public.join_tournament(p_tournament uuid, p_partner uuid default null) returns text
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  tournament constant public.tournaments := private.locked_tournament(p_tournament);
  problem text := private.eligibility_problem(tournament, me);
  entry_status text;
begin
  if tournament.status <> 'registration' or tournament.reg_deadline <= now() then
    perform private.refuse('Bu turnuvanın kayıtları kapandı.');
  elsif problem is not null then
    perform private.refuse(problem);
  elsif p_partner is not null then
    problem := private.eligibility_problem(tournament, p_partner);
    if not private.are_friends(me, p_partner) then
      perform private.refuse('Partnerin arkadaş listende olmalı.');
    elsif problem is not null then
      perform private.refuse('Partnerin bu turnuvanın şartlarına uymuyor. ' || problem);
    elsif exists (select from public.profiles where id = p_partner and banned_until > now()) then
      perform private.refuse('Partnerin şu an turnuvaya katılamaz.');
    elsif exists (select from public.tournament_entries where tournament_id = p_tournament and left_by = p_partner) then
      perform private.refuse('Partnerin bu turnuvadan çekildi. Yeniden oynamak isterse kaydı kendisi yapmalı.');
    end if;
  end if;
  entry_status := private.add_entry(tournament, me, p_partner);
  perform private.tell_of_tournament(array[p_partner], 'tournament.partner', tournament);
  perform private.tell_of_tournament(array(select user_id from public.app_admins), 'admin.tournament', tournament);
  return entry_status;
end $$;
grant execute on function public.join_tournament to authenticated;

/* Lets those who wait have the free places, the oldest entry first. Where nothing is to be paid, nobody waits for a payment. */
create function private.fill_places(tournament public.tournaments) returns void
language plpgsql set search_path = '' as $$
declare
  moved_up uuid[];
begin
  with moved as (
    update public.tournament_entries set status = case when tournament.fee > 0 then 'pending_payment' else 'confirmed' end
    where id in (
      select id from public.tournament_entries where tournament_id = tournament.id and status = 'waitlist'
      order by created_at, id limit greatest(private.free_places(tournament), 0))
    returning player_id, partner_id
  )
  select array_agg(player_id) || array_agg(partner_id) into moved_up from moved;
  update public.tournament_entries set status = 'confirmed'
  where tournament_id = tournament.id and status = 'pending_payment' and tournament.fee = 0;
  perform private.tell_of_tournament(moved_up, 'tournament.place', tournament, actor => null);
end $$;

/* Takes an entry out before the draw. Its place goes to the next who waits. */
create function private.withdraw_entry(tournament public.tournaments, entry_id uuid) returns void
language sql set search_path = '' as $$
  update public.tournament_entries set status = 'withdrawn' where id = entry_id;
  select private.fill_places(tournament);
$$;

create function public.leave_tournament(p_tournament uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.caller(); -- also a suspended member: others wait for the place
  tournament constant public.tournaments := private.locked_tournament(p_tournament);
  entry public.tournament_entries;
begin
  select * into entry from public.tournament_entries
  where tournament_id = p_tournament and me in (player_id, partner_id) and status <> 'withdrawn';
  if not found then
    perform private.refuse('Bu turnuvaya kayıtlı değilsin.');
  elsif tournament.status <> 'registration' then
    perform private.refuse('Kura çekildi, artık kaydını geri çekemezsin.');
  end if;
  update public.tournament_entries set left_by = me where id = entry.id;
  perform private.withdraw_entry(tournament, entry.id);
  perform private.tell_of_tournament(array[entry.player_id, entry.partner_id], 'tournament.withdrawn', tournament);
end $$;
grant execute on function public.leave_tournament to authenticated;

/* An account that is deleted leaves the tournaments ahead as its member would have. */
create function private.leave_tournaments() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  entry public.tournament_entries;
  tournament public.tournaments;
begin
  for entry in
    select * from public.tournament_entries where old.id in (player_id, partner_id) and status <> 'withdrawn' order by tournament_id
  loop
    tournament := private.locked_tournament(entry.tournament_id);
    if tournament.status = 'registration' then
      perform private.withdraw_entry(tournament, entry.id);
      perform private.tell_of_tournament(array[entry.player_id, entry.partner_id], 'tournament.withdrawn', tournament, actor => old.id);
    end if;
  end loop;
  return old;
end $$;
create trigger leave_tournaments before delete on public.profiles for each row execute function private.leave_tournaments();
