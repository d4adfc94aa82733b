-- Matches that were not played, members who did not come, and the warnings that follow.

insert into private.notification_texts (event, title, body, link) values
  ('match_not_played', '{name} maçın oynanmadığını bildirdi', 'Oynandıysa skorunu yine de girebilirsin. {text}', '/matches?post={post}'),
  ('match_not_played.absent', '{name} senin maça gelmediğini bildirdi',
    '−20 puan ve 1 ihtar aldın. Maça geldiysen 3 gün içinde itiraz edebilirsin.', '/matches?post={post}'),
  ('match_not_played.substitute', '{name} senin yerine oynayacak kişinin gelmediğini bildirdi',
    '−20 puan ve 1 ihtar aldın. Geldiyse 3 gün içinde itiraz edebilirsin.', '/matches?post={post}'),
  ('match_not_played.walkover', '{name} rakibin gelmediğini bildirdi', 'Takımın puansız hükmen galip. {text}', '/matches?post={post}'),
  ('match_not_played.objected', '{name} gelmedi bildirimine itiraz etti',
    'Yönetici iki tarafı dinleyip karar verecek. {text}', '/matches?post={post}'),
  ('match_not_played.upheld', 'Gelmedi itirazın reddedildi', '−20 puan ve 1 ihtar yeniden uygulandı. {text}', '/matches?post={post}'),
  ('match_not_played.true', 'Gelmedi bildirimi doğru bulundu', 'Rakibinin itirazı reddedildi. {text}', '/matches?post={post}'),
  ('match_not_played.lifted', 'Gelmedi cezası kaldırıldı', '{next} {text}', '/matches?post={post}'),
  ('match_not_played.false', 'Gelmedi bildirimin yanlış bulundu',
    '−20 puan ve 1 ihtar aldın. {next} {text}', '/matches?post={post}'),
  ('admin.no_show_objection', '{name} gelmedi bildirimine itiraz etti', '{text}', '/admin/fairplay');

