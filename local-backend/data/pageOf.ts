import type {Request} from '../service.ts';
import {settings} from '../settings.ts';
import {parseQuery} from './parseQuery.ts';
import type {Query} from './query.ts';

const {max_rows: MAX_ROWS} = settings.api;

/** The query with its page: what it asks for itself, else the range that the headers name, and never more than the cap. */
export function pageOf(parameters: URLSearchParams, {headers}: Request): Query {
  const query = parseQuery(parameters);
  const range = /^(\d{1,9})-(\d{0,9})$/.exec(headers.range ?? '');
  if (range && query.limit === undefined && query.offset === undefined) {
    query.offset = Number(range[1]);
    if (range[2]) query.limit = Math.max(0, Number(range[2]) - query.offset + 1);
  }
  capRows(query);
  return query;
}

function capRows(query: Query) {
  query.limit = Math.min(query.limit ?? MAX_ROWS, MAX_ROWS);
  for (const item of query.select) if ('query' in item) capRows(item.query);
}
