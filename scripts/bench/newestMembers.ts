import {mainRead} from './tools/mainRead.ts';

export default mainRead('Newest members', client =>
  client
    .from('profiles')
    .select('id, full_name, district, city, avatar_url, created_at')
    .order('created_at', {ascending: false})
    .limit(15),
);
