-- 60 sample members, each with the password 246810. Number 1 is ready to try the app with: elif@pelto.example.
-- Number 60 runs it: operator@pelto.example. Their matches, points and friends come from the files after this one.

select setseed(0.1); -- for their invitation codes

create temporary table sample_members (
  number integer, full_name text, username text, age integer, gender text, city text, district text,
  level text, play_format text, play_times text[], joined_days_ago integer
);
insert into sample_members values
  (1, 'Elif Yıldız', 'elif', 29, 'K', 'İstanbul', 'Kadıköy', 'orta', 'ikisi', '{hafta_ici_aksam,hafta_sonu}', 150),
  (2, 'Emre Kaya', 'emre.kaya', 26, 'E', 'İstanbul', 'Beşiktaş', 'orta', 'ikisi', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 53),
  (3, 'Zeynep Arslan', 'zeynep_arslan', 34, 'K', 'Ankara', 'Etimesgut', 'ileri', 'ikisi', '{hafta_ici_aksam,hafta_sonu}', 147),
  (4, 'Mert Demir', 'mert_demir', 27, 'E', 'İstanbul', 'Beşiktaş', 'baslangic', 'tekler', '{hafta_ici_sabah}', 229),
  (5, 'Defne Korkmaz', 'defnek9', 38, 'K', 'Ankara', 'Çankaya', 'baslangic', 'ikisi', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 111),
  (6, 'Burak Yılmaz', 'burak.yilmaz', 37, 'E', 'İzmir', 'Karşıyaka', 'ileri', 'tekler', '{hafta_sonu}', 188),
  (7, 'Selin Aydın', 'selin_aydin', 39, 'K', 'İstanbul', 'Bakırköy', 'orta', 'ciftler', '{hafta_ici_aksam}', 66),
  (8, 'Kerem Aksoy', 'kerem.aksoy', 41, 'E', 'İstanbul', 'Ataşehir', 'orta', 'ciftler', '{hafta_ici_aksam}', 164),
  (9, 'Merve Çetin', 'merve.cetin', 43, 'K', 'İstanbul', 'Üsküdar', 'turnuva', 'ikisi', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 219),
  (10, 'Onur Çelik', 'onur_celik', 25, 'E', 'İstanbul', 'Kadıköy', 'baslangic', 'ikisi', '{hafta_ici_sabah}', 182),
  (11, 'İrem Şahin', 'irem.sahin', 39, 'K', 'İstanbul', 'Üsküdar', 'orta', 'tekler', '{hafta_ici_sabah}', 73),
  (12, 'Barış Özdemir', 'baris.ozdemir', 32, 'E', 'İstanbul', 'Şişli', 'turnuva', 'tekler', '{hafta_sonu}', 165),
  (13, 'Derya Koç', 'derya.koc', 36, 'K', 'İstanbul', 'Beşiktaş', 'turnuva', 'ikisi', '{hafta_ici_aksam,hafta_sonu}', 177),
  (14, 'Tolga Şen', 'tolga.sen', 29, 'E', 'İstanbul', 'Kadıköy', 'ileri', 'ikisi', '{hafta_ici_sabah,hafta_sonu}', 108),
  (15, 'Ebru Tunç', 'ebru_tunc', 30, 'K', 'İstanbul', 'Sarıyer', 'ileri', 'tekler', '{hafta_ici_sabah}', 49),
  (16, 'Cem Polat', 'cem_polat', 29, 'E', 'İzmir', 'Urla', 'orta', 'tekler', '{hafta_ici_aksam}', 211),
  (17, 'Nazlı Erdem', 'nazli_erdem', 34, 'K', 'İzmir', 'Karşıyaka', 'ileri', 'tekler', '{hafta_ici_aksam,hafta_sonu}', 4),
  (18, 'Deniz Uysal', 'denizu4', 41, 'E', 'İstanbul', 'Şişli', 'orta', 'tekler', '{hafta_ici_sabah,hafta_sonu}', 214),
  (19, 'Gizem Uçar', 'gizem.ucar', 43, 'K', 'Ankara', 'Çankaya', 'orta', 'ikisi', '{hafta_ici_aksam}', 152),
  (20, 'Ozan Kurt', 'ozank3', 35, 'E', 'İstanbul', 'Şişli', 'ileri', 'ciftler', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 104),
  (21, 'Ceren Özkan', 'ceren.ozkan', 21, 'K', 'İstanbul', 'Ataşehir', 'ileri', 'tekler', '{hafta_ici_sabah}', 229),
  (22, 'Kaan Doğan', 'kaan.dogan', 24, 'E', 'İstanbul', 'Üsküdar', 'ileri', 'tekler', '{hafta_ici_aksam}', 27),
  (23, 'Begüm Sezer', 'begums8', 32, 'K', 'Ankara', 'Etimesgut', 'orta', 'tekler', '{hafta_ici_sabah,hafta_sonu}', 197),
  (24, 'Serkan Aslan', 'serkan_aslan', 39, 'E', 'Ankara', 'Çankaya', 'orta', 'ikisi', '{hafta_ici_aksam,hafta_sonu}', 113),
  (25, 'Aslı Güneş', 'asli.gunes', 19, 'K', 'İzmir', 'Bornova', 'orta', 'tekler', '{hafta_sonu}', 140),
  (26, 'Umut Bulut', 'umut.bulut', 17, 'E', 'Ankara', 'Etimesgut', 'ileri', 'ciftler', '{hafta_ici_sabah}', 20),
  (27, 'Pınar Toprak', 'pinar.toprak', 37, 'K', 'İzmir', 'Konak', 'orta', 'tekler', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 119),
  (28, 'Volkan Eren', 'volkan_eren', 42, 'E', 'Ankara', 'Çankaya', 'orta', 'ikisi', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 0),
  (29, 'Melis Duman', 'melis_duman', 27, 'K', 'İstanbul', 'Üsküdar', 'baslangic', 'ikisi', '{hafta_ici_aksam,hafta_sonu}', 210),
  (30, 'Arda Keskin', 'arda.keskin', 36, 'E', 'İstanbul', 'Ataşehir', 'orta', 'ciftler', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 139),
  (31, 'Yasemin Karaca', 'yasemin_karaca', 33, 'K', 'İzmir', 'Karşıyaka', 'baslangic', 'ikisi', '{hafta_ici_sabah,hafta_sonu}', 59),
  (32, 'Tunç Bayraktar', 'tunc.bayraktar', 51, 'E', 'İstanbul', 'Kadıköy', 'ileri', 'tekler', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 154),
  (33, 'Buse Ateş', 'buse_ates', 36, 'K', 'İzmir', 'Konak', 'ileri', 'tekler', '{hafta_ici_aksam,hafta_sonu}', 74),
  (34, 'Hakan Güler', 'hakan.guler', 32, 'E', 'İzmir', 'Karşıyaka', 'baslangic', 'ciftler', '{hafta_ici_aksam}', 103),
  (35, 'Damla Bilgin', 'damla_bilgin', 41, 'K', 'İstanbul', 'Beşiktaş', 'ileri', 'tekler', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 35),
  (36, 'Sinan Turan', 'sinan_turan', 24, 'E', 'İstanbul', 'Kadıköy', 'baslangic', 'ciftler', '{hafta_ici_sabah,hafta_sonu}', 127),
  (37, 'Esra Yalçın', 'esra.yalcin', 18, 'K', 'İzmir', 'Karşıyaka', 'orta', 'ciftler', '{hafta_ici_aksam,hafta_sonu}', 150),
  (38, 'Alper Yavuz', 'alper.yavuz', 20, 'E', 'Ankara', 'Yenimahalle', 'orta', 'tekler', '{hafta_sonu}', 64),
  (39, 'Özge Taş', 'ozge.tas', 23, 'K', 'Ankara', 'Çankaya', 'baslangic', 'ciftler', '{hafta_ici_aksam}', 0),
  (40, 'Murat Kılıç', 'murat_kilic', 35, 'E', 'Ankara', 'Yenimahalle', 'baslangic', 'ciftler', '{hafta_sonu}', 34),
  (41, 'Hande Soylu', 'handes4', 29, 'K', 'İstanbul', 'Beşiktaş', 'ileri', 'tekler', '{hafta_ici_aksam,hafta_sonu}', 217),
  (42, 'Efe Öztürk', 'efe_ozturk', 18, 'E', 'İzmir', 'Bornova', 'orta', 'tekler', '{hafta_ici_aksam}', 133),
  (43, 'Sibel Avcı', 'sibel.avci', 27, 'K', 'İstanbul', 'Sarıyer', 'orta', 'ikisi', '{hafta_ici_sabah,hafta_sonu}', 135),
  (44, 'Yiğit Aktaş', 'yigit_aktas', 26, 'E', 'İstanbul', 'Sarıyer', 'orta', 'ciftler', '{hafta_ici_sabah,hafta_sonu}', 86),
  (45, 'Tuğba Ergin', 'tugba_ergin', 33, 'K', 'İstanbul', 'Kadıköy', 'orta', 'tekler', '{hafta_ici_aksam,hafta_sonu}', 126),
  (46, 'Selim Başaran', 'selim_basaran', 27, 'E', 'İstanbul', 'Kadıköy', 'orta', 'ikisi', '{hafta_sonu}', 0),
  (47, 'Nehir Acar', 'nehir.acar', 47, 'K', 'İstanbul', 'Beşiktaş', 'turnuva', 'tekler', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 203),
  (48, 'Levent Oral', 'levent.oral', 33, 'E', 'İstanbul', 'Ataşehir', 'orta', 'ikisi', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 76),
  (49, 'Ayça Demirtaş', 'ayca_demirtas', 39, 'K', 'İzmir', 'Bornova', 'baslangic', 'ikisi', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 61),
  (50, 'Orhan Tekin', 'orhan.tekin', 25, 'E', 'Ankara', 'Çankaya', 'turnuva', 'ikisi', '{hafta_ici_sabah}', 106),
  (51, 'Gül Sarı', 'guls4', 17, 'K', 'İstanbul', 'Şişli', 'ileri', 'ikisi', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 43),
  (52, 'Cihan Durmaz', 'cihan.durmaz', 28, 'E', 'İstanbul', 'Kadıköy', 'ileri', 'tekler', '{hafta_ici_aksam}', 118),
  (53, 'Cansu Ekinci', 'cansue9', 43, 'K', 'İstanbul', 'Bakırköy', 'baslangic', 'ciftler', '{hafta_ici_aksam,hafta_sonu}', 36),
  (54, 'Berk Özer', 'berk.ozer', 40, 'E', 'İstanbul', 'Kadıköy', 'ileri', 'tekler', '{hafta_sonu}', 89),
  (55, 'Rüya Işık', 'ruyai7', 38, 'K', 'İstanbul', 'Kadıköy', 'orta', 'ikisi', '{hafta_ici_sabah,hafta_sonu}', 1),
  (56, 'Koray Altın', 'koray_altin', 32, 'E', 'Ankara', 'Yenimahalle', 'orta', 'tekler', '{hafta_ici_sabah,hafta_ici_aksam,hafta_sonu}', 224),
  (57, 'İlker Gündoğdu', 'ilker_gundogdu', 29, 'E', 'İstanbul', 'Sarıyer', 'orta', 'tekler', '{hafta_ici_aksam,hafta_sonu}', 88),
  (58, 'Furkan Çakır', 'furkanc2', 51, 'E', 'İstanbul', 'Beşiktaş', 'orta', 'tekler', '{hafta_ici_aksam,hafta_sonu}', 87),
  (59, 'Ege Soysal', 'ege.soysal', 43, 'E', 'İstanbul', 'Üsküdar', 'orta', 'ikisi', '{hafta_ici_sabah}', 161),
  (60, 'Nil Ertan', 'operator', 38, 'K', 'İstanbul', 'Beşiktaş', 'ileri', 'ikisi', '{hafta_sonu}', 240);

