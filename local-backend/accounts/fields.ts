import {truncates} from 'bcryptjs';
import {settings} from '../settings.ts';
import {Refusal} from './refusal.ts';

/** What a request's body holds, not yet checked. */
export type Fields = Record<string, unknown>;

const ADDRESS = /^[\w.!#$%&'*+/=?^`{|}~-]{1,64}@([a-z0-9]([a-z0-9-]{0,61}[a-z0-9])?\.)+[a-z0-9-]{2,63}$/;

export function fieldsOf(body: Buffer): Fields {
  if (!body.length) return {};
  try {
    const fields = JSON.parse(body.toString());
    if (typeof fields === 'object' && fields !== null && !Array.isArray(fields)) return fields;
  } catch {}
  throw new Refusal(400, 'bad_json', 'Could not parse request body as JSON');
}

export const text = (value: unknown) => (typeof value === 'string' ? value : '');

export function addressIn(fields: Fields): string {
  const email = text(fields.email).trim().toLowerCase();
  if (email.length > 254 || !ADDRESS.test(email)) {
    throw new Refusal(400, 'validation_failed', 'Unable to validate email address: invalid format');
  }
  return email;
}

export function newPasswordIn(fields: Fields): string {
  const password = text(fields.password);
  const shortest = settings.auth.minimum_password_length;
  if (password.length < shortest) {
    const message = `Password should be at least ${shortest} characters.`;
    throw new Refusal(422, 'weak_password', message, {weak_password: {reasons: ['length']}});
  }
  if (truncates(password)) {
    throw new Refusal(400, 'validation_failed', 'Password cannot be longer than 72 characters');
  }
  return password;
}

export function objectIn(fields: Fields, name: string): Fields {
  const value = fields[name] ?? {};
  if (typeof value !== 'object' || Array.isArray(value)) {
    throw new Refusal(400, 'validation_failed', `${name} must be an object`);
  }
  return value as Fields;
}
