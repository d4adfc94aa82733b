-- What calls the operators, and what they did to a member.

/* For a trigger: the event, the column with the member who caused it, the column with what there is to say. */
create function private.call_operators() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  told constant jsonb := to_jsonb(new);
begin
  perform private.notify_operators(tg_argv[0],
    jsonb_build_object('key', concat(new.id, told ->> 'banned_until'), 'id', new.id, 'text', left(told ->> tg_argv[2], 140)),
    actor => coalesce((told ->> tg_argv[1])::uuid, auth.uid()));
  return null;
end $$;
create trigger call_operators after insert on public.reports
  for each row execute function private.call_operators('admin.report', 'reporter_id');
create trigger call_operators after update of banned_until on public.profiles
  for each row when (new.banned_until > coalesce(old.banned_until, '-infinity'))
  execute function private.call_operators('admin.ban', '', 'full_name');

create function private.tell_of_penalty() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  perform private.notify(new.user_id, 'report', jsonb_build_object('key', new.id, 'text', new.reason), actor => null);
  return null;
end $$;
create trigger tell_of_penalty after insert on public.user_penalties
  for each row execute function private.tell_of_penalty();
