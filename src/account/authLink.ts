import {APP_SHARE_URL} from '@/backend/settings';
import {RESET_PAGE} from './resetPage';

/** Where the mails of the accounts service lead. */
export const PASSWORD_RESET_URL = 'pelto://reset-password';
export const EMAIL_CONFIRMED_URL = `${APP_SHARE_URL}/dogrula/?confirmed=1`;

const OWN_ADDRESSES = [PASSWORD_RESET_URL, RESET_PAGE, `${APP_SHARE_URL}/dogrula`];

export interface SessionTokens {
  access_token: string;
  refresh_token: string;
}

export type AuthLink = {kind: 'error'; expired: boolean} | {kind: 'session'; tokens: SessionTokens; recovery: boolean};

/**
 * What a link of the accounts service says, null for every other link. Only the addresses that the mails lead to count:
 * any page could make a link with tokens, and put the member into somebody else's account unnoticed.
 */
export function readAuthLink(link: string): AuthLink | null {
  if (!OWN_ADDRESSES.includes(link.replace(/\/?([?#].*)?$/s, ''))) return null;
  const mark = link.includes('#') ? '#' : '?';
  const values = new URLSearchParams(link.split(mark).slice(1).join(mark));
  const error = values.get('error_code') ?? values.get('error');
  if (error)
    return {kind: 'error', expired: /expired/.test(error) || /expired/i.test(values.get('error_description') ?? '')};
  const [access_token, refresh_token] = [values.get('access_token'), values.get('refresh_token')];
  if (!access_token || !refresh_token) return null;
  return {kind: 'session', tokens: {access_token, refresh_token}, recovery: values.get('type') === 'recovery'};
}
