import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import type {Request} from '../service.ts';
import type {Catalogue, Table} from './catalogue.ts';
import {Refusal} from './errors.ts';
import {isFilter, parseQuery, type Query} from './parseQuery.ts';
import {call, findProcedure} from './procedures.ts';
import {Rows, tableName} from './rows.ts';
import {type Selection, Statement} from './statement.ts';
import {insert, readBody, remove, type Sent, update} from './writing.ts';

/** What a request wants to hear back. */
export interface Wishes {
  /** Exactly one row, as an object and not in a list. */
  single: boolean;
  /** How many rows match in all. */
  count: boolean;
  /** The rows that a write changed. */
  changedRows: boolean;
  /** No rows, only what the headers say. */
  nothing: boolean;
  /** What becomes of a new row whose key is taken: "merge-duplicates" or "ignore-duplicates". */
  duplicates: string | null;
}

/** The one statement that carries out a request, and how its result is sent. */
export interface Task {
  sql: string;
  values: unknown[];
  status: number;
  /** The place of the answer's first row among all that match. */
  offset: number;
  /** Whether the one row or value stands alone and not in a list. */
  alone: boolean;
}

const settings = readFileSync(join(import.meta.dirname, '..', '..', 'supabase', 'config.toml'), 'utf8');
const MAX_ROWS = Number(/^max_rows\s*=\s*(\d+)/m.exec(settings)?.[1] ?? 1000);

/** Finds what the request names and writes its statement; refuses what doesn't exist or can't be read. */
export function prepare(request: Request, wishes: Wishes, catalogue: Catalogue): Task {
  const {method, path, headers} = request;
  const schema = headers[method === 'GET' || method === 'HEAD' ? 'accept-profile' : 'content-profile'] ?? 'public';
  if (schema !== 'public') {
    const hint = 'Only the following schemas are exposed: public';
    throw new Refusal(406, 'PGRST106', `Invalid schema: ${schema}`, null, hint);
  }
  const [name = '', procedure, ...more] = path.slice(1).split('/').map(decodeURIComponent);
  if (name === 'rpc' && procedure && !more.length) return callProcedure(request, wishes, catalogue, procedure);
  if (!name || procedure !== undefined) throw new Refusal(404, 'PGRST125', 'Invalid path specified in request URL');
  const table = catalogue.tables.get(name);
  if (!table) throw new Refusal(404, 'PGRST205', `Could not find the table 'public.${name}' in the schema cache`);
  if (method === 'GET' || method === 'HEAD') return readTable(request, wishes, catalogue, table);
  if (method === 'POST' || method === 'PATCH' || method === 'DELETE')
    return writeTable(request, wishes, catalogue, table);
  throw new Refusal(405, 'PGRST117', `Unsupported HTTP method: ${method}`);
}

function readTable(request: Request, {count}: Wishes, catalogue: Catalogue, table: Table): Task {
  const query = pageOf(request, request.query);
  const statement = new Statement(catalogue);
  const selection = statement.select(query, new Rows(tableName(table.name), table.name, table));
  return {
    sql: `select ${results(selection, count)}`,
    values: statement.values,
    status: 200,
    offset: query.offset ?? 0,
    alone: false,
  };
}

function writeTable(request: Request, wishes: Wishes, catalogue: Catalogue, table: Table): Task {
  const query = parseQuery(request.query);
  const statement = new Statement(catalogue);
  const changed = new Rows('_changed', table.name, table);
  // The filters chose the rows to change; the changed ones may no longer match them
  const answer = wishes.changedRows
    ? results(statement.select({...query, where: []}, changed), wishes.count)
    : onlyCounted('_changed', wishes.count);
  const write = writeStatement(request, wishes, statement, table, query);
  return {
    sql: `with _changed as (${write} returning ${changed.columnsRead() || '1'}) select ${answer}`,
    values: statement.values,
    status: request.method === 'POST' ? 201 : 200,
    offset: 0,
    alone: false,
  };
}

