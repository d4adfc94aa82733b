-- Members: one row each, made at sign-up, readable by every signed-in member, so nothing private stands in it.

create table public.profiles (
  id uuid primary key references auth.users on delete cascade,
  username text unique check (private.must(username ~ '^[a-z0-9._]{3,24}$',
    'Kullanıcı adı: 3-24 karakter; küçük harf, rakam, nokta ve alt çizgi.')),
  full_name text check (private.must(char_length(full_name) <= 80, 'Adın en fazla 80 karakter olabilir.')),
  age integer check (private.must(age between 1 and 120, 'Yaşın 1 ile 120 arasında olmalı.')),
  birth_year integer,
  gender text check (private.must(gender in ('K', 'E'), 'Cinsiyet için Kadın veya Erkek seç.')),
  city text check (private.must(char_length(city) <= 60, 'Şehrini listeden seç.')),
  district text check (private.must(char_length(district) <= 60, 'Semtini listeden seç.')),
  avatar_url text check (private.must(char_length(avatar_url) <= 500, 'Fotoğrafın adresi çok uzun.')),
  whatsapp text check (private.must(whatsapp ~ '^[0-9]{10,15}$', 'WhatsApp numaran 10-15 rakamdan oluşmalı.')),
  instagram text check (private.must(instagram ~ '^[A-Za-z0-9._]{1,30}$',
    'Instagram adın en fazla 30 harf, rakam, nokta ve alt çizgiden oluşabilir.')),
  level text check (private.must(level in ('baslangic', 'orta', 'ileri', 'turnuva'), 'Seviyeni listeden seç.')),
  play_format text check (private.must(play_format in ('tekler', 'ciftler', 'ikisi'), 'Oyun tarzını listeden seç.')),
  play_times text[] not null default '{}' check (private.must(
    play_times <@ array['hafta_ici_sabah', 'hafta_ici_aksam', 'hafta_sonu'] and cardinality(play_times) <= 3,
    'Oyun saatlerini listeden seç.')),
  dm_policy text not null default 'everyone' check (private.must(
    dm_policy in ('everyone', 'following', 'friends', 'nobody'), 'Kimlerin mesaj atabileceğini listeden seç.')),
  push_muted text[] not null default '{}' check (private.must(
    octet_length(push_muted::text) <= 4000, 'Bildirim türlerini listeden seç.')),
  weekly_digest boolean not null default true,
  -- from here on the schema alone writes
  points integer not null default 1000 check (points >= 0),
  wins integer not null default 0 check (wins >= 0),
  rated_matches integer not null default 0,
  level_test_at timestamptz,
  is_coach boolean not null default false,
  banned_until timestamptz, -- 'infinity' does not reach the app as a date: an indefinite suspension ends in 2999
  created_at timestamptz not null default now(), -- 'infinity' until the address is confirmed
  joined boolean not null generated always as (isfinite(created_at)) stored -- nobody else sees a member before
);
create index profiles_ranking_idx on public.profiles (points desc, created_at);
create index profiles_created_at_idx on public.profiles (created_at desc);
create index profiles_region_idx on public.profiles (city, district, points desc);
create trigger tidy_names before insert or update of full_name, username on public.profiles
  for each row execute function private.tidy('name', 'full_name', 'username');

alter table public.app_admins add foreign key (user_id) references public.profiles on delete cascade;

alter table public.profiles enable row level security;
grant select, update on public.profiles to authenticated;
create policy "members see each other" on public.profiles for select to authenticated
  using (joined or id = (select auth.uid()));
create policy "members change themselves" on public.profiles for update to authenticated
  using (id = (select auth.uid())) with check (id = (select auth.uid()));

/* Sign-up writes the account; the profile follows from what the newcomer typed. A refusal here stops the sign-up, and the
   app then says that the username is taken: nothing may fail here that the app itself lets through. */
create function private.create_profile() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  typed jsonb := coalesce(new.raw_user_meta_data, '{}');
begin
  if (typed ->> 'age')::numeric < 13 then
    perform private.refuse('PELTO’yu kullanmak için en az 13 yaşında olmalısın.');
  end if;
  insert into public.profiles (id, username, full_name, age, gender, city, district, level, play_format, play_times, created_at)
  values (
    new.id,
    nullif(lower(trim(typed ->> 'username')), ''),
    trim(typed ->> 'full_name'),
    (typed ->> 'age')::integer,
    typed ->> 'gender',
    case when private.is_offered(typed ->> 'city', typed ->> 'district') then typed ->> 'city' end,
    case when private.is_offered(typed ->> 'city', typed ->> 'district') then typed ->> 'district' end,
    typed ->> 'level',
    typed ->> 'play_format',
    case when jsonb_typeof(typed -> 'play_times') = 'array'
      then array(select jsonb_array_elements_text(typed -> 'play_times')) end,
    case when new.email_confirmed_at is null then 'infinity' else now() end
  );
  return new;
