-- Who has agreed to a match. Nobody loses points or standing through a match that they did not choose as it is: scores, absences
-- and late leaving all ask unagreed_players.

create table private.match_terms ( -- whoever joined, got a place and found nothing changed has no row here
  post_id uuid references public.match_posts on delete cascade,
  player_id uuid references public.profiles on delete cascade,
  state text not null check (state in (
    'placed', -- somebody else put them into the match
    'waiting', -- joined, and found no place, or waits for whoever plays in place of a player who left
    'changed', -- joined, then moved up from the waiting list, or the match got other players, another hour or court
    'picked', -- joined, then was chosen by the listing's owner in the last hours
    'scored', -- did not agree to the match before they entered or confirmed its score
    'answers', -- gave somebody else their own place in the last day, when leaving has a price
    'left')), -- left or was taken off: only they themselves come back
  seen_at timestamptz, -- when they first had the app open since
  placed_by uuid references public.profiles on delete set null, -- kept until the member joins or leaves by themselves
  primary key (post_id, player_id)
);
create index match_terms_unseen_idx on private.match_terms (player_id) where seen_at is null;
create index match_terms_player_id_idx on private.match_terms (player_id);
create index match_terms_placed_by_idx on private.match_terms (placed_by);

/* The players of a match against whom it does not count: they never agreed to it, or did not see before it began how it changed.
   A change also leaves them a day to go without a penalty. */
create function private.unagreed_players(listing public.match_posts, leaving boolean default false) returns uuid[]
language sql stable set search_path = '' as $$
  select array(
    select player_id from private.match_terms
    where post_id = listing.id and player_id = any (listing.owner_id || listing.selected_ids) and case
      when state = 'placed' then true
      when leaving then state = 'changed' and (seen_at < now() - interval '1 day') is not true
      else state in ('changed', 'picked') and (seen_at < listing.expires_at) is not true end);
$$;

/* Who pays when this player of a match stays away: they themselves, unless it doesn't count against them. For a player to whom the
   owner gave the own place in the last day, that owner answers. */
create function private.liable_player(listing public.match_posts, player uuid, leaving boolean default false) returns uuid
language sql stable set search_path = '' as $$
  select case
    when player <> all (private.unagreed_players(listing, leaving)) then player
    when player = listing.owner_id then (
      select player_id from private.match_terms where post_id = listing.id and player_id = listing.host_id and state = 'answers') end;
$$;

create function private.set_terms(listing_id uuid, player uuid, new_state text) returns void
language sql set search_path = '' as $$
  insert into private.match_terms (post_id, player_id, state, placed_by)
  values (listing_id, player, new_state, case new_state when 'placed' then auth.uid() end)
  on conflict (post_id, player_id) do update set state = new_state, seen_at = null,
    placed_by = case when player is distinct from auth.uid() then coalesce(excluded.placed_by, match_terms.placed_by) end;
$$;

/* By joining, a member agrees to the match as it is. */
create function private.agree(listing_id uuid, player uuid) returns void
language sql set search_path = '' as $$
  delete from private.match_terms where post_id = listing_id and player_id = player;
$$;

/* Members get a place in a match. Called before their votes say so. */
create function private.note_places(listing public.match_posts, players uuid[]) returns void
language plpgsql set search_path = '' as $$
declare
  joined constant uuid[] := private.joiners(listing.id);
  player uuid;
  current text;
begin
  foreach player in array players loop
    if player = auth.uid() then
      continue; -- their own choice
    end if;
    current := (select state from private.match_terms where post_id = listing.id and player_id = player);
    if current = 'waiting' then
      perform private.set_terms(listing.id, player, 'changed');
    elsif player <> all (joined) then
      perform private.set_terms(listing.id, player, 'placed');
    elsif current is null and listing.pick_mode = 'manual' and listing.expires_at < now() + interval '12 hours' then
      perform private.set_terms(listing.id, player, 'picked');
    end if;
  end loop;
end $$;

/* The match is another one for these players: it has moved to another hour or court, or somebody else plays. While its roster is
   open, they see the whole of it only once that is settled: until then they wait. */
create function private.note_change(listing_id uuid, players uuid[], new_state text default 'changed') returns void
language sql set search_path = '' as $$
  insert into private.match_terms (post_id, player_id, state)
  select distinct listing_id, player, new_state from unnest(players) player where player is distinct from auth.uid()
  on conflict (post_id, player_id) do update set state = new_state, seen_at = null
  where match_terms.state in ('changed', 'picked');
$$;

/* Nobody is put into match after match by a stranger. An organiser who is no friend has one match ahead with them, until they join or
   leave it or write in its chat. */
create function private.placed_already(player uuid, organiser uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return exists (
      select from private.match_terms terms join public.match_posts listing on listing.id = terms.post_id
      where player_id = player and placed_by = organiser and expires_at > now()
        and not exists (select from public.match_chat line where line.post_id = listing.id and line.user_id = player))
    and not private.are_friends(player, organiser)
    and not exists (select from public.app_admins where user_id = organiser);
end $$;
