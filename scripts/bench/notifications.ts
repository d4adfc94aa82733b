import {mainRead} from './tools/mainRead.ts';

export default mainRead('Notifications', client =>
  client
    .rpc('newest_notifications', {}, {get: true})
    .select('id, actor_id, kind, title, body, link, created_at, read_at'),
);