end $$;
create trigger create_profile after insert on auth.users for each row execute function private.create_profile();

create function private.join_when_confirmed() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.profiles set created_at = now() where id = new.id;
  return null;
end $$;
create trigger join_when_confirmed after update on auth.users
  for each row when (old.email_confirmed_at is null and new.email_confirmed_at is not null) execute function private.join_when_confirmed();

/* A member's own update keeps what only the schema may write, whatever was sent. Procedures run with their owner's rights and pass. */
create function private.keep_backend_columns() returns trigger
language plpgsql set search_path = '' as $$
begin
  if current_user in ('authenticated', 'anon') then
    new.id := old.id;
    new.points := old.points;
    new.wins := old.wins;
    new.rated_matches := old.rated_matches;
    new.level_test_at := old.level_test_at;
    new.is_coach := old.is_coach;
    new.banned_until := old.banned_until;
    new.created_at := old.created_at;
    new.birth_year := old.birth_year;
  end if;
  return new;
end $$;
create trigger keep_backend_columns before update on public.profiles for each row execute function private.keep_backend_columns();

/* What follows from other columns, and what an empty answer means. Runs after keep_backend_columns: triggers fire in the
   order of their names. */
create function private.settle_profile() returns trigger
language plpgsql set search_path = '' as $$
begin
  if tg_op = 'INSERT' or new.age is distinct from old.age then
    new.birth_year := extract(year from now() at time zone 'Europe/Istanbul') - new.age;
  end if;
  new.play_times := coalesce(new.play_times, '{}');
  new.dm_policy := coalesce(new.dm_policy, 'everyone');
  new.push_muted := coalesce(new.push_muted, '{}');
  new.weekly_digest := coalesce(new.weekly_digest, true);
  return new;
end $$;
create trigger settle_profile before insert or update on public.profiles for each row execute function private.settle_profile();

/* Members get older with the year in Türkiye. */
create function private.grow_older() returns void
language plpgsql set search_path = '' as $$
declare
  this_year constant integer := extract(year from now() at time zone 'Europe/Istanbul');
begin
  perform private.act_with_others();
  perform from public.profiles where age < least(this_year - birth_year, 120) order by id for no key update;
  update public.profiles set age = least(this_year - birth_year, 120) where age < least(this_year - birth_year, 120);
end $$;
select cron.schedule('grow-older', '0 21 * * *', 'select private.grow_older()'); -- midnight in Türkiye

/* A text in small letters that every keyboard has: "sule" finds "Şule", and i, ı, I and İ are one letter. */
create function private.plain_letters(typed text) returns text
language sql immutable parallel safe set search_path = '' as $$
  select lower(translate(typed, 'İIıĞğÜüŞşÖöÇçÂâÎîÛû', 'iiigguussooccaaiiuu'));
$$;

/* The members whose name or username holds the text, behind an "@" the username alone: the best eight of them. */
create function public.search_members(p_text text, p_without uuid[] default '{}')
returns table (id uuid, full_name text, username text, points integer, wins integer, city text, district text, avatar_url text)
language sql stable set search_path = '' as $$
  select member.id, full_name, username, points, wins, city, district, avatar_url
  from public.profiles member, private.plain_letters(ltrim(trim(p_text), '@')) sought
  where sought <> '' and member.id <> all (p_without)
    and (strpos(username, sought) > 0 or p_text not like '@%' and strpos(private.plain_letters(full_name), sought) > 0)
  order by points desc, created_at
  limit 8;
$$;
revoke execute on function public.search_members from public, anon;
grant execute on function public.search_members, private.plain_letters to authenticated;

-- Who calls

/* The signed-in member behind this call. Procedures that only read start with it. */
create function private.caller() returns uuid
language plpgsql stable set search_path = '' as $$
begin
  if auth.uid() is null then
    raise exception 'Giriş yapmalısın.';
  end if;
  return auth.uid();
end $$;
grant execute on function private.caller to authenticated;

create function private.is_suspended() returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.profiles where id = (select auth.uid()) and banned_until > now());
$$;
grant execute on function private.is_suspended to authenticated;

/* An account that is deleted takes rows along all over the schema, in no order that others could keep to. So it goes while nobody
   writes: whoever writes holds a lock together with all others who do, before any other lock, and act_alone waits for them. */
create function private.act_with_others() returns void
language sql set search_path = '' as $$
  select pg_advisory_xact_lock_shared(1);
