import type {Database} from '../database.ts';

export interface ForeignKey {
  name: string;
  columns: string[];
  /** The table it points to, and the columns there. */
  target: string;
  targetColumns: string[];
}

export interface Table {
  name: string;
  columns: string[];
  primaryKey: string[];
  /** The columns of each unique constraint, the primary key's among them. */
  uniqueKeys: string[][];
  foreignKeys: ForeignKey[];
}

export interface Procedure {
  name: string;
  parameters: {name: string; type: string; optional: boolean}[];
  returns: 'nothing' | 'value' | 'row';
  /** Whether it answers any number of them. */
  many: boolean;
  /** The table whose rows it answers. */
  table: string | null;
}

/** What members can name in a request: the tables and procedures of the public schema. */
export interface Catalogue {
  tables: Map<string, Table>;
  /** Several procedures may share a name. */
  procedures: Map<string, Procedure[]>;
}

/** Remembers the catalogue and loads it anew when something isn't found in it: the schema may have changed since. */
export class CatalogueCache {
  private loaded: Promise<Catalogue> | null = null;

  constructor(private readonly database: Database) {}

  async use<Result>(work: (catalogue: Catalogue) => Promise<Result>): Promise<Result> {
    const known = this.newerThan(null);
    try {
      return await work(await known);
    } catch (error) {
      if (!missing.has((error as {code?: string}).code ?? '')) throw error;
      return work(await this.newerThan(known));
    }
  }

  /** Requests that miss something together share one load. */
  private newerThan(known: Promise<Catalogue> | null): Promise<Catalogue> {
    if (!this.loaded || this.loaded === known) this.loaded = this.load();
    return this.loaded;
  }

  private load(): Promise<Catalogue> {
    return loadCatalogue(this.database).catch(error => {
      this.loaded = null;
      throw error;
    });
  }
}

/** Refusals that name a relationship, procedure, column or table as missing, and the database's own for a dropped one. */
const missing = new Set(['PGRST200', 'PGRST202', 'PGRST204', 'PGRST205', '42883', '42P01']);

async function loadCatalogue(database: Database): Promise<Catalogue> {
  const [tables, procedures] = await Promise.all([loadTables(database), loadProcedures(database)]);
  const byName = new Map<string, Procedure[]>();
  for (const procedure of procedures) byName.set(procedure.name, [...(byName.get(procedure.name) ?? []), procedure]);
  return {tables: new Map(tables.map(table => [table.name, table])), procedures: byName};
}

interface Constraint {
  kind: 'p' | 'u' | 'f';
  name: string;
  columns: string[];
  target: string;
  targetColumns: string[];
}

async function loadTables(database: Database): Promise<Table[]> {
  const columnNames = (table: string, numbers: string) => `array(
    select attname::text from unnest(${numbers}) with ordinality as key(number, place)
    join pg_attribute on attrelid = ${table} and attnum = key.number order by place)`;
  const rows = await database.query<{name: string; columns: string[]; constraints: Constraint[]}>(`
    select relname::text as name,
      array(
        select attname::text from pg_attribute where attrelid = pg_class.oid and attnum > 0 and not attisdropped
      ) as columns,
      array(
        select json_build_object(
          'kind', contype, 'name', conname, 'columns', ${columnNames('conrelid', 'conkey')},
          'target', (select relname from pg_class where oid = confrelid and relnamespace = 'public'::regnamespace),
          'targetColumns', ${columnNames('confrelid', 'confkey')})
        from pg_constraint where conrelid = pg_class.oid and contype in ('p', 'u', 'f')
      ) as constraints
    from pg_class where relnamespace = 'public'::regnamespace and relkind in ('r', 'p', 'v', 'm', 'f')`);
  return rows.map(({name, columns, constraints}) => ({
    name,
    columns,
    primaryKey: constraints.find(({kind}) => kind === 'p')?.columns ?? [],
    uniqueKeys: constraints.filter(({kind}) => kind !== 'f').map(key => key.columns),
    foreignKeys: constraints.filter(({kind, target}) => kind === 'f' && target),
  }));
}

async function loadProcedures(database: Database): Promise<Procedure[]> {
  const rows = await database.query<
    Omit<Procedure, 'parameters'> & {parameters: {name: string | null; type: string}[]; defaults: number}
  >(`
    select proname::text as name, proretset as many, pronargdefaults as defaults,
      array(
        select json_build_object('name', parameter.name, 'type', format_type(type, null))
        from unnest(proargnames, coalesce(proallargtypes, proargtypes::oid[]), proargmodes)
          with ordinality as parameter(name, type, mode, place)
        where coalesce(mode, 'i') in ('i', 'b') order by place
      ) as parameters,
      case
        when prorettype = 'void'::regtype then 'nothing'
        when typtype = 'c' or proargmodes && '{o,b,t}' then 'row'
        else 'value'
      end as returns,
      (select relname::text from pg_class where oid = typrelid and relkind <> 'c') as table
    from pg_proc join pg_type on pg_type.oid = prorettype
    where pronamespace = 'public'::regnamespace and prokind = 'f' and prorettype <> 'trigger'::regtype`);
  return rows.flatMap(({parameters, defaults, ...procedure}) => {
    const named = parameters.flatMap(({name, type}, index) =>
      name ? [{name, type, optional: index >= parameters.length - defaults}] : [],
    );
    // A parameter without a name can't be given one by a request
    return named.length === parameters.length ? [{...procedure, parameters: named}] : [];
  });
}
