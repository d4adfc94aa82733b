import {setTimeout as wait} from 'node:timers/promises';
import type {Caller, Database} from '../database.ts';
import {type RowFilter, rowFilter} from './rowFilter.ts';

// Milliseconds
const READ_EVERY = 100;
const WAIT_AFTER_FAILURE = 2000;

/** Changes that a client asks to hear of, as it wrote them. */
export interface WantedChanges {
  id: number;
  event: string;
  schema?: string;
  table?: string;
  filter?: string;
}

export interface Listener {
  caller: Caller;
  receive(ids: number[], change: object): void;
}

interface Subscription {
  id: number;
  event: string;
  schema: string;
  table: string;
  filter: RowFilter | null;
}

interface Table {
  schema_name: string;
  table_name: string;
  /** Whether row rules decide who reads its rows. */
  guarded: boolean;
  tells_old_rows: boolean;
  published: boolean;
  columns: {name: string; type: string; key: boolean; readers: string[]}[];
}

type Row = Record<string, unknown>;

interface Change {
  schema_name: string;
  table_name: string;
  type: 'INSERT' | 'UPDATE' | 'DELETE';
  made_at: string;
  record: Row | null;
  old_record: Row | null;
}

/** Tells listeners of changed rows that they may read, moments after each commit. Asks the database nothing while nobody listens. */
export class RowChanges {
  private readonly listeners = new Map<Listener, Subscription[]>();
  private listening: Promise<void> | null = null;
  /** The transactions whose changes have been told. They end in any order, so no running number could say it. */
  private told = '';

  constructor(private readonly database: Pick<Database, 'query'>) {}

  /** Resolves once no later change can be missed: with null, or with the reason why nothing will be told. */
  async add(listener: Listener, wanted: WantedChanges[]): Promise<string | null> {
    const tables = await this.tables(wanted);
    const subscriptions: Subscription[] = [];
    for (const {id, event, schema = 'public', table = '*', filter} of wanted) {
      const found = tables.find(({schema_name, table_name}) => schema_name === schema && table_name === table);
      const parsed = filter ? rowFilter(filter) : null;
      if (!['INSERT', 'UPDATE', 'DELETE', '*'].includes(event)) return `Unknown event ${event}`;
      if (table !== '*' && !found?.published) return `${schema}.${table} is not in the publication supabase_realtime`;
      if (filter && !parsed) return `Malformed filter ${filter}`;
      if (parsed && found && !found.columns.some(({name}) => name === parsed.column))
        return `${schema}.${table} has no column ${parsed.column}`;
      subscriptions.push({id, event, schema, table, filter: parsed?.accepts ?? null});
    }
    this.listeners.set(listener, subscriptions);
    this.listening ??= this.listen();
    await this.listening;
    return null;
  }

  remove(listener: Listener) {
    this.listeners.delete(listener);
  }

  close() {
    this.listeners.clear();
  }

  private async listen() {
    try {
      const [now] = await this.database.query<{told: string}>('select pg_current_snapshot()::text as told');
      this.told = now?.told ?? '';
      void this.readWhileSomebodyListens();
    } catch (error) {
      this.listening = null;
      throw error;
    }
  }

  private async readWhileSomebodyListens() {
    while (this.listeners.size > 0) {
      const pause = await this.tellNewChanges().then(
        () => READ_EVERY,
        error => {
          this.report(error);
          return WAIT_AFTER_FAILURE;
        },
      );
      await wait(pause);
    }
    this.listening = null;
  }

  private readonly report = (error: Error) => {
    if (this.listeners.size > 0) console.error(`Live feeds: ${error.message}`); // else the backend is stopping
  };

  private async tellNewChanges() {
    const [found] = await this.database.query<{now: string; changes: Change[] | null}>(
      `select pg_current_snapshot()::text as now, (
        select json_agg(c order by id) from realtime.changes c
        where transaction >= pg_snapshot_xmin($1) and not pg_visible_in_snapshot(transaction, $1)
      ) as changes`,
      [this.told],
    );
    this.told = found?.now ?? this.told;
    if (!found?.changes) return;
    const tables = await this.tables(
      found.changes.map(change => ({schema: change.schema_name, table: change.table_name})),
    );
    for (const change of found.changes) {
      const table = tables.find(
        ({schema_name, table_name}) => schema_name === change.schema_name && table_name === change.table_name,
      );
      if (table?.published) await this.tell(change, table).catch(this.report);
    }
  }

  private async tell(change: Change, table: Table) {
    const keys = table.columns.filter(({key}) => key);
    if (keys.length === 0) return; // without a key nobody could tell which row it is
    const old = change.old_record && (table.tells_old_rows ? change.old_record : pick(change.old_record, keys));
    const types = new Map(table.columns.map(({name, type}) => [name, type]));
    const row = change.record ?? old ?? {};
    const interested = [...this.listeners].flatMap(([listener, subscriptions]) => {
      const ids = subscriptions
        .filter(
          ({event, schema, table: wanted, filter}) =>
            (event === '*' || event === change.type) &&
            schema === change.schema_name &&
            (wanted === '*' || wanted === change.table_name) &&
            (!filter || filter(row, types)),
        )
        .map(({id}) => id);
      return ids.length > 0 ? [{listener, ids, member: JSON.stringify(listener.caller)}] : [];
    });
    if (interested.length === 0) return;

    // A deleted row can no longer be checked, so its key is all that anyone learns of it.
    const checked = table.guarded && change.record !== null;
    const readers = checked ? await this.readers(table, pick(change.record ?? {}, keys), interested) : null;
    for (const {listener, ids, member} of interested) {
      if (readers && !readers.has(member)) continue;
      const columns = table.columns.filter(({readers}) => readers.includes(listener.caller.role));
      if (!keys.every(key => columns.includes(key))) continue;
      listener.receive(ids, {
        schema: change.schema_name,
        table: change.table_name,
        commit_timestamp: new Date(change.made_at).toISOString(),
        type: change.type,
        columns: columns.map(({name, type}) => ({name, type})),
        ...(change.record && {record: pick(change.record, columns)}),
        ...(old && {old_record: pick(old, change.record || !table.guarded ? columns : keys)}),
        errors: null,
      });
    }
  }

  /** Those of the members whose row rules show them this row now. */
  private async readers(table: Table, key: Row, interested: {member: string}[]): Promise<Set<string>> {
    const members = [...new Set(interested.map(({member}) => member))];
    const [answer] = await this.database.query<{may_read: boolean[]}>(
      'select realtime.readers($1, $2, $3, $4) as may_read',
      [table.schema_name, table.table_name, JSON.stringify(key), `[${members.join()}]`],
    );
    return new Set(members.filter((_, index) => answer?.may_read[index]));
  }

  private tables(named: {schema?: string; table?: string}[]): Promise<Table[]> {
    const names = new Set(named.map(({schema = 'public', table}) => JSON.stringify([schema, table])));
    return this.database.query<Table>(
      `select t.* from realtime.tables t
       join json_array_elements($1) wanted on schema_name = wanted ->> 0 and table_name = wanted ->> 1`,
      [`[${[...names].join()}]`],
    );
  }
}

function pick(row: Row, columns: {name: string}[]): Row {
  return Object.fromEntries(columns.filter(({name}) => name in row).map(({name}) => [name, row[name]]));
}
