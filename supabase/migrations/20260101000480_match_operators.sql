-- What operators do about matches. Members hear of it in the name of PELTO SUPPORT.

insert into private.notification_texts (event, title, body, link) values
  ('result_confirmed.support', 'PELTO SUPPORT oynadığın maçı ekledi',
    '{result}. Yanlışsa 3 gün içinde itiraz et. {points}', '/matches?post={post}');

create function public.admin_roster_add(p_post uuid, p_user uuid, p_side text) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform private.add_player(private.managed_listing(p_post, manager => null), p_user, p_side, '.support');
end $$;
grant execute on function public.admin_roster_add to authenticated;

create function public.admin_roster_remove(p_post uuid, p_user uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  perform private.remove_player(private.managed_listing(p_post, manager => null), p_user, '.support');
end $$;
grant execute on function public.admin_roster_remove to authenticated;

create function public.admin_replace_player(p_post uuid, p_old uuid, p_new uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
begin
  perform private.operator_caller();
  listing := private.managed_listing(p_post, manager => null);
  if listing.owner_id is distinct from p_old then
    perform private.refuse('Bu oyuncu artık ilanın sahibi değil.');
  end if;
  perform private.replace_owner(listing, p_new);
end $$;
grant execute on function public.admin_replace_player to authenticated;

create function public.admin_update_post(
  p_post uuid, p_date text, p_time text, p_venue text, p_court_booked boolean, p_court_fee text
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
begin
  perform private.operator_caller();
  select * into listing from public.match_posts where id = p_post and status = 'open' for no key update;
  if not found then
    perform private.refuse('Bu maç kapandı, artık değiştirilemez.');
  end if;
  perform private.change_listing(listing, p_date, p_time, p_venue, p_court_booked, p_court_fee, '.support');
end $$;
grant execute on function public.admin_update_post to authenticated;

create function public.admin_cancel_post(p_post uuid, reason text default '') returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
begin
  perform private.operator_caller();
  select * into listing from public.match_posts where id = p_post for no key update;
  if not found or listing.status = 'cancelled' then
    perform private.refuse('Bu maç zaten iptal edilmiş.');
  elsif listing.status = 'completed' then
    perform private.refuse('Bu maçın sonucu girilmiş. İptal etmek için sonucunu iptal et.');
  end if;
  delete from public.match_results where post_id = p_post and confirmed_at is null; -- nobody decides on it any more
  update public.match_posts set status = 'cancelled' where id = p_post;
  perform private.tell(private.joiners(p_post) || array[listing.owner_id, listing.host_id], 'match_not_played.support', listing,
    jsonb_build_object('reason', ' · ' || nullif(trim(reason), '')));
end $$;
grant execute on function public.admin_cancel_post to authenticated;

/* Opens a listing in a member's name: the first who join play, and the roster is settled 24 hours before the match. */
create function public.admin_create_post(
  p_owner uuid, p_format text, p_city text, p_district text, p_venue text, p_date text, p_time text,
  p_court_booked boolean, p_court_fee text
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  starts constant timestamptz := private.match_start(p_date, p_time);
begin
  perform private.operator_caller();
  if starts <= now() then
    perform private.refuse('Maçın tarihi veya saati geçti.');
  end if;
  perform private.add_listing(p_owner, p_format, p_city, p_district, p_venue, p_date, p_time, booked => p_court_booked, fee => p_court_fee,
    lead => case when starts > now() + interval '24 hours' then 24 end);
end $$;
grant execute on function public.admin_create_post to authenticated;

create function private.add_listing(
  owner uuid, format text, city text, district text, venue text, date text, hour text,
  booked boolean default true, fee text default 'split', lead integer default null
) returns public.match_posts
language plpgsql set search_path = '' as $$
declare
  added public.match_posts;
begin
  if not exists (select from public.profiles where id = owner) then
    perform private.refuse('Üye bulunamadı.');
  elsif (format in ('Tekler', 'Çiftler')) is not true then
    perform private.refuse('Maç türünü seç.');
  elsif trim(city) = '' or trim(district) = '' or (char_length(trim(venue)) between 2 and 120) is not true then
    perform private.refuse('Şehir, semt ve kortu yaz.');
  end if;
  insert into public.match_posts (
    owner_id, format, city, district, venue, match_date, match_time, court_booked, court_fee, confirm_hours)
  values (owner, format, trim(city), trim(district), trim(venue), date, hour,
    coalesce(booked, false), case fee when 'host' then 'host' else 'split' end, lead)
  returning * into added;
  perform private.note_places(added, array[owner]);
  return added;
end $$;

/* Whether a score that was played to its end names the winner whom the operator chose. */
create function private.fits_winner(score text, winner text) returns boolean
language sql immutable strict set search_path = '' as $$
  select clean ~ 'yarıda' or judged.winner in ('D', fits_winner.winner) from private.judge_score(score) judged;
$$;

/* The score as it is kept. */
create function private.fitting_score(score text, winner text) returns text
language plpgsql immutable set search_path = '' as $$
begin
  if not private.fits_winner(score, winner) then
    perform private.refuse('Bu skor seçtiğin sonuca uymuyor. Skoru Takım 1''e göre yaz.');
  end if;
  return (private.judge_score(score)).clean;
end $$;

/* Adds a match of chosen players: with a winner one that was played in the last 30 days, without one a match ahead. What is
   there already is refused: another operator was faster, or only the answer got lost. A match that nobody scored in time is
   still open, and its score is entered here. */
create function public.admin_add_match(p jsonb) returns void
language plpgsql security definer set search_path = '' as $$
declare
  team_a constant uuid[] := array(select jsonb_array_elements_text(p -> 'team_a')::uuid);
  team_b constant uuid[] := array(select jsonb_array_elements_text(p -> 'team_b')::uuid);
  per_side constant integer := case p ->> 'format' when 'Tekler' then 1 else 2 end;
  starts constant timestamptz := private.match_start(p ->> 'date', p ->> 'time');
  winner constant text := p ->> 'winner';
  score text := nullif(trim(p ->> 'score'), '');
  listing public.match_posts;
  result public.match_results;
begin
  perform private.operator_caller();
  perform pg_advisory_xact_lock(hashtextextended('admin_add_match', 0)); -- two at once are added one after the other
  if cardinality(team_a) <> per_side or cardinality(team_b) <> per_side
    or (select count(*) from public.profiles where id = any (team_a || team_b)) <> 2 * per_side then
    perform private.refuse(format('Her takıma %s oyuncu seç.', per_side));
  elsif winner is null and starts <= now() then
    perform private.refuse('Oynanmamış bir maçın tarihi veya saati ileride olmalı.');
  elsif winner is not null and (starts > now() or starts < now() - interval '30 days') then
    perform private.refuse('Oynanmış maçın tarihi veya saati son 30 gün içinde olmalı.');
  elsif winner not in ('A', 'B', 'D') then
    perform private.refuse('Kazananı seç.');
  elsif exists (select from public.match_posts
    where expires_at = starts and status = case when winner is null then 'open' else 'completed' end
      and (owner_id || selected_ids) @> (team_a || team_b) and (owner_id || selected_ids) <@ (team_a || team_b)) then
    perform private.refuse('Bu oyuncuların o saatteki maçı zaten kayıtlı.');
  elsif winner in ('A', 'B') or score is not null then
    score := private.fitting_score(score, winner);
  end if;
  listing := private.add_listing(
    team_a[1], p ->> 'format', p ->> 'city', p ->> 'district', p ->> 'venue', p ->> 'date', p ->> 'time');
  if winner is null then
    perform private.tell(array[team_a[1]], 'match_roster', listing);
    perform private.fix_roster(listing, team_a[2:], team_b);
    return;
  end if;
  insert into public.match_votes (post_id, voter_id, vote, side)
  select listing.id, player, 'join', case when player = any (team_a) then 'A' else 'B' end from unnest(team_a[2:] || team_b) player;
  update public.match_posts set selected_ids = team_a[2:] || team_b, roster_confirmed_at = now()
  where id = listing.id returning * into listing;
  result := private.count_result((private.add_result(listing, winner, score)).id);
  perform private.tell_of_result(result, 'result_confirmed.support');
end $$;
grant execute on function public.admin_add_match to authenticated;

/* Settles a result as the operators found it. Void takes the match out of the league and off the board. */
create function private.decide_result(result public.match_results, decision text, new_score text) returns void
language plpgsql set search_path = '' as $$
declare
  listing public.match_posts;
  -- The form sends the old score along: a draw can't mean that one.
  typed constant text := nullif(nullif(trim(new_score), ''), case decision when 'D' then result.score end);
begin
  if (decision in ('A', 'B', 'D', 'void')) is not true then
    perform private.refuse('Bir karar seç.');
  end if;
  if decision = 'void' then
    perform private.uncount_result(result.id, 'void');
    update public.match_posts set status = 'not_played', not_played_reason = 'Yönetici iptal etti'
    where id = result.post_id returning * into listing;
    perform private.tell(private.players_of(result), 'match_not_played.void', listing, actor => null);
    return;
  end if;
  update public.match_results
  set winner_id = case decision when 'A' then reporter_id when 'B' then opponent_id end,
    score = case
      when typed is not null then private.fitting_score(typed, decision)
      when private.fits_winner(score, decision) then score end,
    dispute_reason = coalesce(dispute_reason, '') -- decided once, so that it is not objected to again
  where id = result.id;
  perform private.tell_of_result(private.count_result(result.id), 'result_confirmed.decided', null);
end $$;

create function public.admin_decide_result(result_id uuid, decision text, new_score text default '') returns void
language plpgsql security definer set search_path = '' as $$
declare
  result public.match_results;
begin
  perform private.operator_caller();
  result := private.locked_result(result_id);
  if result.status <> 'disputed' then
    perform private.refuse('Bu maça zaten karar verilmiş.');
  end if;
  perform private.decide_result(result, decision, new_score);
end $$;
grant execute on function public.admin_decide_result to authenticated;

create function public.admin_revise_result(result_id uuid, decision text, new_score text default '') returns void
language plpgsql security definer set search_path = '' as $$
declare
  result public.match_results;
begin
  perform private.operator_caller();
  result := private.locked_result(result_id);
  if result.status <> 'confirmed' then
    perform private.refuse('Sadece sayılmış bir sonuç düzeltilebilir.');
  end if;
  perform private.decide_result(result, decision, new_score);
end $$;
grant execute on function public.admin_revise_result to authenticated;

create function public.admin_decide_no_show(p_report uuid, p_uphold boolean) returns void
language plpgsql security definer set search_path = '' as $$
declare
  listing public.match_posts;
  report public.no_show_reports;
  partner uuid;
  details jsonb;
begin
  perform private.operator_caller();
  select * into listing from public.match_posts
  where id = (select post_id from public.no_show_reports where id = p_report) for no key update;
  select * into report from public.no_show_reports where id = p_report for update;
  if report.status is distinct from 'objected' then
    perform private.refuse('Bu itiraza zaten karar verilmiş.');
  end if;
  partner := private.partner_of(listing, report.reporter_id);
  update public.no_show_reports set status = case when p_uphold then 'active' else 'lifted' end where id = p_report;
  perform private.follow_no_shows(listing.id);
  if p_uphold then
    perform private.punish_no_show(p_report);
    perform private.tell(array[report.absent_id], 'match_not_played.upheld', listing, actor => null);
    perform private.tell(array[report.reporter_id, partner], 'match_not_played.true', listing, actor => null);
    return;
  end if;
  perform private.return_idle_charge(report.absent_id, listing.expires_at);
  -- A false report costs its reporter what it cost the other, and the players get time anew to enter their score.
  perform private.add_points(id, -20), private.warn(id, listing.id) from public.profiles where id = report.reporter_id;
  update public.match_posts set score_until = greatest(score_until, now() + interval '3 days') where id = listing.id and status = 'open';
  details := jsonb_build_object('report', p_report, 'next', case when found then 'Maçın skorunu 3 gün içinde girebilirsiniz.' end);
  perform private.tell(array[report.reporter_id], 'match_not_played.false', listing, details, actor => null);
  perform private.tell(array[report.absent_id, partner], 'match_not_played.lifted', listing, details, actor => null);
end $$;
grant execute on function public.admin_decide_no_show to authenticated;

create function public.admin_set_points(p_user uuid, p_points integer, p_reason text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  before integer;
begin
  perform private.operator_caller();
  select points into before from public.profiles where id = p_user for no key update;
  if not found then
    perform private.refuse('Üye bulunamadı.');
  elsif (p_points between 0 and 99999) is not true then
    perform private.refuse('Puan 0 ile 99999 arasında olmalı.');
  elsif (char_length(trim(p_reason)) between 3 and 200) is not true then
    perform private.refuse('Sebebi 3-200 karakterle yaz.');
  end if;
  update public.profiles set points = p_points where id = p_user;
  insert into public.admin_point_adjustments (user_id, points_before, points_after, reason)
  values (p_user, before, p_points, trim(p_reason));
  perform private.notify(p_user, 'support.points',
    jsonb_build_object('points', p_points, 'text', trim(p_reason), 'at', now()), actor => null);
end $$;
grant execute on function public.admin_set_points to authenticated;

create function public.admin_add_achievement(
  p_user uuid, p_title text, p_detail text default '', p_icon text default 'trophy'
) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  if not exists (select from public.profiles where id = p_user) then
    perform private.refuse('Üye bulunamadı.');
  elsif (char_length(trim(p_title)) between 2 and 80) is not true or char_length(trim(p_detail)) > 200 then
    perform private.refuse('Başlık 2-80, açıklama en fazla 200 karakter olmalı.');
  elsif (p_icon in ('trophy', 'medal', 'star', 'ribbon', 'flame', 'tennisball')) is not true then
    perform private.refuse('Bir simge seç.');
  end if;
  insert into public.achievements (user_id, kind, title, detail, icon)
  values (p_user, 'manual', trim(p_title), trim(coalesce(p_detail, '')), p_icon);
end $$;
grant execute on function public.admin_add_achievement to authenticated;

create function public.admin_remove_achievement(p_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  delete from public.achievements where id = p_id and kind = 'manual';
  if not found then
    perform private.refuse('Bu başarım kaldırılamaz.');
  end if;
end $$;
grant execute on function public.admin_remove_achievement to authenticated;

/* Pairs worth a look: three matches or more between them. That shows new accounts, too, which lose to one member again and again. */
create function public.admin_suspicious_pairs(p_days integer default 14) returns table (
  player_a uuid, player_b uuid, name_a text, name_b text,
  a_wins integer, b_wins integer, matches integer, newest_account timestamptz
)
language plpgsql stable security definer set search_path = '' as $$
begin
  perform private.operator_caller();
  return query
  select a.id, b.id, a.full_name, b.full_name, met.a_wins, met.b_wins, met.matches, greatest(a.created_at, b.created_at)
  from (
    select one.player_id as a, other.player_id as b, count(*)::integer as matches,
      (count(*) filter (where one.outcome = 'won'))::integer as a_wins,
      (count(*) filter (where other.outcome = 'won'))::integer as b_wins
    from private.match_players one
    join private.match_players other on other.match_id = one.match_id and other.player_id > one.player_id and other.side <> one.side
    where one.played_at > now() - make_interval(days => least(greatest(p_days, 1), 365))
    group by one.player_id, other.player_id having count(*) >= 3
  ) met
  join public.profiles a on a.id = met.a join public.profiles b on b.id = met.b
  order by met.matches desc, greatest(a.created_at, b.created_at) desc;
end $$;
grant execute on function public.admin_suspicious_pairs to authenticated;
