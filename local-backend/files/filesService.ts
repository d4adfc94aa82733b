import {type Backend, json, type Service} from '../service.ts';

/** The public buckets. */
export function filesService(_backend: Backend): Service {
  return async () => json(501, {message: 'Not built yet'});
}