-- The platform signs nobody in whose tokens, address to come or identity's times are null.
insert into auth.users (instance_id, id, aud, role, email, encrypted_password, email_confirmed_at, confirmation_token,
  recovery_token, email_change, email_change_token_new, raw_app_meta_data, raw_user_meta_data, created_at, updated_at)
select
  '00000000-0000-0000-0000-000000000000', sample.member(number),
  'authenticated', 'authenticated', username || '@pelto.example',
  '$2b$10$A63Kmik4ZKUV8iQEz2qC5O/wNqs247i.h4h7abAcw75kFXz5goopu', now(), '', '', '', '',
  '{"provider": "email", "providers": ["email"]}',
  to_jsonb(sample_members) - 'number' - 'joined_days_ago' || '{"pin_set": true}',
  now() - make_interval(days => joined_days_ago), now()
from sample_members
order by number;

insert into auth.identities (user_id, provider, provider_id, identity_data, created_at, updated_at)
select id, 'email', id, jsonb_build_object('sub', id, 'email', email, 'email_verified', true), created_at, updated_at
from auth.users;

-- Two of three have a photo.
update public.profiles set
  created_at = case joined_days_ago when 0 then now() - make_interval(mins => number)
    else sample.on_day(-joined_days_ago, 8 + number % 12) end,
  avatar_url = case when number % 3 <> 0 then sample.picture(
    'portrait-' || lpad(portraits[(number - 1) / 2 % cardinality(portraits) + 1]::text, 2, '0'), 'avatars') end
from sample_members
join (values ('K', array[2, 4, 10, 13, 8, 24, 15, 18, 17, 19, 21]), ('E', array[3, 12, 5, 22, 7, 14, 1, 20, 11, 9, 16, 23, 6]))
  faces (gender, portraits) using (gender)
where profiles.username = sample_members.username;

insert into public.app_admins (user_id) values ('10000000-0000-4000-8000-000000000060');
drop table sample_members;
