import {BACKEND_URL} from './backendUrl';

/**
 * Where a member's picture is loaded from: the own backend, whatever server its address names, since another one would learn who
 * looks. Null when it cannot lie there. Pictures still on the device stay where they are.
 */
export function ownPicture(address: string | null | undefined): string | null {
  if (!address || /^(blob|content|data|file):/.test(address)) return address || null;
  const path = /\/storage\/v1\/object\/public\/.+/.exec(address)?.[0];
  return path ? BACKEND_URL + path : null;
}
