import pg from 'pg';
import type {Caller} from '../database.ts';
import {type Answer, json} from '../service.ts';

/** A request that is turned down before or after its statement ran, in the words and codes that clients know. */
export class Refusal extends Error {
  readonly status: number;
  readonly code: string;
  readonly details: unknown;
  readonly hint: string | null;

  constructor(status: number, code: string, message: string, details: unknown = null, hint: string | null = null) {
    super(message);
    this.status = status;
    this.code = code;
    this.details = details;
    this.hint = hint;
  }
}

/** The answer to a failed request. What is neither a refusal nor the database's own error is a fault of this service. */
export function errorAnswer(error: unknown, caller: Caller): Answer {
  if (error instanceof Refusal) {
    const {status, code, message, details, hint} = error;
    return json(status, {code, details, hint, message});
  }
  if (error instanceof pg.DatabaseError && error.code) {
    const {code, message, detail = null, hint = null} = error;
    return json(statusOf(code, caller), {code, details: detail, hint, message});
  }
  throw error;
}

const statusOfCode = new Map([
  ['23503', 409],
  ['23505', 409],
  ['25006', 405],
  ['42883', 404],
  ['42P01', 404],
  ['42P17', 500],
  ['53400', 500],
  ['P0001', 400],
]);

const statusOfClass = new Map([
  ...['08', '53'].map(start => [start, 503] as const),
  ...['0L', '0P', '28'].map(start => [start, 403] as const),
  ...['09', '25', '2D', '38', '39', '3B', '40', '54', '55', '57', '58', 'F0', 'HV', 'P0', 'XX'].map(
    start => [start, 500] as const,
  ),
]);

function statusOf(code: string, caller: Caller): number {
  if (code === '42501') return caller.role === 'anon' ? 401 : 403;
  return statusOfCode.get(code) ?? statusOfClass.get(code.slice(0, 2)) ?? 400;
}
