-- Opening a tournament and changing what it says, and what operators do about entries.

/* What a form may change of a tournament now, whatever it was opened with: after the draw only what players read, and how long a
   league lasts. The whole form is the operators' own. */
create function private.changeable(tournament public.tournaments, whole_form boolean) returns text[]
language sql immutable set search_path = '' as $$
  select array['title', 'description', 'prize', 'venue', 'image_url']
    || case when tournament.status = 'registration' or tournament.format = 'league' then '{round_days}'::text[] end
    || case when tournament.status = 'registration' then
      array['reg_deadline', 'city', 'district', 'min_points', 'max_points', 'capacity', 'fee', 'fee_note'] end
    || case when whole_form then array['format', 'kind', 'min_age', 'max_age', 'gender', 'draw_at'] end;
$$;

/* Opens a tournament with the answers of a form, or changes it as far as they may change it. A blank text is none. */
create function private.save_tournament(tournament public.tournaments, answers jsonb, whole_form boolean default false)
returns public.tournaments
language plpgsql set search_path = '' as $$
declare
  changeable constant text[] := private.changeable(tournament, whole_form);
  changed public.tournaments := jsonb_populate_record(tournament, (
    select coalesce(jsonb_object_agg(key, nullif(trim(value), '')), '{}') from jsonb_each_text(answers) where key = any (changeable)));
  earlier public.tournaments;
begin
  -- what the table requires is refused in its words
  changed.title := coalesce(changed.title, '');
  changed.format := coalesce(changed.format, '');
  changed.kind := coalesce(changed.kind, '');
  changed.capacity := coalesce(changed.capacity, 0);
  changed.fee := coalesce(changed.fee, 0);
  changed.round_days := coalesce(changed.round_days, 0);
  select * into earlier from public.tournaments where id = changed.id;
  if changed.reg_deadline is null then
    perform private.refuse('Son kayıt tarihini yaz.');
  elsif changed.status = 'registration' and changed.reg_deadline <= now() -- forms know whole minutes
    and changed.reg_deadline is distinct from date_trunc('minute', earlier.reg_deadline) then
    perform private.refuse('Son kayıt tarihi ileride olmalı.');
  elsif earlier.kind <> changed.kind and private.entrants(changed.id, 'confirmed', 'pending_payment', 'waitlist') <> '{}' then
    perform private.refuse('Kayıtlı oyuncular varken turnuvanın türü değişmez.');
  elsif earlier.format <> changed.format and exists (select from public.tournament_matches where tournament_id = changed.id) then
    perform private.refuse('Maç oynandıktan sonra turnuvanın formatı değişmez.');
  elsif changed.status = 'registration' and changed.capacity < earlier.capacity and private.free_places(changed) < 0 then
    perform private.refuse('Kontenjan, dolu yerlerden az olamaz.');
  elsif changed.image_url is distinct from earlier.image_url then
    changed.image_url := private.own_picture(changed.image_url, auth.uid());
  end if;

  if earlier.id is null then
    insert into public.tournaments select changed.* returning * into changed;
  else
    execute format('update public.tournaments set %s where id = ($1).id returning *',
      (select string_agg(format('%1$I = ($1).%1$I', setting), ', ') from unnest(changeable) setting)) using changed into changed;
  end if;
  if changed.status = 'registration' then
    perform private.fill_places(changed);
  elsif changed.format = 'league' and changed.round_days <> earlier.round_days then
    update public.tournament_matches set deadline = private.draw_end(changed) + make_interval(days => changed.round_days)
    where tournament_id = changed.id and status = 'pending';
  end if;
  return changed;
end $$;

create function public.admin_save_tournament(p jsonb, p_id uuid default null) returns public.tournaments
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.operator_caller();
  tournament public.tournaments;
begin
  if p_id is not null then
    tournament := private.locked_tournament(p_id);
  else
    tournament.id := gen_random_uuid();
    tournament.status := 'registration';
    tournament.draw_step := 4;
    tournament.created_by := me;
    tournament.created_at := now();
  end if;
  if tournament.status <> 'registration' then
    perform private.refuse('Kura çekildikten sonra bu ayarlar değişmez.');
  end if;
  return private.save_tournament(tournament, p, whole_form => true);
end $$;
grant execute on function public.admin_save_tournament to authenticated;

create function private.change_tournament(tournament public.tournaments, answers jsonb) returns void
language plpgsql set search_path = '' as $$
begin
  if tournament.status not in ('registration', 'live') then
    perform private.refuse('Biten ya da iptal edilen bir turnuva değiştirilemez.');
  end if;
  perform private.save_tournament(tournament, answers);
end $$;

create function public.admin_update_tournament_info(p_id uuid, p jsonb) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform private.change_tournament(private.locked_tournament(p_id), p);
end $$;
grant execute on function public.admin_update_tournament_info to authenticated;

