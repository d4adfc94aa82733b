-- The feed: members' posts, and the confirmed results that the schema posts for them.

create table public.feed_posts (
  id uuid primary key default gen_random_uuid(),
  author_id uuid not null references public.profiles on delete cascade,
  body text check (char_length(body) <= 1000),
  image_url text check (char_length(image_url) <= 500),
  tagged_ids uuid[] check (cardinality(tagged_ids) <= 10 and not author_id = any (tagged_ids)),
  match_post_id uuid references public.match_posts on delete set null,
  result_id uuid references public.match_results on delete cascade,
  created_at timestamptz not null default now(),
  edited_at timestamptz
);
create index feed_posts_created_at_idx on public.feed_posts (created_at desc);
create index feed_posts_author_id_idx on public.feed_posts (author_id);
create index feed_posts_match_post_id_idx on public.feed_posts (match_post_id);
create unique index feed_posts_result_id_idx on public.feed_posts (result_id);

alter table public.feed_posts enable row level security;
grant select, delete on public.feed_posts to authenticated;
grant insert (author_id, body, image_url, tagged_ids, match_post_id) on public.feed_posts to authenticated;
grant update (body, tagged_ids, edited_at) on public.feed_posts to authenticated;
grant all on public.feed_posts to service_role;
create policy "members read every post" on public.feed_posts for select to authenticated using (true);
create policy "members post in their own name" on public.feed_posts for insert to authenticated
  with check (author_id = (select auth.uid()));
create policy "members edit their own posts" on public.feed_posts for update to authenticated
  using (author_id = (select auth.uid()) and result_id is null) with check (author_id = (select auth.uid()));
create policy "members delete their own posts, operators any" on public.feed_posts for delete to authenticated
  using (author_id = (select auth.uid()) or (select private.is_operator()));
create trigger refuse_flood before insert on public.feed_posts
  for each row when (current_user = 'authenticated') execute function private.refuse_flood('author_id', '50');
create trigger refuse_suspended before insert or update or delete on public.feed_posts
  for each statement execute function private.refuse_suspended();

alter table public.reports add constraint reports_post_id_fkey foreign key (post_id) references public.feed_posts on delete set null;
