import {mainRead} from './tools/mainRead.ts';

export default mainRead('Notifications', (client, me) =>
  client
    .from('notifications')
    .select('id, actor_id, kind, title, body, link, created_at, read_at')
    .eq('user_id', me)
    .order('created_at', {ascending: false})
    .limit(100),
);
