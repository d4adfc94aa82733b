-- Pushes: the sender (supabase/functions/push) takes what is due, hands it to the delivery service and settles it here.

create table private.push_tickets (
  ticket text primary key, -- under which the delivery service tells later whether the device still exists
  token text not null,
  sent_at timestamptz not null default now()
);

/* How long it is until something begins, in steps as people say them: "2 saat", "1 saat 45 dakika", "20 dakika", and at last "az". */
create function private.time_left(wait interval) returns text
language sql immutable set search_path = '' as $$
  select coalesce(nullif(concat_ws(' ', nullif(minutes / 60, 0) || ' saat', nullif(minutes % 60, 0) || ' dakika'), ''), 'az')
  from (select case when wait > interval '1 hour' then 15 else 5 end as step) precision,
    lateral (select round(extract(epoch from wait) / 60 / step)::integer * step as minutes) rounded;
$$;

/* From 23:00 to 09:00 in Türkiye the phones stay silent. */
create function private.is_night(moment timestamptz) returns boolean
language sql stable set search_path = '' as $$
  select extract(hour from moment at time zone 'Europe/Istanbul') not between 9 and 22;
$$;

/* Up to a thousand members' pushes that are due. Each comes again after some minutes, a few times, until settle_pushes names it.
   What had to wait, for the morning or for a sender that works again, arrives as one push; what is over by then doesn't. */
create function public.claim_pushes(p_now timestamptz default now())
returns table (notification_ids bigint[], tokens text[], title text, body text, link text)
language plpgsql security definer set search_path = '' as $$
begin
  if private.is_night(p_now) then
    return;
  end if;
  delete from private.pushes using public.notifications n
  where n.id = notification_id
    and (attempts >= 5 or n.read_at is not null or until <= p_now or n.created_at < p_now - interval '1 day');
  return query
  with claimed as (
    update private.pushes set attempts = attempts + 1, due_at = p_now + interval '5 minutes' * (attempts + 1)
    where notification_id in (
      select p.notification_id from private.pushes p
      where due_at <= p_now and p.user_id in (
        select next.user_id from private.pushes next where due_at <= p_now
        group by next.user_id order by min(rank), min(due_at) limit 1000)
      for update skip locked)
    returning notification_id, until
  )
  select
    array_agg(n.id),
    (select coalesce(array_agg(t.token), '{}') from public.push_tokens t where t.user_id = n.user_id),
    left(case count(*) when 1 then min(news.title) else count(*) || ' yeni bildirimin var' end, 200),
    left(case count(*) when 1 then min(n.body) else string_agg(news.title, ' · ' order by n.id desc) end, 500), -- phones take 4 KB
    case count(*) when 1 then min(n.link) else '/notifications' end
  from claimed join public.notifications n on n.id = notification_id,
  lateral (select case n.kind when 'match_reminder' then private.worded(
      (select texts.title from private.notification_texts texts where event = 'match_reminder'),
      jsonb_build_object('left', private.time_left(until - p_now))) else n.title end as title) news
  group by n.user_id, case when private.is_night(n.created_at) or n.created_at < p_now - interval '1 hour' then 0 else n.id end;
end $$;

/* Takes sent pushes off the list, keeps the tickets to ask about and forgets the devices that are gone. */
create function public.settle_pushes(p_sent bigint[] default '{}', p_tickets jsonb default '{}', p_gone text[] default '{}') returns void
language sql security definer set search_path = '' as $$
  -- a chat line whose text has changed since it was claimed goes out once more
  delete from private.pushes where notification_id = any (p_sent) and attempts > 0;
  insert into private.push_tickets (ticket, token) select key, value from jsonb_each_text(p_tickets) on conflict do nothing;
  delete from public.push_tokens where token = any (p_gone);
$$;

/* Tickets old enough to ask the delivery service about, each once. */
create function public.claim_push_tickets() returns table (ticket text, token text)
language sql security definer set search_path = '' as $$
  delete from private.push_tickets t where t.ticket in (
    select ticket from private.push_tickets where sent_at < now() - interval '15 minutes' order by sent_at limit 1000)
  returning t.ticket, t.token;
$$;
revoke execute on function public.claim_pushes, public.settle_pushes, public.claim_push_tickets from public, anon, authenticated;
grant execute on function public.claim_pushes, public.settle_pushes, public.claim_push_tickets to service_role;

-- The hosted project calls its functions over HTTP; elsewhere the extension is missing and the local backend runs them by itself.
do $$ begin
  if exists (select from pg_available_extensions where name = 'pg_net') then
    create extension if not exists pg_net;
  end if;
end $$;

/* Calls one of the project's functions. The project's address is the secret "project_url" in its vault. */
create function private.call_function(name text) returns void
language plpgsql security definer set search_path = '' as $$
declare
  address text;
begin
  if to_regclass('vault.decrypted_secrets') is not null and to_regnamespace('net') is not null then
    execute $read$select decrypted_secret from vault.decrypted_secrets where name = 'project_url'$read$ into address;
    if address is null then
      raise exception 'The vault lacks the secret "project_url", the address of the project';
    end if;
    execute 'select net.http_post(url := $1)' using address || '/functions/v1/' || name;
  end if;
end $$;

/* Calls the sender when it has work, once a transaction. While more than a thousand pushes wait, the one that is called every minute
   works through them, and takes members' own news first: others beside it would only overrun the delivery service. A call that fails
   undoes nothing of what a member did; that of the next minute fails too, and shows in the scheduler's log. */
create function private.wake_push_sender(every_minute boolean default false) returns void
language plpgsql security definer set search_path = '' as $$
begin
  if private.is_night(now())
    or current_setting('pelto.push_sender_woken', true) = txid_current()::text
    or not exists (select from private.pushes where due_at <= now())
      and not exists (select from private.push_tickets where sent_at < now() - interval '15 minutes')
    or not every_minute and 1000 < (select count(*) from (select from private.pushes where due_at <= now() limit 1001) waiting) then
    return;
  end if;
  perform set_config('pelto.push_sender_woken', txid_current()::text, true);
  begin
    perform private.call_function('push');
  exception when others then
    if every_minute then
      raise;
    end if;
    raise warning 'The push sender was not called: %', sqlerrm;
  end;
end $$;

-- for what the night held back and what failed
select cron.schedule('send pushes', '* * * * *', 'select private.wake_push_sender(every_minute => true)');
