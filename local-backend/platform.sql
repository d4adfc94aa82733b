-- What a hosted project brings along before the first migration runs: roles, accounts, files, live feeds and the scheduler.
-- Written for a plain PostgreSQL server too, so every statement may run twice.

do $$
declare
  wanted text;
begin
  foreach wanted in array array['anon', 'authenticated', 'service_role', 'supabase_auth_admin', 'supabase_storage_admin'] loop
    if not exists (select from pg_roles where rolname = wanted) then
      execute format('create role %I nologin noinherit', wanted);
    end if;
  end loop;
end $$;
alter role service_role bypassrls;

-- A hosted project hands every new table and function to its members; the schema has to take that back itself.
grant usage on schema public to anon, authenticated, service_role;
alter default privileges in schema public grant all on tables to anon, authenticated, service_role;
alter default privileges in schema public grant all on sequences to anon, authenticated, service_role;
alter default privileges in schema public grant all on functions to anon, authenticated, service_role;

create schema if not exists extensions;
grant usage on schema extensions to anon, authenticated, service_role;

-- Accounts
create schema if not exists auth;
grant usage on schema auth to anon, authenticated, service_role, supabase_auth_admin;

create table if not exists auth.users (
  instance_id uuid,
  id uuid primary key default gen_random_uuid(),
  aud text default 'authenticated',
  role text default 'authenticated',
  email text unique,
  encrypted_password text,
  email_confirmed_at timestamptz,
  invited_at timestamptz,
  confirmation_token text default '',
  confirmation_sent_at timestamptz,
  recovery_token text default '',
  recovery_sent_at timestamptz,
  email_change text default '',
  email_change_token_new text default '',
  last_sign_in_at timestamptz,
  raw_app_meta_data jsonb default '{"provider": "email", "providers": ["email"]}',
  raw_user_meta_data jsonb default '{}',
  created_at timestamptz default now(),
  updated_at timestamptz default now()
);

create table if not exists auth.identities (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  provider text not null default 'email',
  provider_id text not null,
  identity_data jsonb not null default '{}',
  last_sign_in_at timestamptz,
  created_at timestamptz default now(),
  updated_at timestamptz default now(),
  unique (provider, provider_id)
);
create index if not exists identities_user_id_idx on auth.identities (user_id);

create index if not exists users_confirmation_token_idx on auth.users (confirmation_token) where confirmation_token <> '';
create index if not exists users_recovery_token_idx on auth.users (recovery_token) where recovery_token <> '';

create table if not exists auth.sessions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  created_at timestamptz default now(),
  updated_at timestamptz default now()
);
create index if not exists sessions_user_id_idx on auth.sessions (user_id);

-- Only hashes of tokens are kept, here and in auth.users.
create table if not exists auth.refresh_tokens (
  token text primary key,
  session_id uuid not null references auth.sessions on delete cascade,
  user_id uuid not null references auth.users on delete cascade,
  parent text,
  revoked boolean not null default false,
  created_at timestamptz default now(),
  updated_at timestamptz default now()
);
create index if not exists refresh_tokens_session_id_idx on auth.refresh_tokens (session_id);
create index if not exists refresh_tokens_user_id_idx on auth.refresh_tokens (user_id);

-- The accounts service writes as this role, so a sign-up trigger that lacks its owner's rights fails here as it would there.
grant all on all tables in schema auth to supabase_auth_admin;
grant all on all tables in schema auth to service_role;

create or replace function auth.jwt() returns jsonb language sql stable as $$
  select coalesce(nullif(current_setting('request.jwt.claims', true), ''), '{}')::jsonb
$$;
create or replace function auth.uid() returns uuid language sql stable as $$
  select nullif(auth.jwt() ->> 'sub', '')::uuid
$$;
create or replace function auth.role() returns text language sql stable as $$
  select auth.jwt() ->> 'role'
$$;

-- Files
create schema if not exists storage;
grant usage on schema storage to anon, authenticated, service_role, supabase_storage_admin;

