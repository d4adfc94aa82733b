import type pg from 'pg';

const RESULTS_PER_MEMBER = 4;

export const member = (number: number) => `20000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

/** Writes members and played matches in bulk, past the rules that would take hours one by one. */
export async function addLeague(database: pg.Client, members: number) {
  const results = members * RESULTS_PER_MEMBER;
  await database.query(`
    create function pg_temp.member(number bigint) returns uuid language sql immutable as $$
      select ('20000000-0000-4000-8000-' || lpad((abs(number) % ${members})::text, 12, '0'))::uuid $$;
    set session_replication_role = replica; -- no triggers

    insert into auth.users (id, email) select pg_temp.member(n), n || '@example.com' from generate_series(1, ${members}) n;
    insert into profiles (id, full_name, username, city, district, points, wins, rated_matches, avatar_url, created_at)
    select pg_temp.member(n), 'Oyuncu ' || n, 'u' || lpad(n::text, 6, '0'), 'İstanbul', 'Semt ' || n % 40,
      500 + n * 7919 % 1300, n % 30, 1 + n % 30, 'https://x/' || n, now() - interval '200 days'
    from generate_series(1, ${members}) n;

    -- two months of doubles, 300 open listings, one of them new, and 100 matches that wait for a score
    insert into match_posts (owner_id, format, city, district, venue, match_date, match_time, expires_at, score_until, status, selected_ids, roster_confirmed_at, created_at)
    select pg_temp.member(n * 7919), 'Çiftler', 'İstanbul', 'Semt ' || n % 40, 'Kort ' || n % 100, '01.12.2026', '18:00', starts, starts + interval '3 days',
      case when n > 400 then 'completed' else 'open' end,
      case when n > 300 then array[pg_temp.member(n * 7919 + 1), pg_temp.member(n * 7919 + 2), pg_temp.member(n * 7919 + 3)] end,
      case when n > 300 then starts - interval '1 day' end, case n when 1 then now() else least(starts, now()) - interval '2 days' end
    from generate_series(1, ${results + 400}) n, lateral (select case
      when n <= 300 then now() + n * interval '1 hour' when n <= 400 then now() - interval '3 hours'
      else now() - interval '4 hours' - n * interval '60 days' / ${results} end as starts) moment;
    insert into match_votes (post_id, voter_id, vote, side)
    select id, player, 'join', case seat when 1 then 'A' else 'B' end from match_posts, unnest(selected_ids) with ordinality roster (player, seat);
    insert into match_results (post_id, reporter_id, partner_id, opponent_id, opponent2_id, format, winner_id, score, status, created_at, confirmed_at, played_at)
    select id, owner_id, selected_ids[1], selected_ids[2], selected_ids[3], format, owner_id, '6-4 6-4', 'confirmed', expires_at, expires_at, expires_at
    from match_posts where status = 'completed';
    insert into private.match_players (match_id, player_id, side, outcome, ranked, change, played_at, counted_at)
    select id, player, side, case side when 'A' then 'won' else 'lost' end, true, case side when 'A' then 30 else -30 end, played_at, played_at
    from match_results, lateral (values (reporter_id, 'A'), (partner_id, 'A'), (opponent_id, 'B'), (opponent2_id, 'B')) court (player, side);
    insert into rating_history (user_id, match_id, points_before, points_after, created_at)
    select player_id, match_id, 1000, 1000 + change, played_at from private.match_players order by played_at;

    insert into notifications (user_id, kind, title, created_at)
    select pg_temp.member(n), 'match_nearby', 'Bir üye semtinde maç arıyor', now() - age * interval '3 days'
    from generate_series(1, ${members}) n, generate_series(1, 5) age;

    set session_replication_role = origin;`);
  await database.query('vacuum analyze');
}
