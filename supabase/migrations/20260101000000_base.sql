-- The ground rules of the schema. Everything is closed until a migration opens it: a table or function without
-- a grant of its own reaches nobody.

alter default privileges in schema public revoke all on tables from anon, authenticated;
alter default privileges in schema public revoke all on sequences from anon, authenticated;
alter default privileges in schema public revoke all on functions from anon, authenticated;
alter default privileges revoke execute on functions from public;

-- Helpers and records that no interface shows. Members may call a helper here only where a row rule needs it.
create schema if not exists private;
grant usage on schema private to anon, authenticated, service_role;

-- The order in which members expect names: C, Ç, D; I before İ. The same locale turns "ilan" into "İLAN".
create collation if not exists private.turkish (provider = icu, locale = 'tr-TR');

-- Operators: exactly the members listed here
create table public.app_admins (
  user_id uuid primary key
);
alter table public.app_admins enable row level security;

create function private.is_operator() returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.app_admins where user_id = (select auth.uid()));
$$;
grant execute on function private.is_operator to authenticated;

grant select on public.app_admins to authenticated;
create policy "operators see the operators" on public.app_admins for select to authenticated
  using ((select private.is_operator()));

/* A refusal that the member reads as it stands. */
create function private.refuse(sentence text) returns void
language plpgsql set search_path = '' as $$
begin
  raise exception using message = sentence;
end $$;

/* For check constraints: `check (private.must(age >= 13, 'En az 13 yaşında olmalısın.'))` refuses in words that a member
   understands, whichever way the value came. As in every check, a null passes. */
create function private.must(holds boolean, sentence text) returns boolean
language plpgsql immutable set search_path = '' as $$
begin
  if not holds then
    perform private.refuse(sentence);
  end if;
  return true;
end $$;
grant execute on function private.must, private.refuse to authenticated, service_role;
