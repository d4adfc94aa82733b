-- Coaches: members whom the operators approved, the lessons that they offer, and the applications to become one.

create index profiles_coaches_idx on public.profiles (id) where is_coach;

create table public.coach_listings (
  id uuid primary key default gen_random_uuid(),
  coach_id uuid not null constraint coach_listings_coach_id_fkey references public.profiles on delete cascade,
  title text not null check (private.must(char_length(title) between 3 and 60, 'İlan başlığını yaz (en az 3 harf).')),
  lesson_type text not null check (private.must(lesson_type in ('ozel', 'grup', 'cocuk', 'kondisyon'),
    'Ders türünü listeden seç.')),
  levels text[] not null default '{}' check (private.must(
    levels <@ array['baslangic', 'orta', 'ileri'] and cardinality(levels) <= 3, 'Seviyeyi listeden seç.')), -- none: for all
  city text not null check (private.must(char_length(city) between 1 and 60, 'Şehri yaz.')),
  district text not null default '' check (private.must(char_length(district) <= 60, 'Semt en fazla 60 karakter olabilir.')),
  venue text not null default '' check (private.must(char_length(venue) <= 120, 'Kort en fazla 120 karakter olabilir.')),
  price integer not null default 0 -- for one lesson; 0 is settled with the coach
    check (private.must(price between 0 and 100000, 'Ücret 0 ile 100.000 TL arasında olmalı.')),
  duration_min integer not null check (private.must(duration_min in (45, 60, 90, 120), 'Süreyi listeden seç.')),
  description text not null default ''
    check (private.must(char_length(description) <= 1000, 'Açıklama en fazla 1000 karakter olabilir.')),
  active boolean not null default true,
  created_at timestamptz not null default now()
);
create index coach_listings_newest_idx on public.coach_listings (created_at desc) where active;
create index coach_listings_coach_id_idx on public.coach_listings (coach_id);
create trigger tidy_lines before insert or update of title, venue, city, district on public.coach_listings
  for each row execute function private.tidy('line', 'title', 'venue', 'city', 'district');
create trigger tidy_texts before insert or update of description on public.coach_listings
  for each row execute function private.tidy('text', 'description');
alter table public.coach_listings enable row level security;
grant select on public.coach_listings to authenticated;
-- Who is no coach any more offers none; they are there again for who is one again.
create policy "members see what coaches offer" on public.coach_listings for select to authenticated
  using ((active or coach_id = (select auth.uid())) and exists (select from public.profiles where id = coach_id and is_coach)
    and coach_id <> all ((select private.hidden_members())::uuid[]));

create function public.save_coach_listing(p jsonb, p_id uuid default null) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  typed public.coach_listings;
begin
  if not (select is_coach from public.profiles where id = me for no key update) then -- one at a time: the limit below
    perform private.refuse('Ders ilanını sadece PELTO onaylı koçlar verebilir.');
  end if;
  typed := jsonb_populate_record(null::public.coach_listings, p - array['id', 'coach_id', 'active', 'created_at']);
  typed.title := coalesce(trim(typed.title), '');
  typed.city := coalesce(trim(typed.city), '');
  typed.district := coalesce(trim(typed.district), '');
  typed.venue := coalesce(trim(typed.venue), '');
  typed.description := coalesce(trim(typed.description), '');
  typed.levels := coalesce(typed.levels, '{}');
  typed.price := coalesce(typed.price, 0);
  typed.lesson_type := coalesce(typed.lesson_type, '');
  typed.duration_min := coalesce(typed.duration_min, 0);
  if p_id is not null then
    update public.coach_listings
    set (title, lesson_type, levels, city, district, venue, price, duration_min, description) =
      (typed.title, typed.lesson_type, typed.levels, typed.city, typed.district, typed.venue, typed.price,
        typed.duration_min, typed.description)
    where id = p_id and coach_id = me and active;
    if not found then
      perform private.refuse('İlan bulunamadı ya da kaldırıldı.');
    end if;
    return;
  end if;
  if 10 <= (select count(*) from public.coach_listings where coach_id = me and active) then
    perform private.refuse('Aynı anda en fazla 10 ders ilanın olabilir.');
  end if;
  insert into public.coach_listings
    (coach_id, title, lesson_type, levels, city, district, venue, price, duration_min, description)
  values (me, typed.title, typed.lesson_type, typed.levels, typed.city, typed.district, typed.venue, typed.price,
    typed.duration_min, typed.description);
end $$;
grant execute on function public.save_coach_listing to authenticated;

