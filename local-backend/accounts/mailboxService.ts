import {type Backend, json, type Service} from '../service.ts';

/** The page that shows every mail the backend would have sent. */
export function mailboxService(_backend: Backend): Service {
  return async () => json(501, {message: 'Not built yet'});
}
