import {type Backend, json, type Service} from '../service.ts';

/** Accounts and sessions. */
export function accountsService(_backend: Backend): Service {
  return async () => json(501, {message: 'Not built yet'});
}
