-- Who has agreed to a match. Nobody loses points or standing through a match that they did not choose as it is: scores, absences
-- and late leaving all ask unagreed_players.

create table private.match_terms ( -- whoever joined, got a place and found nothing changed has no row here
  post_id uuid references public.match_posts on delete cascade,
  player_id uuid references public.profiles on delete cascade,
  state text not null check (state in (
    'placed', -- somebody else put them into the match
    'waiting', -- joined, and found no place
    'changed', -- joined, then moved up from the waiting list, or the match moved to another hour or court
    'picked', -- joined, then was chosen by the listing's owner in the last hours
    'answers', -- gave somebody else their own place in the last day, when leaving has a price
    'left')), -- left or was taken off: only they themselves come back
  seen_at timestamptz, -- when they first had the app open since
  primary key (post_id, player_id)
);
create index match_terms_unseen_idx on private.match_terms (player_id) where seen_at is null;
create index match_terms_player_id_idx on private.match_terms (player_id);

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
  insert into private.match_terms (post_id, player_id, state) values (listing_id, player, new_state)
  on conflict (post_id, player_id) do update set state = new_state, seen_at = null;
$$;

/* By joining, or by entering or confirming the score, a member agrees to the match as it is. */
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
begin
  foreach player in array players loop
    if player = auth.uid() then
      continue; -- their own choice
    elsif player <> all (joined) then
      perform private.set_terms(listing.id, player, 'placed');
    elsif exists (select from private.match_terms where post_id = listing.id and player_id = player) then
      update private.match_terms set state = 'changed', seen_at = null
      where post_id = listing.id and player_id = player and state = 'waiting';
    elsif listing.pick_mode = 'manual' and listing.expires_at < now() + interval '12 hours' then
      perform private.set_terms(listing.id, player, 'picked');
    end if;
  end loop;
end $$;

/* The match has moved to another hour or court. */
create function private.note_change(listing public.match_posts) returns void
language sql set search_path = '' as $$
  insert into private.match_terms (post_id, player_id, state)
  select listing.id, player, 'changed' from unnest(listing.owner_id || private.joiners(listing.id)) player
  where player is distinct from auth.uid()
  on conflict (post_id, player_id) do update set state = 'changed', seen_at = null
  where match_terms.state in ('changed', 'picked');
$$;
