-- Everything that members write and others read is tidied on its way in. "name" is for members' own names, "line" for what stands in
-- one line, "text" for what may have paragraphs.

do $$
declare
  typed record;
begin
  for typed in
    select * from (values
      ('profiles', 'name', array['full_name', 'username']),
      ('chat_groups', 'line', array['name']),
      ('match_posts', 'line', array['venue']),
      ('match_polls', 'line', array['venue']),
      ('match_poll_declines', 'line', array['reason']),
      ('challenges', 'line', array['venue']),
      ('trainings', 'line', array['venue']),
      ('tournaments', 'line', array['title', 'venue']),
      ('tournament_matches', 'line', array['venue']),
      ('tournament_requests', 'line', array['title', 'venue']),
      ('coach_listings', 'line', array['title', 'venue', 'city', 'district']),
      ('courts', 'line', array['name']),
      ('market_listings', 'line', array['title']),
      ('match_chat_pins', 'line', array['title']),

      ('messages', 'text', array['body']),
      ('chat_group_messages', 'text', array['body']),
      ('match_chat', 'text', array['body']),
      ('support_chat', 'text', array['body']),
      ('support_messages', 'text', array['body']),
      ('reports', 'text', array['details']),
      ('feed_posts', 'text', array['body']),
      ('feed_comments', 'text', array['body']),
      ('match_polls', 'text', array['note']),
      ('match_poll_comments', 'text', array['body']),
      ('stories', 'text', array['caption']),
      ('challenges', 'text', array['message']),
      ('trainings', 'text', array['description']),
      ('tournaments', 'text', array['description', 'prize']),
      ('tournament_requests', 'text', array['note']),
      ('coach_listings', 'text', array['description']),
      ('coach_applications', 'text', array['bio']),
      ('courts', 'text', array['note']),
      ('market_listings', 'text', array['description'])
    ) texts (table_name, kind, columns)
  loop
    execute format('create trigger tidy_%ss before insert or update of %s on public.%I for each row execute function private.tidy(%L, %s)',
      typed.kind, array_to_string(typed.columns, ', '), typed.table_name, typed.kind,
      (select string_agg(quote_literal(name), ', ') from unnest(typed.columns) name));
  end loop;
end $$;
