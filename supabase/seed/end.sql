-- The sample data is complete: from here on every new row gets an id that nobody can guess.

do $$
declare
  place record;
begin
  for place in
    select attrelid::regclass as named, attname from pg_attrdef join pg_attribute on attrelid = adrelid and attnum = adnum
    where pg_get_expr(adbin, adrelid) = 'sample.id()'
  loop
    execute format('alter table %s alter %I set default gen_random_uuid()', place.named, place.attname);
  end loop;
end $$;
drop schema sample cascade;
