import type {Browser, BrowserContext} from '@playwright/test';
import {storedFor} from '../../../browser-tests/signIn.ts';
import {signToken} from '../../../local-backend/callers.ts';
import {memberId} from './addMembers.ts';
import type {BenchBackend} from './measure.ts';

/** A phone on which member 1 is signed in and has seen every prompt of the start. */
export async function signedInPhone(browser: Browser, {url, tokenSecret}: BenchBackend): Promise<BrowserContext> {
  const phone = await browser.newContext({
    baseURL: url,
    ignoreHTTPSErrors: true,
    viewport: {width: 390, height: 844},
    deviceScaleFactor: 2,
    hasTouch: true,
  });
  const expires_at = Math.floor(Date.now() / 1000) + 3600;
  const access_token = signToken({sub: memberId(1), role: 'authenticated', exp: expires_at}, tokenSecret);
  const user = {
    id: memberId(1),
    aud: 'authenticated',
    created_at: new Date().toISOString(),
    user_metadata: {pin_set: true},
  };
  const stored = storedFor({access_token, refresh_token: '-', token_type: 'bearer', expires_at, user});
  await phone.addInitScript(entries => {
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, stored);
  return phone;
}