create function public.mark_match_not_played(p_post uuid, reason text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing constant public.match_posts := private.match_to_settle(p_post, private.active_caller());
begin
  if listing.status = 'not_played' then
    perform private.refuse('Bu maçın oynanmadığı zaten bildirildi.');
  elsif (reason = any (private.not_played_reasons())) is not true then
    perform private.refuse('Bir sebep seç.');
  elsif exists (select from public.match_results where post_id = p_post and status = 'pending') then
    perform private.refuse('Bu maç için zaten bir sonuç girilmiş.');
  end if;
  update public.match_posts set status = 'not_played', not_played_reason = reason where id = p_post;
  perform private.tell(listing.owner_id || listing.selected_ids, 'match_not_played', listing);
end $$;
grant execute on function public.mark_match_not_played to authenticated;

-- Warnings for leaving late and for not coming. The penalties that operators give are another record.
create table private.warnings (
  id bigint generated always as identity primary key,
  user_id uuid not null references public.profiles on delete cascade,
  post_id uuid references public.match_posts on delete set null,
  created_at timestamptz not null default now()
);
create index warnings_user_id_idx on private.warnings (user_id, created_at);
create index warnings_post_id_idx on private.warnings (post_id);

create table private.former_warnings ( -- of accounts that are gone; a new one with the same address has them again
  address_hash bytea,
  warned_at timestamptz,
  primary key (address_hash, warned_at)
);
select cron.schedule('forget-former-warnings', '50 * * * *',
  $$delete from private.former_warnings where warned_at < now() - interval '90 days'$$);

create function private.remember_warnings() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.former_warnings (address_hash, warned_at)
  select private.address_hash(old.email), created_at from private.warnings
  where user_id = old.id and created_at > now() - interval '90 days' and old.email is not null
  on conflict do nothing;
  return old;
end $$;
create trigger remember_warnings before delete on auth.users for each row execute function private.remember_warnings();

create function private.recall_warnings() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.warnings (user_id, created_at)
  select new.id, warned_at from private.former_warnings where address_hash = private.address_hash(new.email);
  return null;
end $$;
-- after create_profile: triggers run in the order of their names
create trigger recall_warnings after insert on auth.users for each row execute function private.recall_warnings();

/* The third warning within 90 days suspends for 7 days. Taking one back leaves the suspension that the others amount to. */
create function private.warn(member uuid, listing_id uuid, take_back boolean default false) returns void
language plpgsql set search_path = '' as $$
begin
  perform from public.profiles where id = member for no key update; -- two warnings at once count one after the other
  if take_back then
    delete from private.warnings where id = (select max(id) from private.warnings where user_id = member and post_id = listing_id);
    if not exists (select from private.suspensions where member_id = member and cause = 'warnings') then
      return; -- the operators may have lifted it
    end if;
  else
    insert into private.warnings (user_id, post_id) values (member, listing_id);
  end if;
  perform private.set_suspension(member, 'warnings', (
    select max(created_at) + interval '7 days' from (
      select created_at, count(*) over (order by created_at range between interval '90 days' preceding and current row) as recent
      from private.warnings where user_id = member
    ) warned where recent >= 3), '90 günde 3 ihtar aldın.');
end $$;

/* The absent member pays 20 points and gets a warning. Undone, exactly what was taken comes back. */
create function private.punish_no_show(report uuid, take_back boolean default false) returns void
language plpgsql set search_path = '' as $$
declare
  absence public.no_show_reports;
begin
  select * into absence from public.no_show_reports where id = report;
  update public.no_show_reports
  set points_taken = points_taken - private.add_points(absent_id, case when take_back then points_taken else -20 end)
  where id = report;
  perform private.warn(absence.absent_id, absence.post_id, take_back);
end $$;

/* Lets the listing say what its reports amount to: a walkover while one stands, nothing while the operators look into it, and an
   ordinary match again once all are lifted. A match that was cancelled stays so. */
create function private.follow_no_shows(listing_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  listing public.match_posts;
  standing uuid := (select absent_id from public.no_show_reports where post_id = listing_id and status = 'active' limit 1);
  under_review boolean := exists (select from public.no_show_reports where post_id = listing_id and status = 'objected');
begin
  select * into listing from public.match_posts where id = listing_id;
  update public.match_posts set
    status = case when status = 'cancelled' then status when standing is not null or under_review then 'not_played' else 'open' end,
    walkover_side = case when standing = any ((private.court_of(listing)).team_b) then 'A' when standing is not null then 'B' end,
    not_played_reason = case
      when standing is not null then 'Rakip gelmedi' when under_review then 'Gelmedi itirazı inceleniyor' end
  where id = listing_id;
end $$;

/* Who plays beside this player; null in singles. What becomes of a report concerns both. */
create function private.partner_of(listing public.match_posts, player uuid) returns uuid
language sql stable set search_path = '' as $$
  select partner from private.court_of(listing) court,
    unnest(case when player = any (court.team_b) then court.team_b else listing.owner_id || court.team_a end) partner
  where partner <> player;
$$;

create function public.report_no_show(p_post uuid, p_absent uuid[]) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  listing constant public.match_posts := private.match_to_settle(p_post, me);
  court constant record := private.court_of(listing);
  owners constant uuid[] := listing.owner_id || court.team_a;
  others constant uuid[] := case when me = any (owners) then court.team_b else owners end;
  liable constant uuid[] := array(select private.liable_player(listing, absent) from unnest(p_absent) absent);
begin
  if coalesce(cardinality(p_absent), 0) = 0 or not p_absent <@ others then
    perform private.refuse('Gelmeyen rakibini seç.');
  elsif exists (select from public.match_results where post_id = p_post and status = 'pending' and reporter_id <> all (others)) then
    perform private.refuse('Bu maç için zaten bir sonuç girilmiş.');
  elsif exists (select from public.no_show_reports where post_id = p_post and absent_id = any (liable)) then
    perform private.refuse('Bu oyuncu hakkındaki bildirim kaldırıldı, yeniden bildirilemez.');
  elsif array_position(liable, null) is not null then
    perform private.refuse('Bu oyuncu maça kendisi katılmadı ya da son değişikliği görmedi, gelmedi diye bildirilemez.');
  end if;
  delete from public.match_results where post_id = p_post and status = 'pending'; -- whoever stays away could enter one to be safe
  insert into public.no_show_reports (post_id, reporter_id, absent_id)
  select distinct p_post, me, absent from unnest(liable) absent;
  perform private.punish_no_show(id) from public.no_show_reports
  where post_id = p_post and absent_id = any (liable) order by absent_id;
  perform private.follow_no_shows(p_post);
  perform private.tell(array(select unnest(liable) intersect select unnest(p_absent)), 'match_not_played.absent', listing);
  perform private.tell(array(select unnest(liable) except select unnest(p_absent)), 'match_not_played.substitute', listing);
  perform private.tell(array[private.partner_of(listing, me)], 'match_not_played.walkover', listing);
  perform private.tell(array(select user_id from public.app_admins), 'admin.no_show', listing);
end $$;
grant execute on function public.report_no_show to authenticated;

create function public.object_no_show(p_post uuid, p_reason text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.caller(); -- also a member whom this very report has suspended
  listing public.match_posts;
  report public.no_show_reports;
begin
  perform private.act_with_others();
  select * into listing from public.match_posts where id = p_post for no key update;
  select * into report from public.no_show_reports where post_id = p_post and absent_id = me;
  if not found then
    perform private.refuse('Bu maç için hakkında gelmedi bildirimi yok.');
  elsif report.status <> 'active' or report.object_reason is not null then
    perform private.refuse('Bu bildirime zaten itiraz ettin.');
  elsif report.created_at < now() - interval '3 days' then
    perform private.refuse('3 günlük süre doldu, artık itiraz edilemez.');
  elsif (p_reason in ('Maça geldim', 'Maç iptal edilmişti', 'Saat ya da kort değişmişti', 'Diğer')) is not true then
    perform private.refuse('Bir sebep seç.');
  end if;
  update public.no_show_reports set status = 'objected', object_reason = p_reason where id = report.id;
  perform private.punish_no_show(report.id, take_back => true);
  perform private.follow_no_shows(p_post);
  perform private.tell(array[report.reporter_id, private.partner_of(listing, report.reporter_id)], 'match_not_played.objected', listing);
  perform private.tell(array(select user_id from public.app_admins), 'admin.no_show_objection', listing);
end $$;
grant execute on function public.object_no_show to authenticated;

/* A listing goes with its owner's account, and nobody can object to its reports any more. Whoever still could, or did, is cleared.
   Runs before remember_who_came. */
create function private.clear_absentees() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
  report public.no_show_reports;
begin
  for report in
    select * from public.no_show_reports
    where post_id in (select id from public.match_posts where owner_id = old.id) and absent_id <> old.id
      and (status = 'objected' or status = 'active' and object_reason is null and created_at > now() - interval '3 days')
    order by absent_id
  loop
    select * into listing from public.match_posts where id = report.post_id;
    if report.status = 'active' then
      perform private.punish_no_show(report.id, take_back => true);
    end if;
    update public.no_show_reports set status = 'lifted' where id = report.id;
    perform private.return_idle_charge(report.absent_id, listing.expires_at);
    perform private.tell(array[report.absent_id], 'match_not_played.lifted', listing, '{}', actor => null);
  end loop;
  return old;
end $$;
create trigger clear_absentees before delete on auth.users for each row execute function private.clear_absentees();
