import {addRows} from './addRows.ts';
import type {BenchBackend} from './measure.ts';

export const listingId = (number: number) => `10000000-0000-4000-9000-${String(number).padStart(12, '0')}`;

/** 200 open listings in the order of their numbers, each with one who joined: with the members' results a board of 300
 * matches. */
export const addMatches = (backend: BenchBackend) =>
  addRows(
    backend,
    `with players as (select id, city, district, row_number() over (order by id) as number from public.profiles),
     listings as (
       insert into public.match_posts (id, owner_id, format, city, district, venue, match_date, match_time, expires_at, created_at)
       select ('10000000-0000-4000-9000-' || lpad((number - 100)::text, 12, '0'))::uuid, id, 'Çiftler', city, district, 'Moda Kortları',
         to_char(clock, 'DD.MM.YYYY'), to_char(clock, 'HH24:MI'), clock at time zone 'Europe/Istanbul', now() - interval '1 day'
       from players, lateral (
         select date_trunc('minute', now() at time zone 'Europe/Istanbul') + interval '7 days' + number * interval '5 minutes' as clock
       ) start
       where number between 101 and 300
       on conflict do nothing returning id, owner_id
     )
     insert into public.match_votes (post_id, voter_id, vote)
     select listings.id, guest.id, 'join' from listings
     join players owner on owner.id = owner_id join players guest on guest.number = owner.number + 1000`,
  );
