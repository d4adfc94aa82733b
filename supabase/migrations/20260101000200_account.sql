-- Safety between members: blocks, reports, and what operators can do about a member.

create table public.blocks (
  blocker_id uuid not null default auth.uid() references public.profiles on delete cascade,
  blocked_id uuid not null references public.profiles on delete cascade,
  created_at timestamptz not null default now(),
  primary key (blocker_id, blocked_id),
  check (blocker_id <> blocked_id)
);
create index blocks_blocked_id_idx on public.blocks (blocked_id);
alter table public.blocks enable row level security;
grant select, insert, delete on public.blocks to authenticated;
create policy "own blocks" on public.blocks to authenticated
  using (blocker_id = (select auth.uid())) with check (blocker_id = (select auth.uid()));
create trigger refuse_suspended before insert or delete on public.blocks
  for each statement execute function private.refuse_suspended();

/* Whether either of two members has blocked the other. */
create function private.blocked_between(a uuid, b uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (select from public.blocks where blocker_id = a and blocked_id = b)
    or exists (select from public.blocks where blocker_id = b and blocked_id = a);
$$;
grant execute on function private.blocked_between to authenticated;
