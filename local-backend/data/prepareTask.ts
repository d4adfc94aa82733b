import type {Request} from '../service.ts';
import type {Catalogue, Procedure, Table} from './catalogue.ts';
import {Refusal} from './errors.ts';
import {pageOf} from './pageOf.ts';
import {parseQuery} from './parseQuery.ts';
import {argumentsOf, call, findProcedure} from './procedures.ts';
import type {Query} from './query.ts';
import {Rows, tableName} from './rows.ts';
import {type Selection, Statement} from './statement.ts';
import {insert, readBody, remove, update} from './writing.ts';

/** What a request wants to hear back. */
export interface Wishes {
  /** No rows, only what the headers say. */
  nothing: boolean;
  /** Exactly one row, as an object and not in a list. */
  single: boolean;
  /** How many rows match in all. */
  count: boolean;
  /** The rows that a write changed. */
  changedRows: boolean;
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

/** Finds what the request names and writes its statement; refuses what doesn't exist or can't be read. */
export function prepareTask(request: Request, wishes: Wishes, catalogue: Catalogue): Task {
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

function readTable(request: Request, wishes: Wishes, catalogue: Catalogue, table: Table): Task {
  const query = pageOf(request.query, request);
  const statement = new Statement(catalogue);
  const selection = statement.select(query, new Rows(tableName(table.name), table.name, table));
  return {
    sql: results(selection, wishes.count, wishes.nothing ? null : '_row.*'),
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
    ? results(statement.select({...query, where: []}, changed), wishes.count, '_row.*')
    : onlyCounted('_changed', wishes.count);
  const write = writeStatement(request, wishes, statement, table, query);
  const rows = write
    ? `${write} returning ${changed.columnsRead() || '1'}`
    : `select (null::${tableName(table.name)}).* where false`;
  return {
    sql: `with _changed as (${rows}) ${answer}`,
    values: statement.values,
    status: request.method === 'POST' ? 201 : wishes.changedRows ? 200 : 204,
    offset: 0,
    alone: false,
  };
}

/** Null when the request changes nothing. */
function writeStatement(request: Request, wishes: Wishes, statement: Statement, table: Table, query: Query) {
  if (request.method === 'DELETE') return remove(statement, table, query);
  const sent = readBody(request.body);
  if (request.method === 'PATCH') return sent.fields.length ? update(statement, table, sent, query) : null;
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
  const query = pageOf(filters, request);
  const procedure = findProcedure(catalogue, name, values.fields);
  const statement = new Statement(catalogue);
  const called = call(statement, procedure, values);
  const answer = answerOf(procedure, statement, query, wishes, catalogue);
  const silent = procedure.returns === 'nothing' || (wishes.nothing && request.method === 'POST');
  return {
    sql: `with _called as (${called}) ${answer}`,
    values: statement.values,
    status: silent ? 204 : 200,
    offset: query.offset ?? 0,
    alone: !procedure.many,
  };
}

function answerOf(procedure: Procedure, statement: Statement, query: Query, wishes: Wishes, catalogue: Catalogue) {
  if (procedure.returns === 'nothing') return onlyCounted('_called', wishes.count);
  const rows = new Rows('_called', procedure.name, catalogue.tables.get(procedure.table ?? '') ?? null);
  const isValue = procedure.returns === 'value';
  const select = isValue ? [{field: {name: '_called', path: []}, alias: '_called'}] : query.select;
  const item = isValue ? '_row._called' : '_row.*';
  return results(statement.select({...query, select}, rows), wishes.count, wishes.nothing ? null : item);
}

/** Answers the rows as JSON, written by the database itself so that every type keeps its form. `item` is null where nobody asked for them. */
function results({columns, matching, page}: Selection, count: boolean, item: string | null): string {
  const body = item ? `coalesce(json_agg(${item}), '[]')::text` : 'null';
  const total = count ? `(select count(*)::int ${matching})` : 'null';
  return `select ${body} as body, count(*)::int as rows, ${total} as total
    from (select ${columns} ${matching} ${page}) as _row`;
}

const onlyCounted = (source: string, count: boolean) =>
  `select null as body, count(*)::int as rows, ${count ? 'count(*)::int' : 'null'} as total from ${source}`;
