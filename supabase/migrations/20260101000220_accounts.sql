-- Accounts: the names that newcomers can have, guessed passwords, leaving for good, and members' files.

/* Visitors ask this while they sign up. */
create function public.username_available(p_username text) returns boolean
language sql stable security definer set search_path = '' as $$
  select private.line_problem(p_username, true) is null
    and not exists (select from public.profiles where username = lower(trim(p_username)));
$$;

/* Why a newcomer can't have this name, in a sentence; null when they can. */
create function public.name_problem(p_name text) returns text
language sql immutable security definer set search_path = '' as $$
  select private.line_problem(private.one_line(left(p_name, 80)), true);
$$;
grant execute on function public.username_available, public.name_problem to anon, authenticated;

-- Who guesses passwords
create table private.wrong_passwords (
  member_id uuid primary key references public.profiles on delete cascade,
  tried_at timestamptz[] not null -- the newest 21, the last one first
);

/* Once the platform's settings say so, it asks this after each password that it has compared. A right one is written here too, though it
   adds no moment: so it waits for the guesses that came in the same instant, and counts after them. And it clears nothing, since whoever
   guesses would have new tries each time the member signs in. */
create function private.limit_guesses(event jsonb) returns jsonb
language sql security definer set search_path = '' as $$
  insert into private.wrong_passwords as known (member_id, tried_at)
  values ((event ->> 'user_id')::uuid, case when (event -> 'valid')::boolean then '{}' else array[now()] end)
  on conflict (member_id) do update set tried_at = (excluded.tried_at || known.tried_at)[:21]
  returning case when tried_at[21] > now() - interval '15 minutes'
    then '{"decision": "reject", "message": "Too many wrong passwords", "should_logout_user": false}'::jsonb
    else '{"decision": "continue"}' end;
$$;
grant usage on schema private to supabase_auth_admin;
grant execute on function private.limit_guesses to supabase_auth_admin;

/* The profile goes with the account, and everything of the member's with the profile. A suspension is not escaped this way. */
create function public.delete_my_account() returns void
language plpgsql security definer set search_path = '' as $$
begin
  if not exists (select from public.profiles where id = private.caller()) then
    return; -- it is gone, but the answer got lost
  end if;
  perform private.refuse_outsiders(); -- who may not leave holds nobody up
  perform private.act_alone();
  delete from auth.users where id = private.active_caller();
end $$;
grant execute on function public.delete_my_account to authenticated;

-- Whoever signs up again with the same address goes on with the same limits and warnings: they are kept under a hash of it, each as
-- long as it lasts. The hash has a key, which is made here and read by the schema alone.
create table private.address_key (
  key bytea not null default uuid_send(gen_random_uuid()) || uuid_send(gen_random_uuid())
);
insert into private.address_key default values;

create function private.address_hash(address text) returns bytea
language sql stable set search_path = '' as $$
  select sha256(key || sha256(key || convert_to(lower(address), 'UTF8'))) from private.address_key;
$$;

-- A mistyped address holds its username, and the profile is one that nobody can be. Both are free again after two days.
select cron.schedule('forget-unconfirmed', '40 * * * *', $$
  select private.act_alone();
  delete from auth.users
  where email_confirmed_at is null and last_sign_in_at is null and created_at < now() - interval '2 days'
$$);

-- Files: everyone sees the pictures through their public addresses; members keep those in the folder named by their id.

create policy "own pictures" on storage.objects for select to authenticated
  using (bucket_id in ('avatars', 'posts') and (storage.foldername(name))[1] = (select auth.uid())::text);
create policy "add own pictures" on storage.objects for insert to authenticated
  with check (bucket_id in ('avatars', 'posts') and (storage.foldername(name))[1] = (select auth.uid())::text
    and not (select private.is_suspended())
    -- the token of a deleted account lives on for an hour
    and exists (select from public.profiles where id = (select auth.uid())));
create policy "replace own photo" on storage.objects for update to authenticated
  using (bucket_id = 'avatars' and (storage.foldername(name))[1] = (select auth.uid())::text
    and not (select private.is_suspended()));
create policy "remove own pictures" on storage.objects for delete to authenticated
  using (bucket_id in ('avatars', 'posts') and (storage.foldername(name))[1] = (select auth.uid())::text
    and not (select private.is_suspended()));
