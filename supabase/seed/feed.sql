-- What the sample members post, like and write to each other, up to a few minutes ago. The results came with the matches.

update public.feed_posts set created_at = played_at + interval '130 minutes'
from public.match_results result where result.id = result_id;

create temporary table sample_posts (number integer, author integer, hours_ago numeric, picture text, tags integer[], body text);
insert into sample_posts values
  (1, 13, 0.4, 'evening-court', '{}', 'Kort boş, hava mis. Bir saatliğine gelen var mı? Toplar benden 🎾'),
  (2, 2, 2.2, 'won-the-cup', '{1,13}', 'Karma çiftlerde kupa bizim! Derya fileden tek top geçirmedi, Elif de bizi sesi kısılana kadar destekledi. Finalde ilk seti 2-5''ten çevirdik; o an vazgeçmediğimiz için hâlâ gülüyorum.'),
  (3, 10, 5, null, '{}', 'Üç ay önce servisim fileyi geçmiyordu, son maçta dört as attım. Sabreden kazanıyor arkadaşlar.'),
  (4, 1, 9, 'towel-break', '{14}', 'Tolga ile üçüncü sete kaldı, 10-8 benim oldu. Rövanş ne zaman?'),
  (5, 9, 14, 'coach-basket', '{}', 'Bugünün planı: 200 backhand. Kolum şimdiden itiraz ediyor.'),
  (6, 32, 21, null, '{}', 'Kadıköy''de duvar çalışması için sevdiğiniz bir yer var mı? Yağmurda da gidilebilecek olsa harika olur.'),
  (7, 21, 27, 'strings', '{}', 'Yeni kordaj, 23 kilo. İlk vuruşta farkı hissettim; dirseğiniz ağrıyorsa bir kilo düşürmeyi deneyin.'),
  (8, 22, 33, 'night-match', '{29}', 'Işıkların altında oynamak bambaşka. Melis''in lobları gece hiç görünmüyor, onu da not ettim.'),
  (9, 7, 46, null, '{}', 'Bakırköy tarafında düzenli çiftler grubu kuruyoruz. Seviye önemli değil, zamanında gelmek önemli 🙂'),
  (10, 14, 53, 'three-balls', '{}', 'Yeni kutu açma sesi > her şey'),
  (11, 12, 70, 'net-shadow', '{}', 'Toprak kort mevsimi açıldı. Çorapların rengine veda.'),
  (12, 55, 78, null, '{}', 'Merhaba! Yeni katıldım, Kadıköy''de oynuyorum. Orta seviye, bol bol koşarım.'),
  (13, 3, 95, 'morning-dew', '{}', 'Çimde ilk antrenman. Top zıplamıyor, ben zıplıyorum.'),
  (14, 4, 118, 'racket-bag', '{}', 'Çanta hazır, rakip aranıyor.');

insert into public.feed_posts (author_id, body, image_url, tagged_ids, created_at, edited_at)
select sample.member(author), body, sample.picture(picture) || '#1',
  nullif(array(select sample.member(tag) from unnest(tags) tag), '{}'),
  now() - hours_ago * interval '1 hour', case when number = 7 then now() - interval '25 hours' end
from sample_posts;

-- A match ahead that one of its players shares, and one that has been played since
insert into public.feed_posts (author_id, body, match_post_id, created_at)
select owner_id, 'Kadro tamam, izlemeye gelen olursa çay benden.', id, now() - interval '3 hours'
from public.match_posts where owner_id = sample.member(13) and status = 'open' and roster_confirmed_at is not null limit 1;
insert into public.feed_posts (author_id, body, match_post_id, created_at)
select owner_id, 'Uzun zamandır beklediğim eşleşme.', id, expires_at - interval '6 hours'
from public.match_posts where owner_id = sample.member(32) and status = 'completed' order by expires_at desc limit 1;

-- Everybody likes something, more of them what has stood there longer
insert into public.feed_likes (post_id, user_id, created_at)
select id, sample.member(number), created_at + (now() - created_at) * (dice % 97) / 100
from public.feed_posts, generate_series(1, 59) number, lateral (select abs(hashtext(id::text || number)) as dice) thrown
where created_at > sample.on_day(-20, 0) and author_id <> sample.member(number)
  and dice % 100 < case when result_id is not null then 6 when created_at > now() - interval '1 hour' then 9 else 30 end;

insert into public.feed_comments (post_id, author_id, body, pinned, created_at)
select post.id, sample.member(writer), said.body, pinned, post.created_at + (now() - post.created_at) * share
from (values
  (1, 14, 'Yarım saate oradayım!', false, 0.5),
  (2, 1, 'Sesim hâlâ yok ama değdi 😄', false, 0.1),
  (2, 10, 'Tebrikler! Finali kaçırdığıma üzüldüm.', false, 0.2),
  (2, 13, 'Bir dahaki kupada da aynı ekip. Söz mü?', true, 0.3),
  (2, 22, 'O ikinci setteki paralel vuruş efsaneydi.', false, 0.6),
  (3, 2, 'Dört as mı? Bana karşı deneme lütfen.', false, 0.3),
  (3, 9, 'Tebrikler, emek verince oluyor.', false, 0.5),
  (4, 14, 'Cumartesi. Bu sefer tie-break''e bırakmam.', true, 0.1),
  (4, 8, 'Kim kazanırsa ben oynarım.', false, 0.4),
  (4, 32, 'Güzel maçtı, yan korttan izledik.', false, 0.7),
  (6, 1, 'Fenerbahçe parkının arkasındaki duvar üstü kapalı, tavsiye ederim.', true, 0.1),
  (6, 52, 'Ben de oraya gidiyorum, sabahları boş oluyor.', false, 0.3),
  (7, 12, 'Hangi kordaj bu?', false, 0.2),
  (7, 21, 'Çok yumuşak bir multifilament, deneyince bırakamadım.', false, 0.25),
  (8, 29, 'Gizli silahımı açıkladın 😂', false, 0.3),
  (9, 29, 'Ben varım!', false, 0.2),
  (9, 53, 'Pazar günleri olur mu?', false, 0.3),
  (12, 10, 'Hoş geldin! Bu hafta bir maç yapalım.', false, 0.1),
  (12, 1, 'Hoş geldin 👋', false, 0.2),
  (13, 24, 'Nerede var çim kort?', false, 0.4)
) as said (number, writer, body, pinned, share)
join sample_posts using (number)
join public.feed_posts post on post.author_id = sample.member(author) and post.body = sample_posts.body;

insert into public.comment_likes (comment_id, user_id)
select id, sample.member(number) from public.feed_comments, generate_series(1, 59) number
where author_id <> sample.member(number) and abs(hashtext(id::text || number)) % 14 = 0;
drop table sample_posts;
