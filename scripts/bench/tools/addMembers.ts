import pg from 'pg';

export const memberId = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, '0')}`;

/** Members 1 to `count`, with names, places and points spread as in a community that has played for two years. */
export async function addMembers(database: string, count: number) {
  const client = new pg.Client(database);
  await client.connect();
  await client.query('begin');
  await client.query('set local session_replication_role = replica'); // spares what the triggers would do for each
  await client.query(`create function pg_temp.member(n bigint) returns uuid language sql immutable as $$
    select ('00000000-0000-4000-8000-' || lpad(n::text, 12, '0'))::uuid $$`);
  await client.query(
    `with accounts as (
       insert into auth.users (id, email, email_confirmed_at)
       select ('00000000-0000-4000-8000-' || lpad(n::text, 12, '0'))::uuid, 'uye' || n || '@example.com', now()
       from generate_series(1, $1) n returning id, right(id::text, 12)::int as n
     )
     insert into public.profiles (id, username, full_name, age, gender, city, district, avatar_url, points, wins, created_at)
     select id, 'uye' || n, 'Üye ' || n, 18 + n % 50, (array['K', 'E'])[1 + n % 2],
       (array['İstanbul', 'Ankara', 'İzmir'])[1 + n % 3], (array['Kadıköy', 'Çankaya', 'Bornova'])[1 + n % 3],
       'https://pelto.example/storage/v1/object/public/avatars/' || id || '/photo.jpg', 700 + n * 7919 % 900, n % 60, now() - n * interval '20 minutes'
     from accounts`,
    [count],
  );
  // Ten friends and a few notifications each; the reads of one member must not slow down with those of all others.
  await client.query(
    `insert into public.friendships (requester_id, addressee_id, status)
     select pg_temp.member(n), pg_temp.member(1 + (n + step * 37) % $1), 'accepted' from generate_series(1, $1) n, generate_series(1, 5) step`,
    [count],
  );
  await client.query('insert into public.presence (user_id) select id from public.profiles');
  await client.query(
    `insert into public.notifications (user_id, actor_id, kind, title, link, created_at)
     select pg_temp.member(n), pg_temp.member(1 + (n + age) % $1), 'follow', 'Bir üye seni takip etmeye başladı', '/friends', now() - age * interval '1 hour'
     from generate_series(1, $1) n, generate_series(1, 5) age`,
    [count],
  );
  // Two posts each, every fifth of them a result, with four likes and a comment
  await client.query(
    `with results as (
       insert into public.match_results (reporter_id, opponent_id, format, winner_id, score, status, played_at)
       select pg_temp.member(n), pg_temp.member(1 + n % $1), 'Tekler', pg_temp.member(n), '6-4 6-4', 'confirmed', now()
       from generate_series(1, $1 * 2 / 5) n returning id, reporter_id
     )
     insert into public.feed_posts (author_id, result_id) select reporter_id, id from results`,
    [count],
  );
  await client.query(
    `insert into public.feed_posts (author_id, body, image_url)
     select pg_temp.member(1 + n % $1), 'Gönderi ' || n, case when n % 2 = 0 then 'https://pelto.example/storage/v1/object/public/posts/photo.jpg#1' end
     from generate_series(1, $1 * 8 / 5) n`,
    [count],
  );
  await client.query(`update public.feed_posts set created_at = now() - random() * interval '300 days'`);
  await client.query(
    `insert into public.feed_likes (post_id, user_id)
     select id, pg_temp.member(1 + (abs(hashtext(id::text) % $1) + step * 37) % $1) from public.feed_posts, generate_series(1, 4) step`,
    [count],
  );
  await client.query(
    "insert into public.feed_comments (post_id, author_id, body) select id, author_id, 'Tebrikler' from public.feed_posts",
  );
  await client.query('commit');
  await client.query('analyze');
  await client.end();
}
