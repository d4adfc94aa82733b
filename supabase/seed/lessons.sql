-- Trainings around number 1 for the coming days, and coaches with their lessons. Number 9 is a coach of hers, number 32 waits.

update public.profiles set is_coach = true where id in (sample.member(9), sample.member(13), sample.member(14), sample.member(50));

insert into public.trainings (owner_id, kind, description, city, district, venue, starts_at, duration_min, capacity,
  min_points, max_points, fee, court_booked, created_at)
select sample.member(owner), kind, description, city, district, venue,
  sample.on_day(days, 0) + at::interval,
  minutes, places, lowest, highest, fee, booked, now() - hours_ago * interval '1 hour'
from (values
  (10, 'ralli', 'Tempolu ralli, sonra kısa top. Toplar bende.', 'İstanbul', 'Kadıköy', 'Caddebostan Tenis Kortları', 1, time '19:00', 90, 1, 850, 1150, 0, true, 5),
  (1, 'servis', 'İkinci servisime çalışıyorum, karşılamak isteyen gelsin.', 'İstanbul', 'Kadıköy', 'Kalamış Spor Tesisi', 2, time '08:30', 60, 2, null, null, 0, true, 20),
  (14, 'ders', 'Voleler ve fileye geliş. Dört kişilik grup.', 'İstanbul', 'Kadıköy', 'Fenerbahçe Tenis Kulübü', 3, time '18:00', 90, 4, null, 1400, 450, true, 30),
  (52, 'mac_provasi', 'Turnuvadan önce iki set. Puan yok, stres yok.', 'İstanbul', 'Kadıköy', 'Moda Sahil Kortları', 4, time '20:00', 120, 1, 900, null, 0, false, 9),
  (13, 'kondisyon', 'Sahilde koşu, kortta ayak hareketi.', 'İstanbul', 'Beşiktaş', 'Bebek Parkı', 2, time '07:30', 60, 8, null, null, 0, false, 40),
  (47, 'ralli', '', 'İstanbul', 'Beşiktaş', 'Levent Tenis Kortu', 5, time '21:00', 60, 3, 1000, 1400, 0, true, 2),
  (50, 'ders', 'Tek el backhand atölyesi', 'Ankara', 'Çankaya', 'Ahlatlıbel Kortları', 6, time '11:00', 120, 6, null, null, 600, true, 70)
) as opened (owner, kind, description, city, district, venue, days, at, minutes, places, lowest, highest, fee, booked, hours_ago);

insert into public.training_joins (training_id, user_id, created_at)
select id, sample.member(joiner), trainings.created_at + interval '1 hour'
from public.trainings join (values ('servis', 36), ('ders', 1), ('ders', 55), ('mac_provasi', 32), ('kondisyon', 2), ('kondisyon', 35))
  joins (kind, joiner) using (kind)
where owner_id <> sample.member(joiner) and city = 'İstanbul';

insert into public.coach_listings (coach_id, title, lesson_type, levels, city, district, venue, price, duration_min, description, created_at)
select sample.member(coach), title, type, levels::text[], city, district, venue, price, minutes, description, now() - days_ago * interval '1 day'
from (values
  (14, 'İlk raketinden ilk maçına', 'ozel', '{baslangic}', 'İstanbul', 'Kadıköy', 'Fenerbahçe Tenis Kulübü', 1600, 60, 'Sekiz derste servis atıp maç yapacak hâle geliyorsun. Raket ve top benden.', 1),
  (14, 'Akşam grubu: tekrar tekrar ralli', 'grup', '{baslangic,orta}', 'İstanbul', 'Kadıköy', 'Caddebostan Tenis Kortları', 600, 90, 'Salı ve perşembe 20:00. En fazla dört kişi.', 6),
  (9, 'Maç okuma ve taktik', 'ozel', '{orta,ileri}', 'İstanbul', 'Üsküdar', '', 2000, 60, 'Bir setini izliyorum, sonra oyun planını birlikte kuruyoruz.', 3),
  (13, 'Ayak hareketi kampı', 'kondisyon', '{}', 'İstanbul', 'Beşiktaş', 'Bebek Parkı', 0, 45, 'Haftada iki sabah, her seviyeye uygun.', 4),
  (13, 'Mini tenis (6-10 yaş)', 'cocuk', '{baslangic}', 'İstanbul', 'Beşiktaş', 'Levent Tenis Kortu', 850, 45, 'Yumuşak top, küçük kort, bol oyun.', 9),
  (50, 'Turnuva oyuncularına özel antrenman', 'ozel', '{ileri}', 'Ankara', 'Çankaya', 'Ahlatlıbel Kortları', 1800, 90, '', 2)
) as offered (coach, title, type, levels, city, district, venue, price, minutes, description, days_ago);

insert into public.coach_applications (user_id, city, district, experience_years, certificate, bio, status, admin_note, created_at)
values
  (sample.member(32), 'İstanbul', 'Kadıköy', 10, 'TTF 2. kademe antrenör belgesi',
    'Yirmi yıldır kortlardayım, son on yılda iki kulüpte çocuk ve yetişkin gruplarını çalıştırdım.', 'pending', null, now() - interval '7 hours'),
  (sample.member(41), 'İstanbul', 'Beşiktaş', 1, '',
    'Üniversite takımında oynadım, arkadaşlarıma ders veriyorum.', 'pending', null, now() - interval '2 days'),
  (sample.member(14), 'İstanbul', 'Kadıköy', 5, 'TTF 1. kademe antrenör belgesi',
    'Kulüpte başlangıç gruplarını çalıştırıyorum, öğrencilerim ligde oynuyor.', 'approved', '', now() - interval '50 days');
