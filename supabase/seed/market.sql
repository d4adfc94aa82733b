-- The shop window, and gear that members sell. Number 1 sells a racket of her own.

insert into public.shop_products (title, description, price_label, image_url, buy_url, sort_order) values
  ('PELTO Turnuva Topu (3’lü)', 'Sert kort için basınçlı top. Kutuyu açtığın gün oynamak en iyisi.', '₺420', sample.picture('three-balls'), 'https://magaza.pelto.example/top', 1),
  ('PELTO Raket Çantası', 'İki raket, bir havlu ve ıslak tişörte ayrı göz.', '₺1.350', sample.picture('racket-bag'), 'https://magaza.pelto.example/canta', 2),
  ('PELTO Bileklik Seti', 'Pamuklu, iki adet. Terin gözüne kaçmasın.', '₺190', sample.picture('wristbands'), 'https://magaza.pelto.example/bileklik', 3),
  ('Kordaj (12 m)', 'Kontrol sevenler için 1,25 mm. Gerdirme dahil değil.', '₺380', sample.picture('strings'), 'https://magaza.pelto.example/kordaj', 4);

insert into public.market_listings (seller_id, title, description, price, category, condition, city, district, image_url, status, created_at)
select sample.member(seller), title, description, price, category, condition, 'İstanbul', district, sample.picture(picture), status,
  now() - days_ago * interval '1 day'
from (values
  (1, 'Babolat Pure Drive, 300 gr', 'İki sezon oynadım, çerçevede çizik var, kırık yok. Kordajı yeni.', 4200, 'raket', 'kullanilmis', 'Kadıköy', 'used-racket', 'active', 2),
  (10, 'Açılmamış üç kutu top', 'Taşınıyorum, antrenman için ideal.', 900, 'top', 'yeni', 'Kadıköy', 'three-balls', 'active', 1),
  (13, 'Altılı raket çantası', 'Bir turnuvada kullandım.', 1800, 'canta', 'az', 'Beşiktaş', 'racket-bag', 'sold', 12)
) as sold (seller, title, description, price, category, condition, district, picture, status, days_ago);
