-- Trainings: practice that a member opens for others to join. They never count for points.

create table public.trainings (
  id uuid primary key default gen_random_uuid(),
  owner_id uuid not null constraint trainings_owner_id_fkey references public.profiles on delete cascade,
  kind text not null check (private.must(kind in ('ralli', 'servis', 'mac_provasi', 'kondisyon', 'ders'),
    'Antrenman türünü listeden seç.')),
  description text check (private.must(char_length(description) <= 500, 'Not en fazla 500 karakter olabilir.')),
  city text not null,
  district text not null,
  venue text not null check (private.must(char_length(venue) between 2 and 120, 'Kortu yaz.')),
  starts_at timestamptz not null,
  duration_min integer not null check (private.must(duration_min in (60, 90, 120), 'Süreyi listeden seç.')),
  capacity integer not null, -- places for others; the owner is not counted
  min_points integer, -- both bounds belong to the band
  max_points integer,
  fee integer not null default 0 check (private.must(fee between 0 and 100000, 'Ücret 0 ile 100.000 TL arasında olmalı.')),
  court_booked boolean not null default false,
  status text not null default 'open' check (status in ('open', 'cancelled')),
  created_at timestamptz not null default now(),
  check (private.must(min_points <= max_points, 'Puan aralığını kontrol et.'))
);
create index trainings_starts_at_idx on public.trainings (starts_at) where status = 'open';
create index trainings_owner_id_idx on public.trainings (owner_id, starts_at);
create trigger tidy_lines before insert or update of venue on public.trainings
  for each row execute function private.tidy('line', 'venue');
create trigger tidy_texts before insert or update of description on public.trainings
  for each row execute function private.tidy('text', 'description');

create table public.training_joins (
  training_id uuid not null references public.trainings on delete cascade,
  user_id uuid not null constraint training_joins_user_id_fkey references public.profiles on delete cascade,
  created_at timestamptz not null default now(),
  primary key (training_id, user_id)
);
create index training_joins_user_id_idx on public.training_joins (user_id);
alter table public.training_joins enable row level security;
grant select on public.training_joins to authenticated;
create policy "members see who joins" on public.training_joins for select to authenticated using (true);

/* Lessons and paid trainings are on offer only as long as their owner is a coach. */
create function private.lacks_coach(training public.trainings) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  if training.kind = 'ders' or training.fee > 0 then -- most are neither, and every read asks for each
    return not exists (select from public.profiles where id = training.owner_id and is_coach);
  end if;
  return false;
end $$;
grant execute on function private.lacks_coach to authenticated;

alter table public.trainings enable row level security;
grant select on public.trainings to authenticated;
create policy "members see what is on offer, and what they take part in" on public.trainings for select to authenticated
  using (not private.lacks_coach(trainings) or owner_id = (select auth.uid())
    or exists (select from public.training_joins where training_id = id and user_id = (select auth.uid())));

/* A training stays listed for a while after its start: whoever is late still finds the court. */
create function public.open_trainings() returns setof public.trainings
language plpgsql stable set search_path = '' as $$
declare
  me constant uuid := private.caller();
  listed_since constant timestamptz := now() - interval '3 hours';
  hidden constant uuid[] := private.hidden_members();
  mine constant uuid[] := array(
    select id from public.trainings where owner_id = me and status = 'open' and starts_at >= listed_since
    union select training_id from public.training_joins where user_id = me);
begin
  return query
    select * from (
      select * from public.trainings where id = any (mine) and status = 'open' and starts_at >= listed_since
      union all (
        select * from public.trainings where id <> all (mine) and status = 'open' and starts_at >= listed_since
          and owner_id <> all (hidden)
        order by row_number() over (partition by owner_id order by starts_at), starts_at limit 150)) trainings
    order by starts_at;
end $$;
grant execute on function public.open_trainings to authenticated;

/* "Ralli · 05.11 19:00", for notifications */
create function private.training_title(training public.trainings) returns text
language sql stable set search_path = '' as $$
  select case training.kind when 'servis' then 'Servis ve karşılama' when 'mac_provasi' then 'Maç provası'
      when 'kondisyon' then 'Kondisyon' when 'ders' then 'Ders' else 'Ralli' end
    || to_char(training.starts_at at time zone 'Europe/Istanbul', ' · DD.MM HH24:MI');
$$;

create function public.create_training(p jsonb) returns public.trainings
language plpgsql security definer set search_path = '' as $$
declare
  me public.profiles;
  training public.trainings;
begin
  select * into me from public.profiles where id = private.active_caller() for no key update; -- one at a time: the limit below
  training := jsonb_populate_record(null::public.trainings,
    p - array['id', 'owner_id', 'city', 'district', 'status', 'created_at']);
  training.owner_id := me.id;
  if (training.starts_at >= now() + interval '1 hour') is not true then
    perform private.refuse('Antrenman en az 1 saat sonra olmalı.');
  elsif training.starts_at > now() + interval '90 days' then -- "infinity" is a moment, too, and no phone can show it
    perform private.refuse('Antrenman en fazla 90 gün sonra olabilir.');
  elsif private.lacks_coach(training) then
    perform private.refuse('Ders ve ücretli antrenman ilanını onaylı koçlar açabilir.');
  elsif (training.capacity between 1 and case when me.is_coach then 12 else 3 end) is not true then
    perform private.refuse(case when me.is_coach then 'Kontenjan 1 ile 12 kişi arasında olmalı.'
      else 'Kontenjan 1 ile 3 kişi arasında olmalı.' end);
  elsif 10 <= (select count(*) from public.trainings where owner_id = me.id and status = 'open' and starts_at > now()) then
    perform private.refuse('Aynı anda en fazla 10 açık antrenmanın olabilir.');
  end if;
  insert into public.trainings (owner_id, kind, description, city, district, venue, starts_at, duration_min, capacity,
    min_points, max_points, fee, court_booked)
  values (me.id, coalesce(training.kind, ''), trim(training.description), coalesce(me.city, ''), coalesce(me.district, ''),
    coalesce(trim(training.venue), ''), training.starts_at, coalesce(training.duration_min, 0), training.capacity,
    training.min_points, training.max_points, coalesce(training.fee, 0), coalesce(training.court_booked, false))
  returning * into training;
  return training;
