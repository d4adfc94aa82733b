import pg from 'pg';
import type {Caller} from '../database.ts';
import {type Answer, json} from '../service.ts';

/** A request that is turned down before or after its statement ran, in the words and codes that clients know. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    readonly details: unknown = null,
    readonly hint: string | null = null,
  ) {
    super(message);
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

/** Statuses of whole codes, and of classes of codes by their first two characters. */
const statuses = new Map(
  Object.entries({
    400: 'P0001',
    403: '0L 0P 28',
    404: '42883 42P01',
    405: '25006',
    409: '23503 23505',
    500: '09 25 2D 38 39 3B 40 42P17 53400 54 55 57 58 F0 HV P0 XX',
    503: '08 53',
  }).flatMap(([status, codes]) => codes.split(' ').map(code => [code, Number(status)] as const)),
);

function statusOf(code: string, caller: Caller): number {
  if (code === '42501') return caller.role === 'anon' ? 401 : 403;
  return statuses.get(code) ?? statuses.get(code.slice(0, 2)) ?? 400;
}
