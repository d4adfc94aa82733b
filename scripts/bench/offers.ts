import {memberId} from './tools/addMembers.ts';
import {addRows} from './tools/addRows.ts';
import {mainRead, READER} from './tools/mainRead.ts';
import type {BenchBackend, Measure} from './tools/measure.ts';

/** Every tenth member offers a lesson, a training and a used racket, asks to become a coach and suggests a court. */
const addOffers = (backend: BenchBackend) =>
  addRows(
    backend,
    `with offering as (
       select id, city, district, row_number() over (order by id) as number from public.profiles
       where right(id::text, 1) = '7' and not exists (select from public.coach_listings)
     ), coaches as (
       update public.profiles set is_coach = true from offering where profiles.id = offering.id
     ), lessons as (
       insert into public.coach_listings (coach_id, title, lesson_type, city, district, duration_min, created_at)
       select id, 'Özel ders', 'ozel', city, district, 60, now() - number * interval '1 hour' from offering
     ), trainings as (
       insert into public.trainings (owner_id, kind, city, district, venue, starts_at, duration_min, capacity)
       select id, 'ralli', city, district, 'Moda Kortları', now() + number * interval '1 minute', 60, 3 from offering
       returning id, owner_id
     ), joins as (
       insert into public.training_joins (training_id, user_id)
       select trainings.id, addressee_id from trainings join public.friendships on requester_id = owner_id
     ), applications as (
       insert into public.coach_applications (user_id, city, district, experience_years, bio, created_at)
       select id, city, district, 5, 'On yıldır oynuyor ve ders veriyorum.', now() - number * interval '1 hour' from offering
     ), courts as (
       insert into public.courts (name, city, district, status, suggested_by)
       select 'Kort ' || number, city, district, 'approved', id from offering
     ), listings as (
       insert into public.market_listings (seller_id, title, price, category, condition, created_at)
       select id, 'Raket', 1500, 'raket', 'az', now() - number * interval '1 hour' from offering
     )
     insert into public.app_admins (user_id) select $1::uuid on conflict do nothing`, // operators read the coaches and the market
    [memberId(READER)],
  );

const PLAYER = 'id, full_name, avatar_url, points, district, city, is_coach';

export default [
  mainRead('Lessons', client =>
    client
      .from('coach_listings')
      .select('*, coach:profiles!coach_listings_coach_id_fkey(id, full_name, avatar_url, points, city, district)')
      .eq('active', true)
      .order('created_at', {ascending: false})
      .limit(200),
  ),
  mainRead('Trainings with who joins', client =>
    client
      .from('trainings')
      .select(
        `*, owner:profiles!trainings_owner_id_fkey(${PLAYER}),
        training_joins(user_id, created_at, user:profiles!training_joins_user_id_fkey(${PLAYER}))`,
      )
      .eq('status', 'open')
      .gte('starts_at', new Date().toISOString())
      .order('starts_at')
      .limit(150),
  ),
  mainRead('Coaches and who wants to be one', client =>
    client
      .from('coach_applications')
      .select('*, user:profiles!coach_applications_user_id_fkey(id, full_name, avatar_url, points)')
      .order('created_at', {ascending: false})
      .limit(80),
  ),
  mainRead('Courts', client =>
    client.from('courts').select('*').eq('status', 'approved').order('city').order('district').order('name').limit(500),
  ),
  mainRead('Used gear', client =>
    client
      .from('market_listings')
      .select(
        'id, title, price, category, status, image_url, created_at, seller:profiles!market_listings_seller_id_fkey(full_name)',
      )
      .order('created_at', {ascending: false})
      .limit(150),
  ),
].map(
  (measure): Measure => ({
    ...measure,
    async run(context) {
      await addOffers(context.few);
      await addOffers(context.many);
      return measure.run(context);
    },
  }),
);
