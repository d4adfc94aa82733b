-- The feed: members' posts with their likes and comments, and the confirmed results that the schema posts for them.

create table public.feed_posts (
  id uuid primary key default gen_random_uuid(),
  author_id uuid not null references public.profiles on delete cascade,
  body text check (char_length(body) <= 1000 and body ~ '\S'),
  image_url text check (char_length(image_url) <= 500),
  tagged_ids uuid[] check (cardinality(tagged_ids) <= 10 and not author_id = any (tagged_ids)),
  match_post_id uuid references public.match_posts on delete set null,
  result_id uuid references public.match_results on delete cascade,
  hidden boolean not null default false, -- the post of a result that does not count at the moment
  created_at timestamptz not null default now(),
  edited_at timestamptz,
  send_key text check (char_length(send_key) <= 40), -- as in public.messages
  check (num_nonnulls(body, image_url, result_id) > 0),
  unique (author_id, send_key)
);
create index feed_posts_created_at_idx on public.feed_posts (created_at desc);
create index feed_posts_author_id_idx on public.feed_posts (author_id, created_at);
create index feed_posts_match_post_id_idx on public.feed_posts (match_post_id);
create unique index feed_posts_result_id_idx on public.feed_posts (result_id);
create trigger tidy_texts before insert or update of body on public.feed_posts
  for each row execute function private.tidy('text', 'body');

create table public.feed_likes (
  post_id uuid not null references public.feed_posts on delete cascade,
  user_id uuid not null default auth.uid() references public.profiles on delete cascade,
  created_at timestamptz not null default now(),
  primary key (post_id, user_id)
);
create index feed_likes_newest_idx on public.feed_likes (post_id, created_at desc);
create index feed_likes_user_id_idx on public.feed_likes (user_id);

create table public.feed_comments (
  id uuid primary key default gen_random_uuid(),
  post_id uuid not null references public.feed_posts on delete cascade,
  author_id uuid not null default auth.uid() references public.profiles on delete cascade,
  body text not null check (char_length(body) <= 500 and body ~ '\S'),
  pinned boolean not null default false,
  created_at timestamptz not null default now(),
  send_key text check (char_length(send_key) <= 40), -- as in public.messages
  unique (author_id, send_key)
);
create index feed_comments_post_id_idx on public.feed_comments (post_id, created_at desc);
create trigger tidy_texts before insert or update of body on public.feed_comments
  for each row execute function private.tidy('text', 'body');

create table public.comment_likes (
  comment_id uuid not null references public.feed_comments on delete cascade,
  user_id uuid not null default auth.uid() references public.profiles on delete cascade,
  primary key (comment_id, user_id)
);
create index comment_likes_user_id_idx on public.comment_likes (user_id);

alter table public.reports
  add constraint reports_post_id_fkey foreign key (post_id) references public.feed_posts on delete set null,
  add constraint reports_comment_id_fkey foreign key (comment_id) references public.feed_comments on delete set null;

-- Who reads and writes what. Columns without a grant are the schema's.

alter table public.feed_posts enable row level security;
grant select, delete, insert (author_id, body, image_url, tagged_ids, match_post_id, send_key),
  update (body, tagged_ids, edited_at) on public.feed_posts to authenticated;
create policy "members read every post" on public.feed_posts for select to authenticated using (not hidden);
create policy "members post in their own name" on public.feed_posts for insert to authenticated
  with check (author_id = (select auth.uid()));
create policy "members edit their own posts" on public.feed_posts for update to authenticated
  using (author_id = (select auth.uid()) and result_id is null) with check (author_id = (select auth.uid()));
create policy "members delete their own posts, operators any" on public.feed_posts for delete to authenticated
  using (author_id = (select auth.uid()) or (select private.is_operator()));

/* Whether the caller may like and comment on a post: not when a block stands between them and its author. */
create function private.may_answer(post uuid) returns boolean
language sql stable security definer set search_path = '' as $$
  select not private.blocked_between(auth.uid(), author_id) from public.feed_posts where id = post and not hidden;
