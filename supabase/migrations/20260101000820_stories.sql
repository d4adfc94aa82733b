-- Stories: photos that members share for 24 hours. Their pictures go with them (see unused_pictures).

create table public.stories (
  id uuid primary key default gen_random_uuid(),
  author_id uuid not null constraint stories_author_id_fkey references public.profiles on delete cascade,
  image_url text not null,
  caption text check (private.must(char_length(caption) <= 140, 'Yazı en fazla 140 karakter olabilir.')),
  created_at timestamptz not null default now(),
  expires_at timestamptz not null default now() + interval '24 hours'
);
create index stories_newest_idx on public.stories (created_at desc);
create index stories_expires_at_idx on public.stories (expires_at);
create index stories_author_id_idx on public.stories (author_id, created_at desc);
create trigger tidy_texts before insert or update of caption on public.stories
  for each row execute function private.tidy('text', 'caption');
alter table public.stories enable row level security;
grant select, delete on public.stories to authenticated;
create policy "members see the stories of whom no block hides" on public.stories for select to authenticated
  using (expires_at > now() and author_id <> all ((select private.hidden_members())::uuid[]));
create policy "members delete their own stories" on public.stories for delete to authenticated
  using (author_id = (select auth.uid()));
create trigger refuse_suspended before delete on public.stories
  for each statement execute function private.refuse_suspended();
select cron.schedule('forget expired stories', '10 * * * *', $$delete from public.stories where expires_at < now()$$);

create table public.story_views (
  story_id uuid not null references public.stories on delete cascade,
  viewer_id uuid not null constraint story_views_viewer_id_fkey references public.profiles on delete cascade,
  liked boolean,
  viewed_at timestamptz not null default now(),
  primary key (story_id, viewer_id)
);
create index story_views_viewer_id_idx on public.story_views (viewer_id);
alter table public.story_views enable row level security;
grant select on public.story_views to authenticated;
create policy "members see what they have viewed" on public.story_views for select to authenticated
  using (viewer_id = (select auth.uid()));

/* The caller's own stories come apart from the newest of others, so that nobody's push them out. */
create function public.newest_stories() returns setof public.stories
language sql stable set search_path = '' as $$
  select * from public.stories where author_id = (select auth.uid()) and expires_at > now()
  union all (
    select * from public.stories where author_id <> (select auth.uid()) and expires_at > now() order by created_at desc limit 300)
  order by created_at desc;
$$;
grant execute on function public.newest_stories to authenticated;

create function public.create_story(p_image_url text, p_caption text default null) returns uuid
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
  created uuid;
begin
  perform from public.profiles where id = me for no key update; -- one at a time: the limit below
  if 10 <= (select count(*) from public.stories where author_id = me and created_at > now() - interval '24 hours') then
    perform private.refuse('24 saatte en fazla 10 hikâye paylaşabilirsin.');
  elsif p_image_url is null then
    perform private.refuse('Bir fotoğraf seç.');
  end if;
  insert into public.stories (author_id, image_url, caption)
  values (me, private.own_picture(p_image_url, me), nullif(trim(p_caption), ''))
  returning id into created;
  return created;
end $$;
grant execute on function public.create_story to authenticated;

/* Notes that the caller has seen a story. A like stays until it is taken back: watching again says nothing of it. */
create function public.view_story(p_story uuid, p_like boolean default null) returns void
language plpgsql security definer set search_path = '' as $$
declare
  me constant uuid := private.active_caller();
begin
  insert into public.story_views (story_id, viewer_id, liked)
  select id, me, p_like from public.stories
  where id = p_story and expires_at > now() and author_id <> me and not private.blocked_between(author_id, me)
  on conflict (story_id, viewer_id) do update set liked = coalesce(excluded.liked, story_views.liked);
end $$;
grant execute on function public.view_story to authenticated;

/* Who has seen a story of the caller's own, those who like it first. */
create function public.story_viewers(p_story uuid)
returns table (viewer_id uuid, full_name text, avatar_url text, liked boolean, viewed_at timestamptz)
language sql stable security definer set search_path = '' as $$
  select viewer.id, viewer.full_name, viewer.avatar_url, coalesce(seen.liked, false), seen.viewed_at
  from public.stories story
  join public.story_views seen on seen.story_id = story.id
  join public.profiles viewer on viewer.id = seen.viewer_id
  where story.id = p_story and story.author_id = (select auth.uid())
  order by coalesce(seen.liked, false) desc, seen.viewed_at desc;
$$;
grant execute on function public.story_viewers to authenticated;
