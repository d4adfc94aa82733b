import {SESSION_KEY, sessionIn} from './session';

export function sessionAtOnce() {
  try {
    return sessionIn(localStorage.getItem(SESSION_KEY));
  } catch {
    return null; // the browser keeps nothing for this site
  }
}