$$;
grant execute on function private.may_answer to authenticated;

alter table public.feed_likes enable row level security;
grant select, delete, insert (post_id, user_id) on public.feed_likes to authenticated;
create policy "members see who likes what" on public.feed_likes for select to authenticated using (true);
create policy "members like in their own name" on public.feed_likes for insert to authenticated
  with check (user_id = (select auth.uid()) and private.may_answer(post_id));
create policy "members take back their own likes" on public.feed_likes for delete to authenticated
  using (user_id = (select auth.uid()));

alter table public.feed_comments enable row level security;
grant select, delete, insert (post_id, author_id, body, send_key) on public.feed_comments to authenticated;
create policy "members read every comment" on public.feed_comments for select to authenticated using (true);
create policy "members comment in their own name" on public.feed_comments for insert to authenticated
  with check (author_id = (select auth.uid()) and private.may_answer(post_id));
create policy "members delete their own comments, authors those under their posts, operators any"
  on public.feed_comments for delete to authenticated
  using (author_id = (select auth.uid()) or (select private.is_operator())
    or exists (select from public.feed_posts where id = post_id and feed_posts.author_id = (select auth.uid())));

alter table public.comment_likes enable row level security;
grant select, delete, insert (comment_id, user_id) on public.comment_likes to authenticated;
create policy "members see the likes of comments" on public.comment_likes for select to authenticated using (true);
create policy "members like comments in their own name" on public.comment_likes for insert to authenticated
  with check (user_id = (select auth.uid()) and exists (
    select from public.feed_comments where id = comment_id and not private.blocked_between(user_id, author_id)));
create policy "members take back their own likes of comments" on public.comment_likes for delete to authenticated
  using (user_id = (select auth.uid()));

grant all on public.feed_posts, public.feed_likes, public.feed_comments, public.comment_likes to service_role;

create trigger refuse_flood before insert on public.feed_posts
  for each row when (current_user = 'authenticated') execute function private.refuse_flood('10');
create trigger refuse_flood before insert on public.feed_comments -- a thread shows 300
  for each row when (current_user = 'authenticated') execute function private.refuse_flood('200');
create trigger refuse_suspended before insert or update or delete on public.feed_posts
  for each statement execute function private.refuse_suspended();
create trigger refuse_suspended before insert or delete on public.feed_likes
  for each statement execute function private.refuse_suspended();
create trigger refuse_suspended before insert or delete on public.feed_comments
  for each statement execute function private.refuse_suspended();
create trigger refuse_suspended before insert or delete on public.comment_likes
  for each statement execute function private.refuse_suspended();

/* What members write is settled here: the picture is their own, each tag stands once and for a member whom no block parts
   from the author, and an edit says so. */
create function private.settle_feed_post() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'UPDATE' then
    new.edited_at := now();
  else
    new.image_url := private.own_picture(new.image_url, new.author_id);
  end if;
  new.tagged_ids := nullif(array(
    select id from unnest(new.tagged_ids) with ordinality tag (member, place)
    join public.profiles on id = member and not private.blocked_between(id, new.author_id)
    group by id order by min(place)), '{}');
  return new;
end $$;
create trigger act_in_own_name before insert on public.feed_posts for each row
  when (current_user = 'authenticated' and new.author_id is distinct from auth.uid()) execute function private.refuse_other_name();
create trigger settle_feed_post before insert or update on public.feed_posts
  for each row when (current_user = 'authenticated') execute function private.settle_feed_post();

create function public.toggle_comment_pin(p_comment_id uuid) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
begin
  update public.feed_comments c set pinned = not pinned
  from public.feed_posts p where c.id = p_comment_id and p.id = c.post_id and p.author_id = me;
  if not found then
    perform private.refuse('Yorumu sadece paylaşımın sahibi sabitleyebilir.');
  end if;
