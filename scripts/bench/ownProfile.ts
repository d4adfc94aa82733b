import {PROFILE_COLUMNS} from '../../src/account/profile.ts';
import {mainRead} from './tools/mainRead.ts';

export default mainRead('Own profile', (client, me) =>
  client.from('profiles').select(PROFILE_COLUMNS).eq('id', me).maybeSingle(),
);
