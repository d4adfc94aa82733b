-- Open polls around number 1 and the operator, what members expect of the matches ahead, and shares that wait for a decision.

create temporary table sample_polls as
select number, sample.id() as id, owner, city, district, format, now() at time zone 'Europe/Istanbul' + days * interval '1 day' as day,
  slots::text[], venue, note, hours_left
from (values
  (1, 14, 'İstanbul', 'Kadıköy', 'Çiftler', 2, '{18:00,19:00,20:00,21:00}', 'Caddebostan Tenis Kortları', 'Dört kişi olalım, kaybeden çay ısmarlar.', 19.4),
  (2, 52, 'İstanbul', 'Kadıköy', 'Tekler', 1, '{08:00,09:00,20:00}', null, 'Yarın mutlaka oynamak istiyorum 🎾', 2.3),
  (3, 1, 'İstanbul', 'Kadıköy', 'Tekler', 4, '{09:00,10:00,11:00,17:00,18:00}', 'Kalamış Tenis Kulübü', null, 43.0),
  (4, 13, 'İstanbul', 'Beşiktaş', 'Çiftler', 3, '{19:00,20:00,21:00}', 'Levent Tenis Kortu', 'Seviye fark etmez.', 27.8),
  (5, 35, 'İstanbul', 'Beşiktaş', 'Tekler', 2, '{07:00,08:00}', null, null, 9.1),
  (6, 50, 'Ankara', 'Çankaya', 'Tekler', 2, '{18:00,19:00}', 'Ahlatlıbel Kortları', null, 30.0)
) as opened (number, owner, city, district, format, days, slots, venue, note, hours_left);

insert into public.match_polls (id, owner_id, city, district, format, poll_date, slots, venue, note, closes_at, created_at)
select id, sample.member(owner), city, district, format, to_char(day, 'DD.MM.YYYY'), slots, venue, note,
  now() + hours_left * interval '1 hour', now() - interval '4 hours' - number * interval '11 minutes'
from sample_polls;

-- The later hours of the evening suit most.
insert into public.match_poll_votes (poll_id, user_id, slot, created_at)
select polls.id, voter.id, slot, now() - abs(hashtext(voter.id || slot)) % 200 * interval '1 minute'
from sample_polls polls join public.profiles voter using (city), unnest(slots) with ordinality as hours (slot, place)
where voter.id <> sample.member(1) and abs(hashtext(voter.id::text || polls.number || slot)) % 10 < place
  and (voter.district = polls.district or abs(hashtext(voter.id::text || polls.number)) % 5 = 0);
insert into public.match_poll_votes (poll_id, user_id, slot) select id, sample.member(1), '20:00' from sample_polls where number = 1;

insert into public.match_poll_declines (poll_id, user_id, reason, created_at)
select id, sample.member(who), reason, now() - ago * interval '1 minute'
from sample_polls join (values (1, 11, 'Kort bana uzak', 50), (1, 29, 'O gün müsait değilim', 33), (2, 8, 'Başka maçım var', 20), (4, 4, 'Sakatlığım var', 70))
  as declined (number, who, reason, ago) using (number);
delete from public.match_poll_votes vote using public.match_poll_declines decline
where vote.poll_id = decline.poll_id and vote.user_id = decline.user_id;

insert into public.match_poll_likes (poll_id, user_id)
select id, sample.member(fan) from sample_polls, generate_series(1, 59) fan where abs(hashtext(number || '-' || fan)) % 9 = 0;

insert into public.match_poll_comments (poll_id, user_id, body, created_at)
select id, sample.member(who), body, now() - ago * interval '1 minute'
from sample_polls join (values
  (1, 10, 'Bana 20:00 çok uyar, yeni top getiririm.', 95), (1, 32, '21:00 olursa işten yetişirim.', 61), (1, 55, 'İlk çiftler maçım olacak, heyecanlıyım!', 12),
  (3, 14, 'Cumartesi sabahı iyi fikir.', 140), (4, 2, 'Kort ayarlandı mı?', 30), (4, 13, 'Evet, üç numara bizim.', 21)
) as said (number, who, body, ago) using (number)
order by ago desc;

-- The side with more points finds more friends.
insert into public.match_predictions (post_id, user_id, side)
select post.id, fan.id, case when abs(hashtext(post.id::text || fan.id)) % 100 < 50 + (owner.points - rival.points) / 8 then 'A' else 'B' end
from public.match_posts post
join public.profiles owner on owner.id = owner_id
join public.profiles rival on rival.id = selected_ids[cardinality(selected_ids)]
join public.profiles fan on fan.id not in (owner_id, sample.member(1)) and fan.id <> all (selected_ids) and abs(hashtext(fan.id::text || post.id)) % 3 = 0
where status = 'open' and roster_confirmed_at is not null and expires_at > now();

-- Shared results: some wait for the operators, the older ones were decided.
insert into public.share_rewards (user_id, post_id, link, status, created_at, decided_at)
select player, post_id, case when place % 3 > 0 then 'https://www.instagram.com/p/pelto-' || place end,
  case when place <= 4 then 'pending' when place % 4 = 0 then 'rejected' else 'approved' end,
  confirmed_at + interval '13 hours', case when place > 4 then confirmed_at + interval '1 day' end
from (
  select case when row_number() over (order by confirmed_at desc) % 2 = 0 then opponent_id else reporter_id end as player, post_id, confirmed_at,
    row_number() over (order by confirmed_at desc) as place
  from public.match_results where status = 'confirmed' and confirmed_at < now() - interval '3 days'
  order by confirmed_at desc limit 14
) shared where player <> sample.member(1);
