import type {Catalogue, ForeignKey, Table} from './catalogue.ts';
import {Refusal} from './errors.ts';
import type {Embed} from './query.ts';
import {Rows, tableName} from './rows.ts';

/** One way in which the rows of two tables belong together. */
export interface Relationship {
  target: Table;
  toMany: boolean;
  /** What a request may call it: its foreign key, that key's column, or the table in between. */
  names: string[];
  /** How the refusal of an ambiguous embed lists it. */
  description: {cardinality: string; relationship: string};
  /** The condition under which a row of the one belongs to a row of the other. */
  join(parent: Rows, child: Rows): string;
}

/** The relationship that an embed means; refused when there is none, or several that its hint doesn't tell apart. */
export function findRelationship(catalogue: Catalogue, parent: Table, {target, hint}: Embed): Relationship {
  const table = catalogue.tables.get(target);
  const found = table ? relationships(catalogue, parent, table) : [];
  const [meant, ...others] = hint ? found.filter(({names}) => names.includes(hint)) : found;
  if (!meant) throw unrelated(parent.name, target, hint);
  if (others.length) throw ambiguous(parent.name, target, [meant, ...others]);
  return meant;
}

function relationships({tables}: Catalogue, parent: Table, target: Table): Relationship[] {
  return [
    ...keysTo(target, parent).map(key => ({
      target,
      toMany: false,
      names: namesOf(key),
      description: {cardinality: 'many-to-one', relationship: described(key, parent)},
      join: (from: Rows, to: Rows) => match(key, from, to),
    })),
    ...keysTo(parent, target).map(key => {
      const toMany = !target.uniqueKeys.some(unique => unique.every(column => key.columns.includes(column)));
      return {
        target,
        toMany,
        names: namesOf(key),
        description: {cardinality: toMany ? 'one-to-many' : 'one-to-one', relationship: described(key, target)},
        join: (from: Rows, to: Rows) => match(key, to, from),
      };
    }),
    ...[...tables.values()].flatMap(between => through(between, parent, target)),
  ];
}

/** Many to many: a table whose primary key holds a foreign key to either side. */
function through(between: Table, parent: Table, target: Table): Relationship[] {
  const inPrimaryKey = (key: ForeignKey) => key.columns.every(column => between.primaryKey.includes(column));
  return keysTo(parent, between)
    .filter(inPrimaryKey)
    .flatMap(near =>
      keysTo(target, between)
        .filter(far => far !== near && inPrimaryKey(far))
        .map(far => ({
          target,
          toMany: true,
          names: [between.name],
          description: {
            cardinality: 'many-to-many',
            relationship: `${between.name} using ${described(near, between)} and ${described(far, between)}`,
          },
          join(from: Rows, to: Rows) {
            const links = new Rows(tableName(between.name), '_between', between);
            return `exists (select from ${links.source} where ${match(near, links, from)} and ${match(far, links, to)})`;
          },
        })),
    );
}

const keysTo = (target: Table, from: Table) => from.foreignKeys.filter(key => key.target === target.name);

const namesOf = (key: ForeignKey) => [key.name, ...(key.columns.length === 1 ? key.columns : [])];

const match = (key: ForeignKey, from: Rows, to: Rows) =>
  key.columns
    .map((column, at) => `${from.column(column)} = ${to.column(key.targetColumns[at] as string)}`)
    .join(' and ');

const described = (key: ForeignKey, from: Table) =>
  `${key.name} using ${from.name}(${key.columns}) and ${key.target}(${key.targetColumns})`;

function unrelated(parent: string, target: string, hint?: string) {
  const using = hint ? ` using the hint '${hint}'` : '';
  return new Refusal(
    400,
    'PGRST200',
    `Could not find a relationship between '${parent}' and '${target}' in the schema cache`,
    `Searched for a foreign key relationship between '${parent}' and '${target}'${using} in the schema 'public', but no matches were found.`,
  );
}

function ambiguous(parent: string, target: string, found: Relationship[]) {
  const choices = found.map(({names}) => `'${target}!${names[0]}'`).join(', ');
  return new Refusal(
    300,
    'PGRST201',
    `Could not embed because more than one relationship was found for '${parent}' and '${target}'`,
    found.map(({description}) => ({...description, embedding: `${parent} with ${target}`})),
    `Try changing '${target}' to one of the following: ${choices}. Find the desired relationship in the 'details' key.`,
  );
}