$$;
grant execute on function private.act_with_others to authenticated;

/* While it waits nobody else can write, so it gives up after a moment. */
create function private.act_alone() returns void
language plpgsql set search_path = '' set lock_timeout = '2s' as $$
begin
  perform pg_advisory_xact_lock(1);
exception when lock_not_available then
  perform private.refuse('Şu an çok yoğunuz. Biraz sonra yeniden dene.');
end $$;

/* A bare auth.uid() would look through all members, since the row rule comes before it. */
create function private.refuse_outsiders() returns void
language plpgsql set search_path = '' as $$
begin
  if private.is_suspended() then
    raise exception 'Hesabın askıya alındı. Bu işlemi şu an yapamazsın.';
  elsif auth.uid() is not null and not exists (select from public.profiles where id = (select auth.uid())) then
    raise exception 'Bu hesap silindi.'; -- its token lives on for an hour
  end if;
end $$;

/* Volatile: it sees what became of the account while it waited for the lock. */
create function private.refuse_if_suspended() returns void
language plpgsql set search_path = '' as $$
begin
  perform private.act_with_others();
  perform private.refuse_outsiders();
end $$;
grant execute on function private.refuse_if_suspended, private.refuse_outsiders to authenticated;

/* The member behind this call, who must not be suspended. Procedures that write start with it. */
create function private.active_caller() returns uuid
language plpgsql stable set search_path = '' as $$
begin
  perform private.refuse_if_suspended();
  return private.caller();
end $$;

/* The operator behind this call, who must not be suspended. Procedures of the operators' console start with it. */
create function private.operator_caller() returns uuid
language plpgsql stable set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
begin
  if not private.is_operator() then
    raise exception 'Bu işlem sadece yöneticilere açık.';
  end if;
  return me;
end $$;

/* For every table that members write to directly: `create trigger refuse_suspended before insert or update or delete
   on public.x for each statement execute function private.refuse_suspended()`. */
create function private.refuse_suspended() returns trigger
language plpgsql set search_path = '' as $$
begin
  if current_user = 'authenticated' then -- procedures ask for themselves: one of them lifts suspensions
    perform private.refuse_if_suspended();
  end if;
  return null;
end $$;
create trigger offered_place before update of city, district on public.profiles
  for each row when (current_user = 'authenticated') execute function private.refuse_unknown_place();
create trigger refuse_suspended before update on public.profiles for each statement execute function private.refuse_suspended();

-- What members did in a day, and how much they heard of whom, apart from the rows that it left: whoever deletes those gets no deed back.
create table private.deeds (
  member_id uuid references public.profiles on delete cascade,
  kind text,
  thing text, -- what it was done to: the same thing counts once
  done_at timestamptz not null default now(),
  primary key (member_id, kind, thing)
);
select cron.schedule('forget old deeds', '50 1 * * *', $$delete from private.deeds where done_at < now() - interval '1 day'$$);

/* When this day began in Türkiye. What has a limit for a day is free again from midnight on, when no phone rings. */
create function private.today() returns timestamptz
language sql stable set search_path = '' as $$
  select date_trunc('day', now(), 'Europe/Istanbul');
$$;

/* Notes a deed and answers whether it is the first of its kind to this thing today. */
create function private.first_today(member uuid, deed text, done_to text) returns boolean
language plpgsql set search_path = '' as $$
begin
  insert into private.deeds (member_id, kind, thing) values (member, deed, done_to)
  on conflict (member_id, kind, thing) do update set done_at = now() where deeds.done_at < private.today();
  return found;
end $$;

/* Notes a deed and answers how many of its kind the member has done today, this one included. Two of one's own at once count one after
   the other, by a lock that no other member waits for. */
create function private.note_deed(member uuid, deed text, done_to text) returns integer
language plpgsql set search_path = '' as $$
begin
  if member = auth.uid() then
    perform pg_advisory_xact_lock(hashtextextended(member || deed, 0));
  end if;
  perform private.first_today(member, deed, done_to);
  return (select count(*) from private.deeds where member_id = member and kind = deed and done_at >= private.today());
end $$;

/* For tables whose newest rows others read, so that nobody fills them alone: `create trigger refuse_flood before insert on
   public.x for each row when (current_user = 'authenticated') execute function private.refuse_flood('50')`, with the number of
   rows that a member may add within a day. */
create function private.refuse_flood() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if auth.uid() is not null and private.note_deed(auth.uid(), tg_table_name, new.id::text) > tg_argv[0]::integer then
    perform private.refuse(format('Bunu bir günde en fazla %s kez yapabilirsin. Yarın yeniden deneyebilirsin.', tg_argv[0]));
  end if;
  return new;
end $$;
