-- What the files after this one share. It stands in a schema of its own, which end.sql takes away.

create schema sample;
grant usage on schema sample to authenticated; -- for what the sample members do themselves

create function sample.member(number integer) returns uuid language sql as $$
  select ('10000000-0000-4000-8000-' || lpad(number::text, 12, '0'))::uuid
$$;

/* An hour of the day in Türkiye, some days from today */
create function sample.on_day(days integer, hour integer) returns timestamptz language sql as $$
  select (date_trunc('day', now() at time zone 'Europe/Istanbul') + make_interval(days => days, hours => hour))
    at time zone 'Europe/Istanbul'
$$;

/* The backend says where it serves pictures from. */
create function sample.picture(name text, bucket text default 'posts') returns text language sql as $$
  select coalesce(nullif(current_setting('pelto.address', true), ''), 'https://localhost:8443')
    || '/storage/v1/object/public/' || bucket || '/' || name || '.jpg'
$$;

/* What a member does in the app, with a member's rights */
create function sample.act(number integer, statement text, variadic ids uuid[] default '{}') returns void language plpgsql as $$
begin
  perform set_config('request.jwt.claims', json_build_object('sub', sample.member(number))::text, true);
  perform set_config('role', 'authenticated', true);
  execute statement using ids[1], ids[2], ids[3], ids[4];
  perform set_config('role', 'none', true);
  perform set_config('request.jwt.claims', '', true);
end $$;

-- New rows get ids that are the same at every start, also where a procedure writes them: what is drawn or counted by id comes out the
-- same each time.

create sequence sample.ids;
create function sample.id() returns uuid language sql security definer set search_path = '' as $$
  select overlay(overlay(md5(nextval('sample.ids')::text) placing '4' from 13) placing '8' from 17)::uuid
$$;
grant execute on function sample.id to authenticated;

do $$
declare
  place record;
begin
  for place in
    select attrelid::regclass as named, attname from pg_attrdef join pg_attribute on attrelid = adrelid and attnum = adnum
    join pg_class on pg_class.oid = adrelid and relnamespace in ('public'::regnamespace, 'private'::regnamespace)
    where pg_get_expr(adbin, adrelid) = 'gen_random_uuid()'
  loop
    execute format('alter table %s alter %I set default sample.id()', place.named, place.attname);
  end loop;
end $$;
