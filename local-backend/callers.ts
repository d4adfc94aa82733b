import {createHmac, timingSafeEqual} from 'node:crypto';
import type {Caller} from './database.ts';

/** The keys of one backend: the publishable one stands in every app built for it, the other two never leave the machine. */
export interface Keys {
  publishableKey: string;
  serviceKey: string;
  tokenSecret: string;
}

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const signature = (text: string, secret: string) => createHmac('sha256', secret).update(text).digest();

/** An access token in the platform's form: a JSON Web Token signed with HS256. */
export function signToken(claims: Record<string, unknown>, secret: string): string {
  const text = `${encode({alg: 'HS256', typ: 'JWT'})}.${encode(claims)}`;
  return `${text}.${signature(text, secret).toString('base64url')}`;
}

/** The token's claims, or null when it is malformed, forged or expired. */
export function readToken(token: string, secret: string, now = Date.now()): Record<string, unknown> | null {
  const [header, payload, signed, ...rest] = token.split('.');
  if (!header || !payload || !signed || rest.length) return null;
  const expected = signature(`${header}.${payload}`, secret);
  const given = Buffer.from(signed, 'base64url');
  if (given.length !== expected.length || !timingSafeEqual(given, expected)) return null;
  try {
    const claims = JSON.parse(Buffer.from(payload, 'base64url').toString());
    return typeof claims === 'object' && claims !== null && claims.exp * 1000 > now ? claims : null;
  } catch {
    return null;
  }
}

/** Who sends a request with this key and this bearer token; null when either is refused. A key alone is a visitor. */
export function callerOf(apiKey: string | undefined, bearer: string | undefined, keys: Keys): Caller | null {
  if (apiKey !== keys.publishableKey && apiKey !== keys.serviceKey) return null;
  if (!bearer || bearer === apiKey) {
    const role = apiKey === keys.serviceKey ? 'service_role' : 'anon';
    return {role, claims: {role}};
  }
  const claims = readToken(bearer, keys.tokenSecret);
  return claims?.role === 'authenticated' ? {role: 'authenticated', claims} : null;
}
