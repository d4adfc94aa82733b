-- Who has agreed to a match. Nobody loses points or standing through a match that they did not choose as it is: scores, absences
-- and late leaving all ask unagreed_players.

create table private.match_terms ( -- whoever joined, got a place and found nothing changed has no row here
  post_id uuid references public.match_posts on delete cascade,
  player_id uuid references public.profiles on delete cascade,
  state text check (state in (
    'placed', -- somebody else put them into the match
    'waiting', -- joined, and learns only from the settled roster whether they play, or with whom
    'changed', -- joined, then the match got other players, another hour or court
    'settled', -- joined, and the roster was settled in the last hours
    'scored')), -- did not agree to the match before they entered or confirmed its score
  seen_at timestamptz, -- when they first had the app open since, or wrote in the match's chat
  placed_by uuid, -- who brought them into it, until they join, write in its chat or leave; no account needs to stand behind it any more
  payer_id uuid references public.profiles on delete set null, -- gave them the own place in the last day, when leaving has a price
  has_left boolean not null default false, -- by themselves: so nobody else brings them back
  primary key (post_id, player_id)
);
create index match_terms_unseen_idx on private.match_terms (player_id) where seen_at is null;
create index match_terms_player_id_idx on private.match_terms (player_id);
create index match_terms_payer_id_idx on private.match_terms (payer_id);

/* The players of a match whom it doesn't bind: others put them there, or they had not seen half an hour before it began what is new
   about it. A change also leaves them a day to go without a penalty. */
create function private.unagreed_players(listing public.match_posts, leaving boolean default false) returns uuid[]
language sql stable set search_path = '' as $$
  select array(
    select player_id from private.match_terms
    where post_id = listing.id and player_id = any (listing.owner_id || listing.selected_ids) and case state
      when 'placed' then true
      when 'scored' then false
      else (seen_at <= listing.expires_at - interval '30 minutes'
        and not (leaving and state <> 'settled' and seen_at > now() - interval '1 day')) is not true end);
$$;

/* Who pays when this player of a match stays away: they themselves, or while it doesn't bind them whoever gave them the own place. */
create function private.liable_player(listing public.match_posts, player uuid, leaving boolean default false) returns uuid
language sql stable set search_path = '' as $$
  select case when player <> all (private.unagreed_players(listing, leaving)) then player
    else (select payer_id from private.match_terms where post_id = listing.id and player_id = player) end;
$$;

create function private.set_terms(listing_id uuid, player uuid, new_state text) returns void
language sql set search_path = '' as $$
  insert into private.match_terms (post_id, player_id, state, placed_by) values (listing_id, player, new_state, nullif(auth.uid(), player))
  on conflict (post_id, player_id) do update set state = new_state, seen_at = null, placed_by = excluded.placed_by;
$$;

/* By joining, a member agrees to the match as it is. */
create function private.agree(listing_id uuid, player uuid) returns void
language sql set search_path = '' as $$
  delete from private.match_terms where post_id = listing_id and player_id = player;
$$;

/* Members get a place in a match. Called before their votes say so: whoever has joined wanted it. */
create function private.note_places(listing public.match_posts, players uuid[]) returns void
language sql set search_path = '' as $$
  select private.set_terms(listing.id, player, 'placed') from unnest(players) player
  where player is distinct from auth.uid() and player <> all (private.joiners(listing.id));
$$;

/* The match is another one for these players: it has moved to another hour or court, or somebody else plays. Who waits for its roster
   goes on waiting, and nobody answers any more for whom they gave their place in it as it was. */
create function private.note_change(listing_id uuid, players uuid[], new_state text default 'changed') returns void
language sql set search_path = '' as $$
  insert into private.match_terms (post_id, player_id, state)
  select distinct listing_id, player, new_state from unnest(players) player where player is distinct from auth.uid()
  on conflict (post_id, player_id) do update
  set state = case when match_terms.state in ('changed', 'settled') then new_state else match_terms.state end,
    seen_at = null, payer_id = null;
$$;

/* The roster is settled. Whoever settles it, or fills it by joining, knows it. It is news to those who waited for it, and in the last
   hours to all others. Joiners without a place go on waiting for one. */
create function private.note_settled(listing public.match_posts, players uuid[]) returns void
language plpgsql set search_path = '' as $$
declare
  late constant boolean := listing.expires_at < now() + interval '11 hours';
begin
  perform private.agree(listing.id, player) from unnest(players) player where player = auth.uid();
  update private.match_terms set seen_at = null where post_id = listing.id and (late or state = 'waiting');
  insert into private.match_terms (post_id, player_id, state)
  select listing.id, player, 'settled' from unnest(players) player where late and player is distinct from auth.uid()
  on conflict do nothing;
  perform private.note_change(listing.id, array(select unnest(private.joiners(listing.id)) except select unnest(players)), 'waiting');
end $$;

create function private.note_leaving(listing_id uuid, player uuid) returns void
language sql set search_path = '' as $$
  insert into private.match_terms (post_id, player_id, has_left) values (listing_id, player, player is not distinct from auth.uid())
  on conflict (post_id, player_id) do update set state = null, payer_id = null, placed_by = null, has_left = excluded.has_left;
$$;

/* Whether a stranger brought this member into the match, who has given no answer yet. Friends and operators are no strangers. */
create function private.brought_by_stranger(listing_id uuid, player uuid) returns boolean
language plpgsql stable set search_path = '' as $$
begin
  return exists (
    select from private.match_terms
    where post_id = listing_id and player_id = player and placed_by is not null
      and (state is distinct from 'waiting' or seen_at is null) -- who voted for its hour is bound once they have seen it
      and not private.are_friends(player, placed_by)
      and not exists (select from public.app_admins where user_id = placed_by));
end $$;

/* Nobody is put into match after match by a stranger: an organiser has one ahead with them until they answer. */
create function private.placed_already(player uuid, organiser uuid) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from private.match_terms join public.match_posts on id = post_id
    where player_id = player and placed_by = organiser and status = 'open' and expires_at > now()
      and state is distinct from 'waiting' -- these voted for the hour
      and private.brought_by_stranger(post_id, player));
$$;
