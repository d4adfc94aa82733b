-- Sportsmanship: players rate their opponents. Nobody can read who gave what.

create table private.sportsmanship_ratings (
  match_id uuid not null, -- a listing, or a match of a tournament
  rater_id uuid not null references public.profiles on delete cascade,
  rated_id uuid not null references public.profiles on delete cascade,
  stars integer not null,
  tags text[] not null,
  created_at timestamptz not null default now(),
  primary key (match_id, rater_id, rated_id)
);
create index sportsmanship_ratings_rater_id_idx on private.sportsmanship_ratings (rater_id);
create index sportsmanship_ratings_rated_id_idx on private.sportsmanship_ratings (rated_id);

/* Rates one opponent, or changes an earlier rating. The first one in a match that counted for points earns a point. */
create function public.rate_sportsmanship(
  p_source text, p_ref uuid, p_rated uuid, p_stars integer, p_tags text[] default '{}'
) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  given constant text[] := array(select distinct unnest(p_tags)); -- a tag counts once, however often it was sent
  played private.match_players;
begin
  perform from public.profiles where id = me for no key update; -- two taps at once earn one point
  if (p_stars between 1 and 5) is not true then
    perform private.refuse('1 ile 5 arasında yıldız ver.');
  elsif not given <@ array[
    'dakik', 'sportmen', 'adil_skor', 'iyi_iletisim', 'keyifli', 'gec_kaldi', 'itirazci', 'kaba'] then
    perform private.refuse('Etiketleri listeden seç.');
  end if;
  select mine.* into played
  from private.match_players mine join private.match_players theirs using (match_id)
  -- An ordinary match is rated by its listing alone: by its result as well, it would earn a second point.
  where mine.match_id = case p_source
      when 'tournament' then (select p_ref except select id from public.match_results where id = p_ref)
      else (select id from public.match_results where post_id = p_ref and status = 'confirmed') end
    and mine.player_id = me and theirs.player_id = p_rated and mine.side <> theirs.side;
  if not found then
    perform private.refuse('Sadece sonucu onaylanmış bir maçtaki rakiplerini değerlendirebilirsin.');
  end if;

  update private.sportsmanship_ratings set stars = p_stars, tags = given
  where match_id = p_ref and rater_id = me and rated_id = p_rated;
  if not found then
    if played.played_at < now() - interval '8 days' then
      perform private.refuse('Bu maçı değerlendirme süresi doldu.');
    elsif played.ranked and not exists (select from private.sportsmanship_ratings where match_id = p_ref and rater_id = me) then
      perform private.add_points(me, 1);
    end if;
    insert into private.sportsmanship_ratings (match_id, rater_id, rated_id, stars, tags)
    values (p_ref, me, p_rated, p_stars, given);
  end if;
  perform private.award(rated_id, 'centilmen') from private.sportsmanship_ratings where rated_id = p_rated
  group by rated_id having count(*) >= 10 and avg(stars) >= 4.5;
end $$;
grant execute on function public.rate_sportsmanship to authenticated;

create function public.my_sportsmanship_ratings(p_source text, p_ref uuid) returns table (rated_id uuid, stars integer, tags text[])
language sql stable security definer set search_path = '' as $$
  select rated_id, stars, tags from private.sportsmanship_ratings where match_id = p_ref and rater_id = private.caller();
$$;
grant execute on function public.my_sportsmanship_ratings to authenticated;

/* Under three ratings neither stars nor tags show: one would know who gave them. */
create function public.sportsmanship_summary(p_user uuid) returns table (ratings integer, average numeric, top_tags text[])
language sql stable security definer set search_path = '' as $$
  select count(*), case when count(*) >= 3 then round(avg(stars), 2) end,
    case when count(*) < 3 then '{}' else array(
      select tag from private.sportsmanship_ratings, unnest(tags) tag
      where rated_id = p_user group by tag order by count(*) desc, tag limit 3) end
  from private.sportsmanship_ratings where rated_id = p_user and private.caller() is not null;
$$;
grant execute on function public.sportsmanship_summary to authenticated;
