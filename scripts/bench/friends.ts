import {friendIdsOf} from '../../src/social/friendRules.ts';
import {mainRead} from './tools/mainRead.ts';

export default mainRead('Friends and who of them is online', async (client, me) => {
  const friendships = await client
    .from('friendships')
    .select('id, requester_id, addressee_id, status, created_at')
    .or(`requester_id.eq.${me},addressee_id.eq.${me}`)
    .limit(500);
  if (friendships.error) return friendships;
  return client.from('presence').select('user_id, last_seen_at').in('user_id', friendIdsOf(friendships.data, me));
});
