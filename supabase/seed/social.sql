-- Who knows whom among the sample members: friends, requests, follows, conversations and what they were told of it.

-- Number 1 has a circle of friends, two requests to answer and one that waits; the others know a few members each.
insert into public.friendships (requester_id, addressee_id, status, created_at, accepted_at)
select sample.member(asks), sample.member(asked), status, now() - make_interval(days => 3 + asks % 40),
  case status when 'accepted' then now() - make_interval(days => 2 + asks % 40) end
from (
  select 1, number, 'accepted' from unnest(array[2, 8, 10, 14, 22]) number
  union all select number, 1, 'accepted' from unnest(array[7, 9, 13, 29, 32, 52]) number
  union all select number, 1, 'pending' from unnest(array[36, 55]) number
  union all select 1, 35, 'pending'
  union all select number, number + step, 'accepted' from generate_series(2, 50) number, unnest(array[3, 8]) step
) as pairs (asks, asked, status);

insert into public.follows (follower_id, following_id, created_at)
select sample.member(a), sample.member(b), now() - make_interval(days => (a + b) % 50, mins => a * b)
from generate_series(1, 59) a, generate_series(1, 59) b
where a <> b and ((a * 7 + b * 5) % 13 = 0 or a = 1 and b in (2, 7, 9, 13) or b = 1 and a % 4 = 0);

-- Three came with the invite code of number 1.
update private.invitations set inviter_id = sample.member(1), accepted_at = now()
where member_id in (sample.member(17), sample.member(22), sample.member(55));

insert into public.presence (user_id, last_seen_at)
select sample.member(number), now() - make_interval(mins => number * number * 7) from generate_series(2, 59) number;

insert into public.messages (sender_id, recipient_id, body, created_at, read_at)
select sample.member(sender), sample.member(recipient), body, now() - minutes_ago * interval '1 minute',
  case when read then now() - (minutes_ago - 2) * interval '1 minute' end
from (values
  (1, 2, 'Selam Emre, bu hafta sonu maça var mısın?', 4400, true),
  (2, 1, 'Varım! Cumartesi sabah Caddebostan olur mu?', 4380, true),
  (1, 2, 'Olur, 09:00 için kortu ben ayarlarım.', 4375, true),
  (2, 1, 'Harika. Top bende, yeni kutu açarım 🎾', 4371, true),
  (2, 1, 'Bugünkü maç çok keyifliydi, eline sağlık!', 1510, true),
  (1, 2, 'Senin de! Rövanşı haftaya alırım 😄', 1502, true),
  (13, 1, 'Karma çiftler için partner arıyoruz, ilgilenir misin?', 320, true),
  (1, 13, 'İsterim, hangi gün?', 300, true),
  (13, 1, 'Perşembe 20:00, Kalamış.', 48, false),
  (13, 1, 'Kort kapalı, yağmur yağsa da oynarız.', 47, false),
  (7, 1, 'Merhaba Elif, Bakırköy tarafına gelirsen bir set atalım.', 180, false),
  (1, 10, 'Dünkü ilanını gördüm, hâlâ yer var mı?', 2900, true),
  (10, 1, 'Maalesef doldu, bir dahaki sefere önce sana yazarım.', 2890, true),
  (32, 1, 'Servis çalışması için salı sabahı kortta olacağım, gelsene.', 7300, true)
) as chat (sender, recipient, body, minutes_ago, read);

-- Number 1 has also asked support something, and has an answer to read.
insert into public.support_chat (user_id, from_admin, body, created_at, read_at)
select sample.member(1), from_admin, body, now() - minutes_ago * interval '1 minute',
  case when read then now() - (minutes_ago - 5) * interval '1 minute' end
from (values
  (false, 'Merhaba, semtimi değiştirince puanım sıfırlanır mı?', 2950, true),
  (true, 'Merhaba Elif! Hayır, puanın seninle gelir. Yeni semtinin sıralamasında aynı puanla yer alırsın.', 2890, true),
  (false, 'Harika, teşekkürler. Peki iki semtte birden maç arayabilir miyim?', 130, true),
  (true, 'Evet: profilinden ikinci bir semt ekleyebilirsin.', 95, false)
) as thread (from_admin, body, minutes_ago, read);

-- What each of them was told arrived in mixed order over the past days, and most of it has been read.
update public.notifications n set created_at = now() - interval '23 minutes' * place * sqrt(place)
from (
  select id, row_number() over (partition by user_id order by md5(id::text)) as place
  from public.notifications where created_at > now() - interval '10 minutes'
) as placed
where placed.id = n.id;
update public.notifications n set created_at = (
  select max(created_at) from public.messages where recipient_id = n.user_id and sender_id = n.actor_id)
where kind = 'message';
update public.notifications n set created_at = (select max(created_at) from public.support_chat where user_id = n.user_id)
where kind = 'support' and link = '/messages/support';
update public.notifications n set read_at = created_at + interval '5 minutes'
where kind = 'message' and not exists (
    select from public.messages where recipient_id = n.user_id and sender_id = n.actor_id and read_at is null)
  or kind <> 'message' and created_at < now() - interval '1 day';

-- A phone for number 1, so that its notifications can be read at /pushes/
insert into public.push_tokens (token, user_id, platform) values ('ExponentPushToken[elif]', sample.member(1), 'android');