create table if not exists storage.buckets (
  id text primary key,
  name text not null unique,
  public boolean not null default false,
  file_size_limit bigint,
  allowed_mime_types text[],
  created_at timestamptz default now(),
  updated_at timestamptz default now()
);

create table if not exists storage.objects (
  id uuid primary key default gen_random_uuid(),
  bucket_id text references storage.buckets,
  name text collate "C" not null,
  version text,
  owner uuid,
  owner_id text,
  metadata jsonb,
  created_at timestamptz default now(),
  updated_at timestamptz default now(),
  last_accessed_at timestamptz default now(),
  unique (bucket_id, name)
);
alter table storage.buckets enable row level security;
alter table storage.objects enable row level security;
grant select on storage.buckets to anon, authenticated;
grant select, insert, update, delete on storage.objects to anon, authenticated;
grant all on storage.buckets, storage.objects to service_role, supabase_storage_admin;

create or replace function storage.foldername(name text) returns text[] language sql immutable as $$
  select (string_to_array(name, '/'))[1 : array_length(string_to_array(name, '/'), 1) - 1]
$$;
create or replace function storage.filename(name text) returns text language sql immutable as $$
  select (string_to_array(name, '/'))[array_length(string_to_array(name, '/'), 1)]
$$;

-- Live feeds: a table is heard once a migration adds it to this publication
do $$
begin
  if not exists (select from pg_publication where pubname = 'supabase_realtime') then
    create publication supabase_realtime;
  end if;
end $$;

create schema if not exists realtime;

create unlogged table if not exists realtime.changes (
  id bigint generated always as identity primary key,
  transaction xid8 not null default pg_current_xact_id(),
  made_at timestamptz not null default clock_timestamp(),
  schema_name text not null,
  table_name text not null,
  type text not null,
  record json, -- not jsonb, which refuses some texts that a json column takes
  old_record json
);
create index if not exists changes_transaction_idx on realtime.changes (transaction);

create or replace function realtime.note_change() returns trigger
language plpgsql security definer set search_path = '' set timezone = 'UTC' as $$
begin
  insert into realtime.changes (schema_name, table_name, type, record, old_record)
  values (tg_table_schema, tg_table_name, tg_op, to_json(new), to_json(old));
  return null;
end $$;

/* Gives every table of the publication the trigger that notes its changes, and takes it from those that left. */
create or replace function realtime.watch_published_tables() returns void
language plpgsql security definer set search_path = '' as $$
declare
  found record;
