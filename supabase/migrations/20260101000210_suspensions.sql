-- Penalties and suspensions, and what else operators do about a member.

create table public.user_penalties (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.profiles on delete cascade,
  reason text not null check (private.must(char_length(reason) between 1 and 300, 'Ceza sebebi 1-300 karakter olmalı.')),
  created_at timestamptz not null default now()
);
create index user_penalties_user_id_idx on public.user_penalties (user_id, created_at desc);
alter table public.user_penalties enable row level security;
grant select on public.user_penalties to authenticated;
create policy "operators read penalties" on public.user_penalties for select to authenticated
  using ((select private.is_operator()));

-- Operators suspend, and so do warnings. Neither changes the other's suspension; the profile shows the one that lasts longer.
create table private.suspensions (
  member_id uuid references public.profiles on delete cascade,
  cause text check (cause in ('operators', 'warnings')),
  until timestamptz not null,
  reason text,
  primary key (member_id, cause)
);

/* Without a moment the suspension from this cause is over. */
create function private.set_suspension(member uuid, because text, new_until timestamptz, new_reason text default null) returns void
language sql set search_path = '' as $$
  select from public.profiles where id = member for no key update; -- one after the other
  delete from private.suspensions where member_id = member and cause = because;
  insert into private.suspensions select member, because, new_until, new_reason where new_until is not null;
  update public.profiles set banned_until = (select max(until) from private.suspensions where member_id = member) where id = member;
$$;

/* Read like a column of the profile, which all members see: this one answers the member and the operators alone. */
create function public.ban_reason(member public.profiles) returns text
language sql stable security definer set search_path = '' as $$
  select reason from private.suspensions
  where member_id = member.id and (member.id = auth.uid() or private.is_operator())
  order by until desc limit 1;
$$;
grant execute on function public.ban_reason to authenticated;

/* Suspends until a moment, for good when there is none. Also keeps operators from locking themselves out. */
create function private.suspend(member uuid, until timestamptz, reason text) returns void
language plpgsql set search_path = '' as $$
begin
  if member = auth.uid() then
    perform private.refuse('Kendi hesabını banlayamazsın.');
  elsif char_length(reason) > 300 then
    perform private.refuse('Ban sebebi en fazla 300 karakter olabilir.');
  elsif not exists (select from public.profiles where id = member) then
    perform private.refuse('Üye bulunamadı.');
  end if;
  perform private.set_suspension(member, 'operators', coalesce(until, '2999-01-01'), nullif(trim(reason), ''));
end $$;

create function public.admin_ban(p_user uuid, days integer default null, reason text default '') returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  if days not between 1 and 3650 then
    perform private.refuse('Ban süresi 1-3650 gün olmalı.');
  end if;
  perform private.suspend(p_user, now() + make_interval(days => days), reason);
end $$;
grant execute on function public.admin_ban to authenticated;

create function public.admin_unban(p_user uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform private.set_suspension(p_user, cause, null) from unnest(array['operators', 'warnings']) cause;
end $$;
grant execute on function public.admin_unban to authenticated;

/* The third penalty suspends for good. */
create function public.admin_penalize(p_user uuid, reason text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform from public.profiles where id = p_user for no key update; -- two operators at once count one after the other
  if not found then
    perform private.refuse('Üye bulunamadı.');
  end if;
  insert into public.user_penalties (user_id, reason) values (p_user, coalesce(trim(admin_penalize.reason), ''));
  if (select count(*) from public.user_penalties where user_id = p_user) >= 3 then
    perform private.suspend(p_user, null, reason);
  end if;
end $$;
grant execute on function public.admin_penalize to authenticated;

create function public.admin_clear_penalties(p_user uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  delete from public.user_penalties where user_id = p_user;
end $$;
grant execute on function public.admin_clear_penalties to authenticated;

-- Operators

create function public.is_admin() returns boolean
language sql stable set search_path = '' as $$
  select private.is_operator();
$$;
grant execute on function public.is_admin to authenticated;

create function public.admin_set_admin(p_user uuid, make_admin boolean) returns void
language plpgsql security definer set search_path = '' as $$
begin
  lock table public.app_admins in share row exclusive mode; -- two operators who dismiss each other would leave none
  perform private.operator_caller(); -- a statement of its own: as part of a condition it may never be asked
  if p_user = auth.uid() and not make_admin then
    perform private.refuse('Kendi yöneticiliğini kaldıramazsın. Bunu başka bir yönetici yapabilir.');
  end if;
  if make_admin then
    insert into public.app_admins (user_id) select id from public.profiles where id = p_user on conflict do nothing;
  else
    delete from public.app_admins where user_id = p_user;
  end if;
end $$;
grant execute on function public.admin_set_admin to authenticated;

/* One record, not a list. The address and the last sign-in stand in the accounts, which members cannot read. */
create function public.admin_member_info(
  p_user uuid,
  out email text, out is_admin boolean, out banned_until timestamptz, out ban_reason text,
  out penalties integer, out joined_at timestamptz, out last_sign_in_at timestamptz
)
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  select u.email, exists (select from public.app_admins where user_id = p.id), p.banned_until, public.ban_reason(p),
    (select count(*) from public.user_penalties where user_id = p.id), p.created_at, u.last_sign_in_at
  into email, is_admin, banned_until, ban_reason, penalties, joined_at, last_sign_in_at
  from public.profiles p join auth.users u on u.id = p.id
  where p.id = p_user;
end $$;
grant execute on function public.admin_member_info to authenticated;
