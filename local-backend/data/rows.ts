import pg from 'pg';
import type {Table} from './catalogue.ts';

export const quote = pg.escapeIdentifier;
export const tableName = (name: string) => `"public".${quote(name)}`;

/** Rows that a statement reads under one name: a table's, or what a write or a procedure gave back. */
export class Rows {
  readonly source: string;
  /** The columns that the statement reads of them, so that a write asks for no others. */
  readonly read = new Set<string>();

  constructor(
    source: string,
    readonly alias: string,
    /** The table whose rows these are, which says what is related to them. */
    readonly table: Table | null,
  ) {
    this.source = `${source} as ${quote(alias)}`;
  }

  column(name: string): string {
    this.read.add(name);
    return `${quote(this.alias)}.${name === '*' ? name : quote(name)}`;
  }

  columnsRead(): string {
    return (this.read.has('*') ? ['*'] : [...this.read]).map(name => this.column(name)).join(', ');
  }
}
