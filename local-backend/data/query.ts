/** A column, or a place inside a column that holds JSON: `details->match->>venue`. */
export interface Field {
  name: string;
  path: {key: string; asText: boolean}[];
}

export interface Column {
  field: Field;
  alias: string;
  cast?: string;
}

/** Rows of a related table inside each row. */
export interface Embed {
  alias: string;
  target: string;
  /** The foreign key or the table in between that relates the two, where more than one does. */
  hint?: string;
  /** Whether rows without any related one are left out. */
  inner: boolean;
  query: Query;
}

export interface Comparison {
  field: Field;
  operator: string;
  /** Compares with any or with all values of a list. */
  each?: string;
  value: string | string[];
  negated: boolean;
}

export interface Group {
  join: 'and' | 'or';
  conditions: Condition[];
  negated: boolean;
}

export type Condition = Comparison | Group;

export interface Order {
  field: Field;
  direction: string;
}

export interface Query {
  select: (Column | Embed)[];
  where: Condition[];
  order: Order[];
  limit?: number;
  offset?: number;
}

/** The comparisons that a filter can name, as PostgreSQL writes them. */
export const comparisons = new Map([
  ['eq', '='],
  ['neq', '<>'],
  ['gt', '>'],
  ['gte', '>='],
  ['lt', '<'],
  ['lte', '<='],
  ['like', 'like'],
  ['ilike', 'ilike'],
  ['match', '~'],
  ['imatch', '~*'],
  ['isdistinct', 'is distinct from'],
  ['cs', '@>'],
  ['cd', '<@'],
  ['ov', '&&'],
]);
