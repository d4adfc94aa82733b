-- The public tennis facilities of İstanbul (İBB Spor İstanbul), a few of other cities, and two suggestions to look at.

insert into public.courts (name, city, district, indoor, surface, court_count, lighting, price_note, note, status)
select name, city, district, indoor, surface, courts, lit, price, note, 'approved'
from (values
  ('Bağcılar Spor Kompleksi', 'İstanbul', 'Bağcılar', 'indoor', 'hard', 2, true, null, 'İBB Spor İstanbul tesisi'),
  ('Bayrampaşa Spor Kompleksi', 'İstanbul', 'Bayrampaşa', null, 'hard', 1, true, null, 'İBB Spor İstanbul tesisi'),
  ('Caddebostan Tenis Kortları', 'İstanbul', 'Kadıköy', 'outdoor', 'hard', 6, true, null, 'İBB Spor İstanbul tesisi. Sahil yolunda, ücretli otopark yanında.'),
  ('Hasbahçe Tenis Kortları', 'İstanbul', 'Kağıthane', 'outdoor', 'hard', 4, true, null, 'İBB Spor İstanbul tesisi'),
  ('Zeytinburnu Spor Kompleksi', 'İstanbul', 'Zeytinburnu', 'indoor', 'hard', 2, true, null, 'İBB Spor İstanbul tesisi'),
  ('Florya Spor Tesisi', 'İstanbul', 'Bakırköy', 'both', 'hard', 5, true, null, 'İBB Spor İstanbul tesisi'),
  ('Büyükçekmece Spor Kompleksi', 'İstanbul', 'Büyükçekmece', 'indoor', 'hard', 1, true, null, 'İBB Spor İstanbul tesisi'),
  ('Avcılar Sahil Tenis Kortları', 'İstanbul', 'Avcılar', 'outdoor', 'hard', 3, true, null, 'İBB Spor İstanbul tesisi'),
  ('Kaynarca Spor Tesisi', 'İstanbul', 'Pendik', 'outdoor', 'hard', 2, true, null, 'İBB Spor İstanbul tesisi'),
  ('Maltepe Orhangazi Spor Tesisi', 'İstanbul', 'Maltepe', 'indoor', 'hard', 2, true, null, 'İBB Spor İstanbul tesisi'),
  ('Sarıyer Spor Kompleksi', 'İstanbul', 'Sarıyer', 'indoor', 'hard', 1, true, null, 'İBB Spor İstanbul tesisi'),
  ('Pendik Çamlık Spor Tesisi', 'İstanbul', 'Pendik', 'both', 'hard', 3, true, null, 'İBB Spor İstanbul tesisi'),
  ('Pendik Sahil Tenis Kortları', 'İstanbul', 'Pendik', 'outdoor', 'hard', 4, true, null, 'İBB Spor İstanbul tesisi'),
  ('Safa Tepesi Spor Tesisi', 'İstanbul', 'Sancaktepe', 'indoor', 'hard', 1, true, null, 'İBB Spor İstanbul tesisi'),
  ('Silivri Spor Kompleksi', 'İstanbul', 'Silivri', 'indoor', 'hard', 1, true, null, 'İBB Spor İstanbul tesisi'),
  ('Sultanbeyli Spor Kompleksi', 'İstanbul', 'Sultanbeyli', 'indoor', 'hard', 1, true, null, 'İBB Spor İstanbul tesisi'),
  ('Sultanbeyli Gölet Tenis Kortları', 'İstanbul', 'Sultanbeyli', 'outdoor', 'hard', 2, true, null, 'İBB Spor İstanbul tesisi'),
  ('Kafkale Spor Kompleksi', 'İstanbul', 'Tuzla', 'indoor', 'hard', 1, true, null, 'İBB Spor İstanbul tesisi'),
  ('Tuzla Sahil Tenis Kortları', 'İstanbul', 'Tuzla', 'outdoor', 'hard', 2, true, null, 'İBB Spor İstanbul tesisi'),
  ('Kalamış Örnek Tenis Kulübü', 'İstanbul', 'Kadıköy', 'both', 'clay', 8, true, 'Saatlik 700 TL', 'Misafir oyuncular hafta içi 17:00’ye kadar.'),
  ('Çankaya Örnek Kortları', 'Ankara', 'Çankaya', 'outdoor', 'clay', 4, false, 'Saatlik 400 TL', null),
  ('Karşıyaka Örnek Tenis Parkı', 'İzmir', 'Karşıyaka', 'outdoor', 'hard', 3, true, null, null)
) as listed (name, city, district, indoor, surface, courts, lit, price, note);

insert into public.courts (name, city, district, indoor, surface, court_count, lighting, price_note, note, suggested_by, created_at)
values
  ('Göztepe Parkı Kortu', 'İstanbul', 'Kadıköy', 'outdoor', 'hard', 1, true, 'Ücretsiz', 'Sabah 07:00’den önce sıra olmuyor.', sample.member(55), now() - interval '6 hours'),
  ('Bebek Duvar Kortu', 'İstanbul', 'Beşiktaş', 'outdoor', 'other', 1, false, null, 'Duvar çalışması için.', sample.member(1), now() - interval '2 days');
