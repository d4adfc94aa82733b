-- The shop window of the app's own products, and the second-hand gear that members sell to each other.

create table public.shop_products (
  id uuid primary key default gen_random_uuid(),
  title text not null check (private.must(char_length(title) between 2 and 80, 'Ürün adı 2-80 karakter olmalı.')),
  description text check (private.must(char_length(description) <= 600, 'Açıklama en fazla 600 karakter olabilir.')),
  price_label text check (private.must(char_length(price_label) <= 30, 'Fiyat en fazla 30 karakter olabilir.')),
  image_url text,
  buy_url text not null check (private.must(buy_url ~ '^https://\S+$' and char_length(buy_url) <= 500,
    'Sipariş bağlantısı https:// ile başlamalı.')),
  sort_order integer not null default 0,
  active boolean not null default true,
  created_at timestamptz not null default now()
);
create index shop_products_order_idx on public.shop_products (sort_order, created_at desc);
alter table public.shop_products enable row level security;
grant select, insert (title, description, price_label, buy_url, image_url), update (active), delete
  on public.shop_products to authenticated;
grant select on public.shop_products to anon; -- a product's page opens from a link, for visitors too
create policy "visitors see what is sold" on public.shop_products for select to anon using (active);
create policy "members see what is sold, operators all" on public.shop_products for select to authenticated
  using (active or (select private.is_operator()));
create policy "operators add products" on public.shop_products for insert to authenticated
  with check ((select private.is_operator()));
create policy "operators show and hide products" on public.shop_products for update to authenticated
  using ((select private.is_operator()));
create policy "operators remove products" on public.shop_products for delete to authenticated
  using ((select private.is_operator()));
create trigger refuse_suspended before insert or update or delete on public.shop_products
  for each statement execute function private.refuse_suspended();

create table public.market_listings (
  id uuid primary key default gen_random_uuid(),
  seller_id uuid not null default auth.uid() constraint market_listings_seller_id_fkey references public.profiles on delete cascade,
  title text not null check (private.must(char_length(trim(title)) >= 3 and char_length(title) <= 80,
    'Başlık 3-80 karakter olmalı.')),
  description text check (private.must(char_length(description) <= 1000, 'Açıklama en fazla 1000 karakter olabilir.')),
  price integer not null check (private.must(price between 0 and 9999999, 'Fiyat 0 ile 9.999.999 ₺ arasında olmalı.')),
  category text not null check (private.must(
    category in ('raket', 'top', 'ayakkabi', 'canta', 'giyim', 'diger'), 'Kategori seç.')),
  condition text not null check (private.must(condition in ('yeni', 'az', 'kullanilmis'), 'Ürünün durumunu seç.')),
  city text check (char_length(city) <= 60),
  district text check (char_length(district) <= 60),
  image_url text,
  status text not null default 'active' check (status in ('active', 'sold')),
  created_at timestamptz not null default now()
);
create index market_listings_newest_idx on public.market_listings (created_at desc);
create index market_listings_seller_id_idx on public.market_listings (seller_id, created_at desc);
create trigger tidy_lines before insert or update of title on public.market_listings
  for each row execute function private.tidy('line', 'title');
create trigger tidy_texts before insert or update of description on public.market_listings
  for each row execute function private.tidy('text', 'description');
alter table public.market_listings enable row level security;
grant select, insert (seller_id, title, description, price, category, condition, city, district, image_url),
  update (status), delete on public.market_listings to authenticated;
create policy "members see what others sell" on public.market_listings for select to authenticated using (true);
create policy "members sell in their own name" on public.market_listings for insert to authenticated
  with check (seller_id = (select auth.uid()));
create policy "sellers mark their listings sold" on public.market_listings for update to authenticated
  using (seller_id = (select auth.uid())) with check (seller_id = (select auth.uid()));
create policy "sellers and operators remove listings" on public.market_listings for delete to authenticated
  using (seller_id = (select auth.uid()) or (select private.is_operator()));
create trigger refuse_suspended before insert or update or delete on public.market_listings
  for each statement execute function private.refuse_suspended();
create trigger refuse_flood before insert on public.market_listings
  for each row when (current_user = 'authenticated') execute function private.refuse_flood('20');

create trigger offered_place before insert on public.market_listings
  for each row when (current_user = 'authenticated') execute function private.refuse_unknown_place();
create trigger act_in_own_name before insert on public.market_listings for each row
  when (current_user = 'authenticated' and new.seller_id is distinct from auth.uid()) execute function private.refuse_other_name();
create function private.check_market_photo() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.image_url := private.own_picture(new.image_url, new.seller_id);
  return new;
end $$;
create trigger check_photo before insert on public.market_listings
  for each row when (current_user = 'authenticated') execute function private.check_market_photo();

alter table public.reports add constraint reports_listing_id_fkey
  foreign key (listing_id) references public.market_listings on delete set null;
