-- What waits for the operators: reports, faults and ideas, and two members who play each other too often. And what they did.

insert into public.reports (reporter_id, reported_user_id, reason, details, post_id, listing_id, status, created_at)
select sample.member(reporter), sample.member(reported), reason, details,
  case when post then (select id from public.feed_posts where author_id = sample.member(reported) order by created_at desc limit 1) end,
  case when listing then (select id from public.market_listings where seller_id = sample.member(reported) order by created_at desc limit 1) end,
  status, now() - hours_ago * interval '1 hour'
from (values
  (9, 2, 'inappropriate', 'Fotoğrafta izin almadığı kişiler görünüyor.', true, false, 'open', 5),
  (14, 40, 'harassment', 'Maçtan sonra üst üste kötü mesajlar yazdı.', false, false, 'open', 20),
  (22, 36, 'spam', null, false, true, 'reviewed', 90)
) as report (reporter, reported, reason, details, post, listing, status, hours_ago);

insert into public.support_messages (user_id, category, body, device, status, created_at) values
  (sample.member(10), 'hata', 'Maç saatini değiştirince takvimimdeki kayıt eski saatte kalıyor.', 'Android 15 · Pixel 8', 'open', now() - interval '3 hours'),
  (sample.member(47), 'oneri', 'Kortların ışıklı olup olmadığı rehberde yazsa çok iyi olur.', 'Android 14 · Galaxy S23', 'open', now() - interval '2 days'),
  (sample.member(13), 'hesap', 'Soyadım evlenince değişti, nasıl düzeltebilirim?', null, 'closed', now() - interval '8 days');

insert into public.announcements (title, body, action_label, action_route, ends_at, created_at) values
  ('Kış ligi bu hafta sonu başlıyor', 'Yeni sezonda herkes aynı çizgiden başlamaz: puanın seninle gelir. İlk maçını şimdiden ayarla.',
    'Maç bul', '/map-selection?mode=match', now() - interval '2 days', now() - interval '9 days');
insert into public.announcement_seen (announcement_id, user_id)
select announcement.id, profile.id from public.announcements announcement, public.profiles profile where profile.points % 3 > 0;