begin
  for found in
    select coalesce(published.relid, watched.relid)::regclass as name, published.relid is not null as wanted
    from (select relid from pg_get_publication_tables('supabase_realtime')) published
    full join (select tgrelid as relid from pg_trigger where tgname = 'note_change_for_live_feeds') watched using (relid)
    where published.relid is null or watched.relid is null
  loop
    if found.wanted then
      execute format('create trigger note_change_for_live_feeds after insert or update or delete on %s
        for each row execute function realtime.note_change()', found.name);
    else
      execute format('drop trigger note_change_for_live_feeds on %s', found.name);
    end if;
  end loop;
end $$;
select realtime.watch_published_tables();

create or replace function realtime.publication_changed() returns event_trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform realtime.watch_published_tables();
end $$;
drop event trigger if exists watch_published_tables;
create event trigger watch_published_tables on ddl_command_end when tag in ('ALTER PUBLICATION')
  execute function realtime.publication_changed();

/* What the feeds need to know of a table: its columns, which of them make its key, and which roles may read them. */
create or replace view realtime.tables as
select
  n.nspname::text as schema_name,
  c.relname::text as table_name,
  c.relrowsecurity as guarded,
  c.relreplident = 'f' as tells_old_rows,
  exists (select from pg_trigger where tgrelid = c.oid and tgname = 'note_change_for_live_feeds') as published,
  (
    select json_agg(json_build_object(
      'name', a.attname,
      'type', t.typname,
      'key', exists (select from pg_index i where i.indrelid = c.oid and i.indisprimary and a.attnum = any (i.indkey)),
      'readers', array(
        select role from unnest(array['anon', 'authenticated', 'service_role']) role
        where has_column_privilege(role, c.oid, a.attnum, 'select')
      )
    ) order by a.attnum)
    from pg_attribute a join pg_type t on t.oid = a.atttypid
    where a.attrelid = c.oid and a.attnum > 0 and not a.attisdropped
  ) as columns
from pg_class c join pg_namespace n on n.oid = c.relnamespace;

/* Which of these members, each a role and the claims of a token, may read the row with this key now. */
create or replace function realtime.readers(schema_name text, table_name text, key jsonb, members jsonb) returns boolean[]
language plpgsql as $$
declare
  condition constant text := (select string_agg(format('%I = %L', name, value), ' and ') from jsonb_each_text(key) part (name, value));
  member jsonb;
  answer boolean;
  answers boolean[] := '{}';
begin
  -- Prepared, the question is planned once for all members and not once for each
  if exists (select from pg_prepared_statements where name = 'live_feed_reader') then
    deallocate live_feed_reader;
  end if;
  execute format('prepare live_feed_reader as select exists (select from %I.%I where %s)', schema_name, table_name, condition);
  for member in select * from jsonb_array_elements(members) loop
    begin
      perform set_config('role', member ->> 'role', true), set_config('request.jwt.claims', member ->> 'claims', true);
      execute 'execute live_feed_reader' into answer;
    exception when others then
      answer := false; -- a row rule that fails for one member must not silence the others
    end;
    answers := answers || answer;
  end loop;
  perform set_config('role', 'none', true);
  return answers;
end $$;

-- Private channels. The row rules of this table say who hears and who sends what in the channel "realtime.topic()". It stays empty.
create table if not exists realtime.messages (
  id bigint generated always as identity primary key,
  topic text not null,
  extension text not null
);
alter table realtime.messages enable row level security;
grant usage on schema realtime to anon, authenticated, service_role;
grant select, insert on realtime.messages to anon, authenticated, service_role;

create or replace function realtime.topic() returns text
language sql stable as $$
  select nullif(current_setting('realtime.topic', true), '');
$$;

/* What a member, a role and the claims of a token, may do in a private channel. */
create or replace function realtime.rights(channel text, member jsonb, out may_hear boolean, out may_send boolean)
language plpgsql as $$
declare
  message bigint;
begin
  perform set_config('realtime.topic', channel, true);
  insert into realtime.messages (topic, extension) values (channel, 'broadcast') returning id into message;
  perform set_config('role', member ->> 'role', true), set_config('request.jwt.claims', member ->> 'claims', true);
  may_hear := exists (select from realtime.messages where id = message);
  begin
    insert into realtime.messages (topic, extension) values (channel, 'broadcast');
    may_send := true;
  exception when insufficient_privilege then
    may_send := false;
  end;
  perform set_config('role', 'none', true);
  delete from realtime.messages;
end $$;
revoke execute on function realtime.rights from public;

-- The scheduler
create schema if not exists cron;

create table if not exists cron.job (
  jobid bigint generated always as identity primary key,
  jobname text unique,
  schedule text not null,
  command text not null,
  active boolean not null default true
);

create or replace function cron.schedule(job_name text, schedule text, command text) returns bigint language sql as $$
  insert into cron.job (jobname, schedule, command) values ($1, $2, $3)
  on conflict (jobname) do update set schedule = excluded.schedule, command = excluded.command
  returning jobid
$$;
create or replace function cron.unschedule(job_name text) returns boolean language sql as $$
  with gone as (delete from cron.job where jobname = $1 returning 1) select exists (select from gone)
$$;

-- The feeds read a change within moments of its commit
select cron.schedule('forget changes that live feeds have told', '* * * * *',
  $$delete from realtime.changes where made_at < now() - interval '5 minutes'$$);