end $$;
grant execute on function public.create_training to authenticated;

/* The training as it can still change, locked against whoever joins or cancels at the same moment. */
create function private.coming_training(training_id uuid) returns public.trainings
language plpgsql security definer set search_path = '' as $$
declare
  training public.trainings;
begin
  select * into training from public.trainings where id = training_id for update;
  if not found then
    perform private.refuse('İlan bulunamadı.');
  elsif training.status = 'cancelled' then
    perform private.refuse('Bu antrenman iptal edilmiş.');
  elsif training.starts_at <= now() then
    perform private.refuse('Bu antrenman başladı.');
  end if;
  return training;
end $$;

create function public.join_training(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  training public.trainings := private.coming_training(p_id);
  points integer := (select profiles.points from public.profiles where id = me);
begin
  if training.owner_id = me then
    perform private.refuse('Bu antrenmanı sen açtın.');
  elsif private.blocked_between(training.owner_id, me) then
    perform private.refuse('Bu antrenmana katılamazsın.');
  elsif points < training.min_points then
    perform private.refuse(format('Bu antrenman %s puan ve üstü için.', training.min_points));
  elsif points > training.max_points then
    perform private.refuse(format('Bu antrenman en fazla %s puan için.', training.max_points));
  end if;
  if exists (select from public.training_joins where training_id = p_id and user_id = me) then
    return; -- the first tap has done it
  end if;
  if private.lacks_coach(training) then
    perform private.refuse('Bu ilan artık yayında değil.');
  elsif training.capacity <= (select count(*) from public.training_joins where training_id = p_id) then
    perform private.refuse('Kontenjan dolu');
  elsif private.note_deed(me, 'training', p_id::text) > 10 then
    perform private.refuse('Bir günde en fazla 10 antrenmana katılabilirsin. Yarın yeniden deneyebilirsin.');
  end if;
  insert into public.training_joins (training_id, user_id) values (p_id, me);
  perform private.notify(training.owner_id, 'training',
    jsonb_build_object('id', p_id, 'title', private.training_title(training), 'at', now()));
end $$;
grant execute on function public.join_training to authenticated;

create function public.leave_training(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  training public.trainings := private.coming_training(p_id);
begin
  delete from public.training_joins where training_id = p_id and user_id = me;
  if found then
    perform private.notify(training.owner_id, 'training.left',
      jsonb_build_object('id', p_id, 'title', private.training_title(training), 'at', now()));
  end if;
end $$;
grant execute on function public.leave_training to authenticated;

create function private.end_training(training public.trainings) returns void
language plpgsql set search_path = '' as $$
begin
  update public.trainings set status = 'cancelled' where id = training.id;
  perform private.notify(user_id, 'training.cancelled',
    jsonb_build_object('id', training.id, 'title', private.training_title(training)), actor => training.owner_id)
  from public.training_joins where training_id = training.id;
end $$;

create function public.cancel_training(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  training public.trainings := private.coming_training(p_id);
begin
  if training.owner_id <> me then
    perform private.refuse('Bu antrenmanı sadece açan kişi iptal edebilir.');
  end if;
  perform private.end_training(training);
end $$;
grant execute on function public.cancel_training to authenticated;

/* A block ends what the two had ahead of them. */
create function private.part_blocked_partners() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  delete from public.training_joins using public.trainings training
  where training.id = training_id and starts_at > now()
    and (owner_id, user_id) in ((new.blocker_id, new.blocked_id), (new.blocked_id, new.blocker_id));
  return null;
end $$;
create trigger part_blocked_partners after insert on public.blocks
  for each row execute function private.part_blocked_partners();

/* Ends a member's trainings ahead that begin before a moment, and gives up their places in those of others. */
create function private.leave_trainings(member uuid, until timestamptz) returns void
language sql set search_path = '' as $$
  select private.end_training(training) from public.trainings training
  where owner_id = member and status = 'open' and starts_at > now() and starts_at < until;
  with given_up as (
    delete from public.training_joins using public.trainings training
    where training.id = training_id and user_id = member and starts_at > now() and starts_at < until returning training
  )
  select private.notify((training).owner_id, 'training.left',
    jsonb_build_object('id', (training).id, 'title', private.training_title(training), 'at', now()), actor => member)
  from given_up where (training).status = 'open';
$$;

/* Nobody waits at the court for a member who is suspended or gone. */
create function private.leave_trainings_when_away() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.leave_trainings(old.id, case tg_op when 'DELETE' then 'infinity' else new.banned_until end);
  return old;
end $$;
create trigger leave_trainings after update of banned_until on public.profiles
  for each row when (new.banned_until is distinct from old.banned_until) execute function private.leave_trainings_when_away();
create trigger leave_trainings_with_account before delete on public.profiles
  for each row execute function private.leave_trainings_when_away();