create function public.owner_save_tournament(p_id uuid, p jsonb) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  tournament constant public.tournaments := private.locked_tournament(p_id);
begin
  if me is distinct from coalesce(tournament.owner_id, tournament.created_by) and not private.is_operator() then
    perform private.refuse('Bu turnuvayı sadece sahibi düzenleyebilir.');
  end if;
  perform private.change_tournament(tournament, p);
end $$;
grant execute on function public.owner_save_tournament to authenticated;

/* Operators who are dismissed leave what they opened to the others. */
create function private.leave_opened_tournaments() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  update public.tournaments set created_by = null where created_by = old.user_id;
  return null;
end $$;
create trigger leave_opened_tournaments after delete on public.app_admins
  for each row execute function private.leave_opened_tournaments();

create function public.admin_set_tournament_owner(p_id uuid, p_owner uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform private.locked_tournament(p_id);
  if not exists (select from public.profiles where id = p_owner) then
    perform private.refuse('Üye bulunamadı.');
  end if;
  update public.tournaments set owner_id = p_owner where id = p_id;
end $$;
grant execute on function public.admin_set_tournament_owner to authenticated;

-- What operators do about entries

create function public.admin_add_tournament_entry(p_tournament uuid, p_player uuid, p_partner uuid default null) returns void
language plpgsql security definer set search_path = '' as $$
declare
  tournament public.tournaments;
begin
  perform private.operator_caller();
  tournament := private.locked_tournament(p_tournament);
  perform private.add_entry(tournament, p_player, p_partner);
  perform private.tell_of_tournament(array[p_player, p_partner], 'tournament', tournament,
    '{"text": "PELTO SUPPORT seni bu turnuvaya kaydetti."}', actor => null);
end $$;
grant execute on function public.admin_add_tournament_entry to authenticated;

/* "paid" confirms an entry, "unpaid" takes that back, "remove" takes the entry out. */
create function public.admin_tournament_entry(p_entry uuid, p_action text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  tournament public.tournaments;
  entry public.tournament_entries;
begin
  perform private.operator_caller();
  tournament := private.locked_tournament((select tournament_id from public.tournament_entries where id = p_entry));
  select * into entry from public.tournament_entries where id = p_entry and status <> 'withdrawn';
  if not found then
    perform private.refuse('Bu kayıt artık geçerli değil.');
  elsif tournament.status <> 'registration' then
    perform private.refuse('Kura çekildi, kayıtlar artık değişmez.');
  elsif p_action = 'remove' then
    perform private.withdraw_entry(tournament, p_entry);
  elsif p_action = 'paid' and entry.status <> 'confirmed' then
    if entry.status = 'waitlist' and private.free_places(tournament) <= 0 then
      perform private.refuse('Kontenjan dolu. Önce bir yer açılmalı.');
    end if;
    update public.tournament_entries set status = 'confirmed', paid_at = case when tournament.fee > 0 then now() end
    where id = p_entry;
  elsif p_action = 'unpaid' and entry.status = 'confirmed' and tournament.fee > 0 then
    update public.tournament_entries set status = 'pending_payment', paid_at = null where id = p_entry;
  else
    perform private.refuse('Bu kayıt için bu işlem yapılamaz.');
  end if;
  perform private.tell_of_tournament(array[entry.player_id, entry.partner_id], 'tournament', tournament, jsonb_build_object('text',
    case p_action when 'remove' then 'Kaydın turnuvadan kaldırıldı.' when 'paid' then 'Kaydın kesinleşti.'
      else 'Kaydın yeniden ödeme bekliyor.' end), actor => null);
end $$;
grant execute on function public.admin_tournament_entry to authenticated;

/* Points of played matches stay; what was still to be played is void. */
create function public.admin_cancel_tournament(p_tournament uuid, p_reason text default '') returns void
language plpgsql security definer set search_path = '' as $$
declare
  tournament public.tournaments;
begin
  perform private.operator_caller();
  tournament := private.locked_tournament(p_tournament);
  if tournament.status not in ('registration', 'live') then
    perform private.refuse('Bu turnuva zaten bitmiş.');
  end if;
  update public.tournaments set status = 'cancelled' where id = p_tournament;
  update public.tournament_matches set status = 'void' where tournament_id = p_tournament and status = 'pending';
  perform private.tell_of_tournament(private.entrants(p_tournament, 'confirmed', 'pending_payment', 'waitlist'),
    'tournament.cancelled', tournament,
    jsonb_build_object('title', concat_ws(' · ', tournament.title, nullif(trim(p_reason), ''))), actor => null);
end $$;
grant execute on function public.admin_cancel_tournament to authenticated;
