import type {Table} from './catalogue.ts';
import {Refusal} from './errors.ts';
import type {Query} from './query.ts';
import {quote, Rows, tableName} from './rows.ts';
import {type Statement, where} from './statement.ts';

/** The rows that a request brings along, as it wrote them, and the names of their fields. */
export interface Sent {
  /** A JSON list of objects. */
  text: string;
  fields: string[];
}

export function readBody(body: Buffer): Sent {
  const text = body.toString();
  const value = parsed(text);
  const records: unknown[] = Array.isArray(value) ? value : [value];
  if (records.some(record => typeof record !== 'object' || record === null || Array.isArray(record)))
    throw new Refusal(400, 'PGRST102', 'Empty or invalid json');
  const fields = new Set(records.flatMap(record => Object.keys(record as object)));
  return {text: Array.isArray(value) ? text : `[${text}]`, fields: [...fields]};
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new Refusal(400, 'PGRST102', 'Empty or invalid json');
  }
}

export interface Conflict {
  /** The columns that tell two rows apart; the primary key unless the request names others. */
  columns: string[];
  /** Whether the row that stands already stays as it is. */
  ignore: boolean;
}

export function insert(statement: Statement, table: Table, sent: Sent, conflict: Conflict | null): string {
  const columns = known(table, sent.fields).map(quote);
  const into = `insert into ${tableName(table.name)} as ${quote(table.name)}${columns.length ? ` (${columns})` : ''}`;
  const rows = `select ${columns} from ${sentRows(statement, table, sent)}`;
  if (!conflict?.columns.length) return `${into} ${rows}`;
  const changes = columns.map(column => `${column} = excluded.${column}`);
  const action = conflict.ignore || !changes.length ? 'nothing' : `update set ${changes}`;
  return `${into} ${rows} on conflict (${known(table, conflict.columns).map(quote)}) do ${action}`;
}

export function update(statement: Statement, table: Table, sent: Sent, query: Query): string {
  const changes = known(table, sent.fields).map(column => `${quote(column)} = _sent.${quote(column)}`);
  const rows = new Rows(tableName(table.name), table.name, table);
  const chosen = where(filters('UPDATE', statement, query, rows));
  return `update ${rows.source} set ${changes} from ${sentRows(statement, table, sent)}${chosen}`;
}

export function remove(statement: Statement, table: Table, query: Query): string {
  const rows = new Rows(tableName(table.name), table.name, table);
  return `delete from ${rows.source}${where(filters('DELETE', statement, query, rows))}`;
}

/** A hosted project refuses to change a whole table by mistake. */
function filters(command: string, statement: Statement, query: Query, rows: Rows): string[] {
  if (!query.where.length) throw new Refusal(400, '21000', `${command} requires a WHERE clause`);
  return statement.conditions(query, rows);
}

const sentRows = (statement: Statement, table: Table, {text}: Sent) =>
  `json_populate_recordset(null::${tableName(table.name)}, ${statement.bind(text)}) as _sent`;

function known(table: Table, columns: string[]): string[] {
  const unknown = columns.find(column => !table.columns.includes(column));
  if (unknown === undefined) return columns;
  throw new Refusal(400, 'PGRST204', `Could not find the '${unknown}' column of '${table.name}' in the schema cache`);
}
