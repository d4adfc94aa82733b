import type {DatabaseError} from 'pg';
import {type Answer, json} from '../service.ts';

/** Thrown to end a request with the platform's error answer: always 400, with the real status inside. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly kind: string,
    message: string,
  ) {
    super(message);
  }

  answer(): Answer {
    return json(400, {statusCode: String(this.status), error: this.kind, message: this.message});
  }
}

/** The refusal behind a database error; a fault of ours stays what it is. */
export function refusalOf(error: unknown): unknown {
  const {code, message} = error as DatabaseError;
  if (code === '42501') return new Refusal(403, 'Unauthorized', message);
  if (code === '23505') return new Refusal(409, 'Duplicate', 'The resource already exists');
  if (code?.startsWith('22')) return new Refusal(400, 'invalid_request', 'Invalid text');
  return error;
}

/** To a session that is over. */
export const expired = new Refusal(403, 'Unauthorized', '"exp" claim timestamp check failed').answer();