end $$;
grant execute on function public.toggle_comment_pin to authenticated;

/* Everybody's newest posts, and beside them those of the caller, of friends and of whom the caller follows. */
create function public.newest_posts() returns setof public.feed_posts
language sql stable set search_path = '' as $$
  select * from public.feed_posts
  where id = any (array(
    (select id from public.feed_posts
      where not hidden and author_id <> all ((select private.hidden_members())::uuid[])
      order by created_at desc limit 50)
    union (select latest.id from (
        select (select auth.uid()) as member union select private.friend_ids()
        union select following_id from public.follows where follower_id = (select auth.uid())) known,
      lateral (select id, created_at from public.feed_posts
        where author_id = member and not hidden order by created_at desc limit 5) latest
      order by created_at desc limit 20)))
  order by created_at desc;
$$;
grant execute on function public.newest_posts to authenticated;

/* Where there is no room for all, pinned ones come first, then everybody's newest one before anybody's second. Whom a block hides
   takes no place among them. */
create function public.newest_comments(p_post uuid) returns setof public.feed_comments
language sql stable set search_path = '' as $$
  select * from public.feed_comments
  where id = any (array(
    select id from public.feed_comments
    where post_id = p_post and author_id <> all ((select private.hidden_members())::uuid[])
    order by pinned desc, row_number() over (partition by author_id order by created_at desc), created_at desc limit 300))
  order by created_at desc;
$$;
grant execute on function public.newest_comments to authenticated;

-- Results come by themselves: one post for each that counts. While the operators look into a result its post is hidden and
-- keeps its likes and comments.

create function private.post_result() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if new.status = 'confirmed' and old.confirmed_at is null then
    insert into public.feed_posts (author_id, result_id) values (new.reporter_id, new.id) on conflict do nothing;
  else
    update public.feed_posts set hidden = new.status <> 'confirmed' where result_id = new.id;
  end if;
  return null;
end $$;
create trigger post_result after update of status on public.match_results
  for each row when (old.status <> new.status) execute function private.post_result();

-- Who is told

/* A line from the post, for the notification of what happened to it */
create function private.quote(post public.feed_posts) returns text
language sql immutable set search_path = '' as $$
  select left(coalesce(post.body, case when post.result_id is null then 'Fotoğrafın' else 'Maç sonucun' end), 140);
$$;

create function private.tell_of_like() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(author_id, 'like',
    jsonb_build_object('key', concat(id, new.user_id), 'id', id, 'text', private.quote(post)), actor => new.user_id)
  from public.feed_posts post where id = new.post_id;
  return null;
end $$;
create trigger tell_of_like after insert on public.feed_likes for each row execute function private.tell_of_like();

create function private.tell_of_comment() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(author_id, 'comment',
    jsonb_build_object('key', new.id, 'id', new.post_id, 'text', left(new.body, 140)), actor => new.author_id)
  from public.feed_posts where id = new.post_id;
  return null;
end $$;
create trigger tell_of_comment after insert on public.feed_comments for each row execute function private.tell_of_comment();

create function private.tell_of_comment_like() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(author_id, 'like.comment',
    jsonb_build_object('key', concat(id, new.user_id), 'id', post_id, 'text', left(body, 140)), actor => new.user_id)
  from public.feed_comments where id = new.comment_id;
  return null;
end $$;
create trigger tell_of_comment_like after insert on public.comment_likes
  for each row execute function private.tell_of_comment_like();

/* Each tagged member is told once, however often the post is edited. */
create function private.tell_of_tags() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(member, 'tag', jsonb_build_object('key', new.id, 'id', new.id, 'text', private.quote(new)), actor => new.author_id)
  from unnest(new.tagged_ids) member;
  return null;
end $$;
create trigger tell_of_tags after insert or update of tagged_ids on public.feed_posts
  for each row execute function private.tell_of_tags();
