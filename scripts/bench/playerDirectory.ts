import {mainRead} from './tools/mainRead.ts';

export default mainRead('Player directory', client =>
  client
    .from('profiles')
    .select('id, full_name, username, points, wins, city, district, avatar_url')
    .order('points', {ascending: false})
    .order('created_at', {ascending: true})
    .limit(1000),
);
