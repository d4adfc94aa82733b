-- The ground rules of the schema. Everything is closed until a migration opens it: a table or function without
-- a grant of its own reaches nobody.

alter default privileges in schema public revoke all on tables from anon, authenticated;
alter default privileges in schema public revoke all on sequences from anon, authenticated;
alter default privileges in schema public revoke all on functions from anon, authenticated;
alter default privileges revoke execute on functions from public;

-- Helpers and records that no interface shows. Members may call a helper here only where a row rule needs it.
create schema if not exists private;
grant usage on schema private to anon, authenticated, service_role;

-- The scheduler. A hosted project brings it as an extension, the local backend as tables of its own.
do $$ begin
  if to_regnamespace('cron') is null then
    create extension pg_cron;
  end if;
  if to_regclass('cron.job_run_details') is not null then -- the extension's log of every run, which it never clears
    perform cron.schedule('forget old runs', '30 1 * * *',
      $job$delete from cron.job_run_details where end_time < now() - interval '7 days'$job$);
  end if;
end $$;

-- The order in which members expect names: C, Ç, D; I before İ. The same locale turns "ilan" into "İLAN".
create collation if not exists private.turkish (provider = icu, locale = 'tr-TR');

-- Operators: exactly the members listed here, while they are not suspended
create table public.app_admins (
  user_id uuid primary key
);
alter table public.app_admins enable row level security;

create function private.is_operator() returns boolean
language plpgsql stable security definer set search_path = '' as $$
begin
  return exists (select from public.app_admins where user_id = auth.uid()) and not private.is_suspended();
end $$;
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

/* Row rules judge an insert last. A trigger that looks at other members' rows before that would answer whoever writes in another's
   name: who blocked whom, who is whose friend. So tables with such a trigger have this one too, whose name comes first:
   `create trigger act_in_own_name before insert on public.x for each row
   when (current_user = 'authenticated' and new.author_id is distinct from auth.uid()) execute function private.refuse_other_name()`. */
create function private.refuse_other_name() returns trigger
language plpgsql set search_path = '' as $$
begin
  raise insufficient_privilege using message = format('new row violates row-level security policy for table "%s"', tg_table_name);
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
