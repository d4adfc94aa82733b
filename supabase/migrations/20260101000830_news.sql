-- News: what the operators publish on the home tab

create table public.news_items (
  id uuid primary key default gen_random_uuid(),
  category text not null default 'DUYURU'
    check (private.must(char_length(category) between 1 and 30, 'Kategori en fazla 30 karakter olabilir.')),
  title text not null check (private.must(char_length(title) between 3 and 90, 'Başlık 3-90 karakter olmalı.')),
  body text not null default '' check (private.must(char_length(body) <= 4000, 'Metin en fazla 4000 karakter olabilir.')),
  color text not null default '#262A30' check (color ~ '^#[0-9A-Fa-f]{6}$'),
  action_label text check (private.must(char_length(action_label) <= 30, 'Düğme yazısı en fazla 30 karakter olabilir.')),
  action_route text check (private.must(action_route ~* '^(/|https://\S{4})' and char_length(action_route) <= 498,
    'Bağlantı https:// ile başlamalı.')),
  image_url text,
  sort integer not null default 0, -- the highest first
  ends_at timestamptz,
  published boolean not null default true,
  created_at timestamptz not null default now()
);
create index news_items_order_idx on public.news_items (sort desc, created_at desc);
alter table public.news_items enable row level security;
grant select, insert (category, title, body, color, action_label, action_route, image_url, ends_at), update (published), delete
  on public.news_items to authenticated;
create policy "members read what is published, operators all" on public.news_items for select to authenticated
  using (published and (ends_at is null or ends_at > now()) or (select private.is_operator()));
create policy "operators write news" on public.news_items for insert to authenticated with check ((select private.is_operator()));
create policy "operators publish and hide news" on public.news_items for update to authenticated
  using ((select private.is_operator()));
create policy "operators delete news" on public.news_items for delete to authenticated using ((select private.is_operator()));
create trigger refuse_suspended before insert or update or delete on public.news_items
  for each statement execute function private.refuse_suspended();
