import {type Backend, json, type Service} from '../service.ts';

/** Tables and procedures over HTTP. */
export function dataService(_backend: Backend): Service {
  return async () => json(501, {message: 'Not built yet'});
}
