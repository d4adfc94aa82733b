import type {IncomingHttpHeaders} from 'node:http';
import type {Keys} from './callers.ts';
import type {Caller, Database} from './database.ts';

/** What every service of the backend works with. */
export interface Backend {
  database: Database;
  keys: Keys;
  /** The address that members reach, such as https://localhost:8443. */
  url: string;
  /** Where files and mails lie between starts. */
  folder: string;
}

export interface Request {
  method: string;
  /** The path after the service's own prefix, beginning with "/". */
  path: string;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  body: Buffer;
  caller: Caller;
  /** The network address that the request came from. */
  address: string;
}

export interface Answer {
  status: number;
  headers?: Record<string, string>;
  body?: string | Buffer;
}

/** One part of the platform: data, accounts, files. It answers every request, refusals included, and never throws for bad input. */
export type Service = (request: Request) => Promise<Answer>;

export function json(status: number, value: unknown, headers: Record<string, string> = {}): Answer {
  return {
    status,
    headers: {'content-type': 'application/json; charset=utf-8', ...headers},
    body: JSON.stringify(value),
  };
}