create function public.close_coach_listing(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  update public.coach_listings set active = false where id = p_id and coach_id = private.active_caller();
  if not found then
    perform private.refuse('İlan bulunamadı ya da kaldırıldı.');
  end if;
end $$;
grant execute on function public.close_coach_listing to authenticated;

-- Applications. The newest one of a member counts.

create table public.coach_applications (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null constraint coach_applications_user_id_fkey references public.profiles on delete cascade,
  city text not null check (private.must(char_length(city) between 1 and 60, 'Ders verdiğin şehri yaz.')),
  district text not null default '' check (private.must(char_length(district) <= 60, 'Semt en fazla 60 karakter olabilir.')),
  experience_years integer not null
    check (private.must(experience_years in (1, 3, 5, 10, 15), 'Deneyimini listeden seç.')),
  certificate text not null default ''
    check (private.must(char_length(certificate) <= 200, 'Belge en fazla 200 karakter olabilir.')),
  bio text not null check (private.must(char_length(bio) between 20 and 1000,
    'Kendini ve tenis geçmişini biraz anlat (en az 20 harf).')),
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected', 'withdrawn')),
  admin_note text check (private.must(char_length(admin_note) <= 1000, 'Not en fazla 1000 karakter olabilir.')),
  created_at timestamptz not null default now()
);
create index coach_applications_user_id_idx on public.coach_applications (user_id, created_at desc);
create index coach_applications_newest_idx on public.coach_applications (created_at desc);
create trigger tidy_texts before insert or update of bio on public.coach_applications
  for each row execute function private.tidy('text', 'bio');
alter table public.coach_applications enable row level security;
grant select on public.coach_applications to authenticated;
create policy "members see their applications, operators all" on public.coach_applications for select to authenticated
  using (user_id = (select auth.uid()) or (select private.is_operator()));

create function public.apply_coach(p jsonb) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  typed public.coach_applications;
begin
  if (select is_coach from public.profiles where id = me for no key update) then -- one application at a time
    perform private.refuse('Zaten PELTO onaylı koçsun.');
  elsif exists (select from public.coach_applications where user_id = me and status = 'pending') then
    perform private.refuse('Başvurun zaten inceleniyor.');
  elsif 5 <= (select count(*) from public.coach_applications where user_id = me and created_at > now() - interval '30 days') then
    perform private.refuse('Son 30 günde çok kez başvurdun. Daha sonra yeniden deneyebilirsin.');
  end if;
  typed := jsonb_populate_record(null::public.coach_applications, p);
  insert into public.coach_applications (user_id, city, district, experience_years, certificate, bio)
  values (me, coalesce(trim(typed.city), ''), coalesce(trim(typed.district), ''), coalesce(typed.experience_years, 0),
    coalesce(trim(typed.certificate), ''), coalesce(trim(typed.bio), ''));
  perform private.notify_operators('admin.coach', jsonb_build_object('text', trim(typed.city), 'at', now()));
end $$;
grant execute on function public.apply_coach to authenticated;

create function public.withdraw_coach_application(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  update public.coach_applications set status = 'withdrawn'
  where id = p_id and user_id = private.active_caller() and status = 'pending';
  if not found then
    perform private.refuse('Bu başvuruya zaten karar verilmiş.');
  end if;
end $$;
grant execute on function public.withdraw_coach_application to authenticated;

create function public.admin_decide_coach_application(p_id uuid, p_decision text, p_note text default '') returns void
language plpgsql security definer set search_path = '' as $$
declare
  applicant uuid;
  note constant text := coalesce(trim(p_note), '');
begin
  perform private.operator_caller();
  if (p_decision in ('approved', 'rejected')) is not true then
    perform private.refuse('Onayla ya da reddet.');
  end if;
  update public.coach_applications set status = p_decision, admin_note = note
  where id = p_id and status = 'pending' returning user_id into applicant;
  if not found then
    perform private.refuse('Bu başvuruya zaten karar verilmiş.');
  end if;
  if p_decision = 'approved' then
    update public.profiles set is_coach = true where id = applicant;
  end if;
  -- The member is notified of this message as of every answer.
  insert into public.support_chat (user_id, from_admin, body)
  values (applicant, true, concat_ws(' ', case p_decision
    when 'approved' then 'Koç başvurun onaylandı! Profilinde KOÇ rozeti görünüyor; Ders al bölümünden ders ilanı verebilirsin.'
    else 'Koç başvurun onaylanmadı. Bilgilerini güncelleyip yeniden başvurabilirsin.' end, nullif(note, '')));
end $$;
grant execute on function public.admin_decide_coach_application to authenticated;

create function public.admin_set_coach(p_user uuid, p_coach boolean) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  update public.profiles set is_coach = coalesce(p_coach, false) where id = p_user;
  if not found then
    perform private.refuse('Üye bulunamadı.');
  end if;
end $$;
grant execute on function public.admin_set_coach to authenticated;
