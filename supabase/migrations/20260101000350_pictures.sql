-- Whose picture an address shows, and what becomes of pictures that nothing shows any more.

/* The address of a picture that this member uploaded; anything else is refused. The part before the path is the project's
   own, whatever was sent: another server could watch who looks, and change the picture later. What follows "#" tells
   phones its shape before it arrives, what follows "?v=" that a profile photo is another one now. */
create function private.own_picture(address text, member uuid, bucket text default 'posts') returns text
language plpgsql stable set search_path = '' as $$
declare
  path constant text := substring(
    address from format('^https://[^/]+(/storage/v1/object/public/%s/%s/[\w.-]{1,200}(?:(?:#|\?v=)[\d.]{1,20})?)$', bucket, member));
begin
  if address is not null and path is null then
    perform private.refuse('Kendi yüklediğin bir fotoğrafı ekle.');
  end if;
  return coalesce(substring(auth.jwt() ->> 'iss' from '^(https://.+)/auth/v1$'), substring(address from '^https://[^/]+')) || path;
end $$;

create function private.check_profile_photo() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  new.avatar_url := private.own_picture(nullif(new.avatar_url, ''), new.id, 'avatars');
  return new;
end $$;
create trigger check_photo before update on public.profiles for each row
  when (current_user = 'authenticated' and new.avatar_url is distinct from old.avatar_url)
  execute function private.check_profile_photo();

/* Members' pictures that no row has shown for an hour, at most a thousand of each bucket. A row shows a picture when its
   address stands in a column named "url" or "…_url", in whichever table: a new table needs nothing for this. It reads every
   picture, and anyone may call for it: so one call at a time, and others meanwhile find none. */
create function public.unused_pictures() returns table (bucket text, names text[])
language plpgsql security definer set search_path = '' as $$
declare
  addresses constant text := (
    select string_agg(format('select %I from %s', attname, attrelid::regclass), ' union all ')
    from pg_attribute join pg_class c on c.oid = attrelid
    where relnamespace = 'public'::regnamespace and relkind = 'r' and attname ~ '(^|_)url$' and not attisdropped);
begin
  if not pg_try_advisory_xact_lock(hashtextextended('unused_pictures', 0)) then
    return;
  end if;
  return query execute format($used$
    with shown as (select substring(address from '/object/public/([^?#]+)') as file from (%s) as every (address))
    select bucket_id, (array_agg(name::text))[:1000] from storage.objects
    where owner_id is not null and updated_at < now() - interval '1 hour'
      and not exists (select from shown where file = bucket_id || '/' || name)
    group by bucket_id
  $used$, addresses);
end $$;
revoke execute on function public.unused_pictures from public, anon, authenticated;
grant execute on function public.unused_pictures to service_role;

-- supabase/functions/pictures removes them through the file service, which alone can delete the files themselves.
select cron.schedule('remove unused pictures', '20 * * * *', $$select private.call_function('pictures')$$);
