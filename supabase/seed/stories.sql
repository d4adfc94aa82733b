-- What can be watched on the home tab now, number 1's own story included, and what the operators announce.

insert into public.stories (author_id, image_url, caption, created_at, expires_at)
select sample.member(author), sample.picture(picture), caption, now() - hours_ago * interval '1 hour',
  now() + (24 - hours_ago) * interval '1 hour'
from (values
  (13, 'evening-court', 'Işıklar yandı, kort bizim', 1.2),
  (13, 'three-balls', null, 0.6),
  (2, 'won-the-cup', 'Kupa yine Beşiktaş''ta 🏆', 3.5),
  (10, 'strings', 'Yeni kordaj, eski bahaneler', 5),
  (9, 'morning-dew', 'Sabahın ilk topu', 9),
  (9, 'coach-basket', '200 backhand: tamam', 8),
  (47, 'night-match', null, 11),
  (14, 'towel-break', 'Üçüncü set', 15),
  (1, 'net-shadow', 'Bugünkü antrenman', 2)
) as shared (author, picture, caption, hours_ago);

insert into public.story_views (story_id, viewer_id, liked, viewed_at)
select story.id, sample.member(viewer), viewer % 3 = 0, story.created_at + viewer * interval '2 minutes'
from public.stories story, unnest(array[2, 7, 9, 10, 13, 22, 36]) viewer
where author_id = sample.member(1);
insert into public.story_views (story_id, viewer_id, liked)
select id, sample.member(1), true from public.stories where author_id = sample.member(14);

insert into public.news_items (category, title, body, color, action_label, action_route, image_url, sort, created_at) values
  ('YENİ SEZON', 'Kış ligi başladı, ilk haftanın yıldızı sen ol', E'Her galibiyet sıralamada yerini değiştirir. Haftada en az bir maç yapmayı unutma: durana iki puan eksi.\n\nSemtindeki ilanlara bak ya da kendi ilanını aç.', '#0B5D4B', 'Maç bul', '/create-match', sample.picture('won-the-cup'), 2, now() - interval '1 day'),
  ('KORT REHBERİ', 'Bildiğin kortu ekle, herkes bulsun', E'Rehberde olmayan bir kort mu var? Adını ve semtini yazman yeter.\n\nYönetici kontrol edince herkes görür, sana da haber gelir.', '#123C7A', 'Kort öner', '/court/suggest', null, 1, now() - interval '4 days'),
  ('PUAN', 'Skoru gir, puanın hemen değişsin', 'Maç biter bitmez skoru gir. Yanlış bir skora üç gün içinde itiraz edebilirsin.', '#3B0A56', null, null, null, 0, now() - interval '9 days');
