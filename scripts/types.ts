// Writes the schema down for the app's client: `npm run types`. With --check it only tells whether that is due.
import {readFileSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';
import {Database} from '../local-backend/database.ts';
import {startTestBackend} from './testBackend.ts';

interface Field {
  name: string;
  type: string;
  nullable: boolean;
  optional: boolean;
}
interface Table {
  name: string;
  columns: Field[];
  /** The conditions on single columns, as PostgreSQL writes them. */
  checks: string[];
  keys: {name: string; columns: string[]; isOneToOne: boolean; table: string; referenced: string[]}[];
}
interface Procedure {
  name: string;
  args: Field[];
  returns: {type: string; rows: boolean; columns: Field[]; table: string | null};
}

const tablesQuery = `
  select c.relname as name,
    (select jsonb_agg(jsonb_build_object('name', attname, 'type', format_type(atttypid, null), 'nullable', not attnotnull,
        'optional', not attnotnull or atthasdef or attidentity <> '') order by attname)
      from pg_attribute where attrelid = c.oid and attnum > 0 and not attisdropped) as columns,
    coalesce((select jsonb_agg(pg_get_constraintdef(oid)) from pg_constraint
      where conrelid = c.oid and contype = 'c' and cardinality(conkey) = 1), '[]') as checks,
    coalesce((select jsonb_agg(jsonb_build_object('name', k.conname, 'table', r.relname,
        'columns', (select jsonb_agg(attname order by array_position(k.conkey, attnum)) from pg_attribute where attrelid = c.oid and attnum = any (k.conkey)),
        'referenced', (select jsonb_agg(attname order by array_position(k.confkey, attnum)) from pg_attribute where attrelid = r.oid and attnum = any (k.confkey)),
        'isOneToOne', exists (select from pg_index where indrelid = c.oid and indisunique and indpred is null
          and (select array_agg(x order by x) from unnest(indkey::int2[]) x) = (select array_agg(x order by x) from unnest(k.conkey) x))) order by k.conname)
      from pg_constraint k join pg_class r on r.oid = k.confrelid and r.relnamespace = c.relnamespace
      where k.conrelid = c.oid and k.contype = 'f'), '[]') as keys
  from pg_class c where c.relnamespace = 'public'::regnamespace and c.relkind = 'r' order by c.relname`;

const proceduresQuery = `
  select p.proname as name,
    coalesce((select jsonb_agg(jsonb_build_object('name', a.name, 'type', format_type(a.type, null), 'nullable', false,
        'optional', a.place > p.pronargs - p.pronargdefaults) order by a.place)
      from unnest(p.proargnames[1:p.pronargs], p.proargtypes::oid[]) with ordinality a (name, type, place)), '[]') as args,
    jsonb_build_object('type', format_type(p.prorettype, null), 'rows', p.proretset,
      'table', (select relname from pg_class where reltype = p.prorettype and relkind = 'r'),
      'columns', coalesce((select jsonb_agg(jsonb_build_object('name', a.name, 'type', format_type(a.type, null), 'nullable', false, 'optional', false) order by a.place)
        from unnest(p.proargnames, p.proallargtypes, p.proargmodes) with ordinality a (name, type, mode, place) where a.mode in ('t', 'o')), '[]')) as returns
  from pg_proc p where p.pronamespace = 'public'::regnamespace and p.prokind = 'f' and p.prorettype <> 'trigger'::regtype
    and not exists (select from pg_class where reltype = any (p.proargtypes)) -- read like a column, not called
  order by p.proname`;

const scalars: Record<string, string> = {
  boolean: 'boolean',
  smallint: 'number',
  integer: 'number',
  bigint: 'number',
  numeric: 'number',
  real: 'number',
  'double precision': 'number',
  json: 'Json',
  jsonb: 'Json',
  void: 'undefined',
};

function typeOf(type: string): string {
  if (type.includes("'")) return type; // a list of texts
  return type.endsWith('[]') ? `${typeOf(type.slice(0, -2))}[]` : (scalars[type] ?? 'string');
}

const row = (fields: Field[], optional: (field: Field) => boolean = () => false) =>
  `{${fields.map(field => `${field.name}${optional(field) ? '?' : ''}: ${typeOf(field.type)}${field.nullable ? ' | null' : ''}`).join('; ')}}`;

/** Gives a column whose condition lists its texts the type of just these texts. */
function withChoices(columns: Field[], checks: string[]): Field[] {
  return columns.map(column => {
    const listed = new RegExp(`\\b${column.name} (?:= ANY|<@) \\(?ARRAY\\[([^\\]]*)\\]`);
    const texts = checks.map(check => listed.exec(check)?.[1]?.match(/'[^']*'/g)).find(Boolean);
    if (!texts) return column;
    const choice = texts.join(' | ');
    return {...column, type: column.type.endsWith('[]') ? `(${choice})[]` : choice};
  });
}

function tableType({name, columns: plain, checks, keys}: Table): string {
  const columns = withChoices(plain, checks);
  const relationships = keys.map(
    key =>
      `{foreignKeyName: '${key.name}'; columns: ${JSON.stringify(key.columns)}; isOneToOne: ${key.isOneToOne}; ` +
      `referencedRelation: '${key.table}'; referencedColumns: ${JSON.stringify(key.referenced)}}`,
  );
  return `      ${name}: {
        Row: ${row(columns)};
        Insert: ${row(columns, field => field.optional)};
        Update: ${row(columns, () => true)};
        Relationships: [${relationships.join(', ')}];
      };`;
}

function procedureType({name, args, returns}: Procedure): string {
  const one = returns.table
    ? `Database['public']['Tables']['${returns.table}']['Row']`
    : returns.columns.length
      ? row(returns.columns)
      : typeOf(returns.type);
  const taken = args.length ? row(args, field => field.optional) : 'Record<PropertyKey, never>';
  // With it the client knows what may be joined to the rows.
  const joins =
    returns.table && returns.rows
      ? `; SetofOptions: {from: '*'; to: '${returns.table}'; isOneToOne: false; isSetofReturn: true}`
      : '';
  return `      ${name}: {Args: ${taken}; Returns: ${one}${returns.rows ? '[]' : ''}${joins}};`;
}

const backend = await startTestBackend({seed: false});
const database = new Database(backend.database);
const tables = (await database.query(tablesQuery)) as unknown as Table[];
const procedures = (await database.query(proceduresQuery)) as unknown as Procedure[];
await database.close();
await backend.stop();

const schema = `// Written by \`npm run types\` from the migrations. Don't edit.
export type Json = string | number | boolean | null | {[key: string]: Json | undefined} | Json[];

export interface Database {
  public: {
    Tables: {
${tables.map(tableType).join('\n')}
    };
    Views: Record<never, never>;
    Functions: {
${procedures.map(procedureType).join('\n')}
    };
    Enums: Record<never, never>;
    CompositeTypes: Record<never, never>;
  };
}
`;
const file = join(import.meta.dirname, '..', 'src/backend/schema.ts');
if (!process.argv.includes('--check')) writeFileSync(file, schema);
else if (readFileSync(file, 'utf8') !== schema) {
  console.error('The schema has changed since src/backend/schema.ts was written: run `npm run types`.');
  process.exit(1);
}
