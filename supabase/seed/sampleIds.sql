-- While the sample data is written, new rows get ids that are the same at every start, also where a procedure writes them: what is
-- drawn or counted by id comes out the same each time. ordinaryIds.sql ends it.

create sequence private.sample_ids;
create function private.sample_id() returns uuid language sql security definer set search_path = '' as $$
  select overlay(overlay(md5(nextval('private.sample_ids')::text) placing '4' from 13) placing '8' from 17)::uuid
$$;
grant execute on function private.sample_id to authenticated; -- for what the sample members do themselves

do $$
declare
  place record;
begin
  for place in
    select attrelid::regclass as named, attname from pg_attrdef join pg_attribute on attrelid = adrelid and attnum = adnum
    join pg_class on pg_class.oid = adrelid and relnamespace in ('public'::regnamespace, 'private'::regnamespace)
    where pg_get_expr(adbin, adrelid) = 'gen_random_uuid()'
  loop
    execute format('alter table %s alter %I set default private.sample_id()', place.named, place.attname);
  end loop;
end $$;