function writeStatement(request: Request, wishes: Wishes, statement: Statement, table: Table, query: Query): string {
  if (request.method === 'DELETE') return remove(statement, table, query);
  const sent = readBody(request.body);
  if (request.method === 'PATCH') return update(statement, table, sent, query);
  const columns = columnList(request.query.get('columns'));
  const conflict = wishes.duplicates && {
    columns: columnList(request.query.get('on_conflict')) ?? table.primaryKey,
    ignore: wishes.duplicates === 'ignore-duplicates',
  };
  return insert(statement, table, columns ? {...sent, fields: columns} : sent, conflict || null);
}

/** `a,"b c"` */
const columnList = (list: string | null) => list?.split(',').map(name => name.trim().replace(/^"(.*)"$/, '$1')) ?? null;

function callProcedure(request: Request, wishes: Wishes, catalogue: Catalogue, name: string): Task {
  const {values, filters} = argumentsOf(request);
  const query = pageOf(request, filters);
  const procedure = findProcedure(catalogue, name, values.fields);
  const statement = new Statement(catalogue);
  const called = `with _called as (${call(statement, procedure, values)}) select `;
  const shared = {values: statement.values, status: 200, offset: query.offset ?? 0, alone: !procedure.many};
  if (procedure.returns === 'nothing' || wishes.nothing)
    return {...shared, sql: called + onlyCounted('_called', wishes.count)};
  const table = catalogue.tables.get(procedure.table ?? '') ?? null;
  if (procedure.returns === 'value') query.select = [{field: {name: '_called', path: []}, alias: '_called'}];
  const selection = statement.select(query, new Rows('_called', name, table));
  const item = procedure.returns === 'value' ? '_row._called' : '_row.*';
  return {...shared, sql: called + results(selection, wishes.count, item)};
}

/** A procedure's values stand in the body, or in the address of a read beside the filters on what it answers. */
function argumentsOf({method, query, body}: Request): {values: Sent; filters: URLSearchParams} {
  if (method === 'POST') return {values: readBody(body.length ? body : Buffer.from('{}')), filters: query};
  if (method !== 'GET' && method !== 'HEAD')
    throw new Refusal(405, 'PGRST101', `Cannot use the ${method} method on RPC`);
  const isArgument = ([key, value]: [string, string]) =>
    !/^(select|order|limit|offset|and|or)$|\./.test(key) && !isFilter(value);
  const values = Object.fromEntries([...query].filter(isArgument));
  return {
    values: {text: JSON.stringify([values]), fields: Object.keys(values)},
    filters: new URLSearchParams([...query].filter(parameter => !isArgument(parameter))),
  };
}

/** The query with its page: what it asks for itself, else the range that the headers name, and never more than the cap. */
function pageOf({method, headers}: Request, parameters: URLSearchParams): Query {
  const query = parseQuery(parameters);
  const range = /^(\d{1,9})-(\d{0,9})$/.exec(headers.range ?? '');
  if (range && query.limit === undefined && query.offset === undefined) {
    query.offset = Number(range[1]);
    if (range[2]) query.limit = Math.max(0, Number(range[2]) - query.offset + 1);
  }
  if (method === 'HEAD') query.limit = 0;
  capRows(query);
  return query;
}

function capRows(query: Query) {
  query.limit = Math.min(query.limit ?? MAX_ROWS, MAX_ROWS);
  for (const item of query.select) if ('query' in item) capRows(item.query);
}

/** The rest of a `select` that answers the rows as JSON, written by the database itself so that every type keeps its form. */
function results({columns, matching, page}: Selection, count: boolean, item = '_row.*'): string {
  const total = count ? `(select count(*)::int ${matching})` : 'null';
  return `coalesce(json_agg(${item}), '[]')::text as body, count(*)::int as rows, ${total} as total
    from (select ${columns} ${matching} ${page}) as _row`;
}

const onlyCounted = (source: string, count: boolean) =>
  `null as body, count(*)::int as rows, ${count ? 'count(*)::int' : 'null'} as total from ${source}`;
