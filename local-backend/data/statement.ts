import type {Catalogue} from './catalogue.ts';
import {Refusal} from './errors.ts';
import {findRelationship} from './findRelationship.ts';
import {type Column, type Condition, comparisons, type Embed, type Field, type Query} from './query.ts';
import {quote, Rows, tableName} from './rows.ts';

/** The two halves of a `select`, so that the matching rows can also be counted or asked for. */
export interface Selection {
  columns: string;
  /** `from … where …` */
  matching: string;
  /** `order by … limit … offset …` */
  page: string;
}

/** Writes one statement. It carries places only; their values go to the database beside it. */
export class Statement {
  readonly values: unknown[] = [];
  private embeds = 0;

  constructor(private readonly catalogue: Catalogue) {}

  bind(value: unknown): string {
    this.values.push(value);
    return `$${this.values.length}`;
  }

  /** What a query asks of these rows. Each embed is a subquery of its own, which runs only for the rows of the page. */
  select(query: Query, rows: Rows, join?: string): Selection {
    const columns: string[] = [];
    const conditions = join ? [join] : [];
    for (const item of query.select) {
      if (!('query' in item)) {
        columns.push(this.column(item, rows));
        continue;
      }
      const {json, matching} = this.embed(item, rows);
      if (item.query.select.length) columns.push(`${json} as ${quote(item.alias)}`);
      if (item.inner) conditions.push(`exists (select ${matching})`);
    }
    conditions.push(...this.conditions(query, rows));
    const order = query.order.map(({field, direction}) => `${this.field(field, rows)} ${direction}`);
    return {
      columns: columns.join(', '),
      matching: `from ${rows.source}${where(conditions)}`,
      page: [
        order.length && `order by ${order.join(', ')}`,
        query.limit !== undefined && `limit ${query.limit}`,
        query.offset && `offset ${query.offset}`,
      ]
        .filter(Boolean)
        .join(' '),
    };
  }

  /** The query's own filters, without those on embedded rows. */
  conditions(query: Query, rows: Rows): string[] {
    return query.where.map(condition => this.condition(condition, rows));
  }

  private embed(embed: Embed, parent: Rows) {
    if (!parent.table) throw new Refusal(400, 'PGRST200', `These rows have no relationship to '${embed.target}'`);
    const {target, toMany, join} = findRelationship(this.catalogue, parent.table, embed);
    this.embeds += 1;
    const rows = new Rows(tableName(target.name), `${target.name}_${this.embeds}`, target);
    const {columns, matching, page} = this.select(embed.query, rows, join(parent, rows));
    const result = toMany ? "coalesce(json_agg(_row.*), '[]')" : 'row_to_json(_row.*)';
    return {matching, json: `(select ${result} from (select ${columns} ${matching} ${page}) as _row)`};
  }

  private column({field, alias, cast}: Column, rows: Rows): string {
    const value = this.field(field, rows);
    if (field.name === '*') return value;
    return `${cast ? `cast(${value} as ${cast})` : value} as ${quote(alias)}`;
  }

  // Without a column of that name, PostgreSQL reads x.count as count(x): the number of rows
  private field({name, path}: Field, rows: Rows): string {
    return path.reduce(
      (value, {key, asText}) =>
        `${value} ${asText ? '->>' : '->'} ${this.bind(key)}::${/^-?\d+$/.test(key) ? 'int' : 'text'}`,
      rows.column(name),
    );
  }

  private condition(condition: Condition, rows: Rows): string {
    const not = condition.negated ? 'not ' : '';
    if ('join' in condition)
      return `${not}(${condition.conditions.map(part => this.condition(part, rows)).join(` ${condition.join} `)})`;
    const {operator, value, each} = condition;
    const field = this.field(condition.field, rows);
    if (operator === 'is') return `${not}(${field} is ${String(value).replace('_', ' ')})`;
    if (operator === 'in') return `${not}(${field} = any(${this.bind(value)}))`;
    const compared = operator.endsWith('like') ? String(value).replaceAll('*', '%') : value;
    const place = each ? `${each}(${this.bind(compared)})` : this.bind(compared);
    return `${not}(${field} ${comparisons.get(operator)} ${place})`;
  }
}

export const where = (conditions: string[]) => (conditions.length ? ` where ${conditions.join(' and ')}` : '');
