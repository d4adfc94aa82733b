-- Points for sharing a result: a member asks once per match, an operator looks at the post and decides.

create table public.share_rewards (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.profiles on delete cascade,
  post_id uuid references public.match_posts on delete set null,
  link text check (char_length(link) <= 500),
  status text not null default 'pending' check (status in ('pending', 'approved', 'rejected')),
  points integer not null default 3,
  created_at timestamptz not null default now(),
  decided_at timestamptz,
  unique (post_id, user_id)
);
create index share_rewards_user_id_idx on public.share_rewards (user_id, created_at);
create index share_rewards_created_at_idx on public.share_rewards (created_at);
alter table public.share_rewards enable row level security;
grant select on public.share_rewards to authenticated;
create policy "own requests, and all for operators" on public.share_rewards for select to authenticated
  using (user_id = (select auth.uid()) or (select private.is_operator()));

/* How many of this month's ten rewards a member has asked for or got. Locks the member, so that two requests count one after the
   other. */
create function private.shares_this_month(member uuid) returns integer
language plpgsql set search_path = '' as $$
begin
  perform from public.profiles where id = member for no key update;
  return (select count(*) from public.share_rewards where user_id = member and status <> 'rejected'
    and created_at >= date_trunc('month', now() at time zone 'Europe/Istanbul') at time zone 'Europe/Istanbul');
end $$;

create function public.request_share_reward(p_post uuid, p_link text default null, out used integer, out "limit" integer)
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
begin
  "limit" := 10;
  used := private.shares_this_month(me) + 1;
  if not exists (select from public.match_results result
    where post_id = p_post and status = 'confirmed' and me = any (private.players_of(result))) then
    perform private.refuse('Sadece kendi oynadığın, sonucu onaylanmış maçlar için puan isteyebilirsin.');
  elsif exists (select from public.share_rewards where post_id = p_post and user_id = me) then
    perform private.refuse('Bu maç için zaten puan istedin.');
  elsif used > "limit" then
    perform private.refuse('Bu ay 10 paylaşım hakkını kullandın.');
  elsif char_length(trim(p_link)) > 500 then
    perform private.refuse('Bağlantı çok uzun.');
  end if;
  insert into public.share_rewards (user_id, post_id, link) values (me, p_post, nullif(trim(p_link), ''));
  perform private.notify_operators('admin.share', jsonb_build_object('post', p_post));
end $$;
grant execute on function public.request_share_reward to authenticated;

create function public.admin_decide_share_reward(p_id uuid, p_approve boolean) returns void
language plpgsql security definer set search_path = '' as $$
declare
  decided public.share_rewards;
begin
  perform private.operator_caller();
  update public.share_rewards set status = case when p_approve then 'approved' else 'rejected' end, decided_at = now()
  where id = p_id and status = 'pending' returning * into decided;
  if not found then
    perform private.refuse('Bu isteğe zaten karar verilmiş.');
  end if;
  if p_approve then
    perform private.add_points(decided.user_id, decided.points);
  end if;
  perform private.notify(decided.user_id, case when p_approve then 'support.share' else 'support.share_declined' end,
    jsonb_build_object('key', p_id), null);
end $$;
grant execute on function public.admin_decide_share_reward to authenticated;
