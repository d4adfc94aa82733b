import {loadFeed} from '../../src/feed/readFeed.ts';
import {mainRead} from './tools/mainRead.ts';

export default mainRead('The feed, with two posts a member', async (client, me) => ({
  data: await loadFeed(client, me),
  error: null,
}));
