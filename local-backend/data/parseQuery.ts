import {Refusal} from './errors.ts';
import {
  type Column,
  type Comparison,
  type Condition,
  comparisons,
  type Embed,
  type Field,
  type Order,
  type Query,
} from './query.ts';
import {Scanner} from './scanner.ts';

const operators = new RegExp([...comparisons.keys(), 'is', 'in'].map(name => `${name}(?=[.(])`).join('|'), 'y');
const filterStart = new RegExp(`^(not\\.)?(${operators.source})`);

/** Tells a filter on a procedure's rows from a value for the procedure itself. */
export const isFilter = (value: string) => filterStart.test(value);

/** Reads an address's parameters: `select`, `order`, `limit`, `offset`, `and`, `or`, and filters under their columns' names. */
export function parseQuery(parameters: URLSearchParams): Query {
  const query = emptyQuery(readWhole('select parameter', parameters.get('select') ?? '*', selection));
  for (const [key, value] of parameters)
    if (!['select', 'columns', 'on_conflict'].includes(key)) addParameter(query, key, value);
  return query;
}

const emptyQuery = (select: Query['select']): Query => ({select, where: [], order: []});

function addParameter(query: Query, key: string, value: string) {
  const {names, path} = readWhole('filter', key, keyParts);
  const name = names.pop() as string;
  if (name === 'and' || name === 'or') {
    const negated = names.at(-1) === 'not' && Boolean(names.pop());
    embedded(query, names).where.push({join: name, conditions: readWhole('logic tree', value, group), negated});
    return;
  }
  const target = embedded(query, names);
  if (name === 'order') target.order = readWhole('order', value, orders);
  else if (name === 'limit' || name === 'offset') target[name] = Number(readWhole(name, value, wholeNumber));
  else target.where.push(readWhole('filter', value, text => comparison({name, path}, text, restOf)));
}

function readWhole<Result>(kind: string, value: string, read: (text: Scanner) => Result): Result {
  const text = new Scanner(kind, value);
  const result = read(text);
  text.end();
  return result;
}

/** `owner.full_name` or `details->venue`: the embedded rows that a parameter speaks of, then its own name. */
function keyParts(text: Scanner) {
  const names = [identifier(text)];
  while (text.take(/\./y)) names.push(identifier(text));
  return {names, path: jsonPath(text)};
}

function embedded(query: Query, path: string[]): Query {
  return path.reduce((parent, alias) => {
    const embed = parent.select.find((item): item is Embed => 'query' in item && item.alias === alias);
    if (embed) return embed.query;
    throw new Refusal(
      400,
      'PGRST108',
      `'${alias}' is not an embedded resource in this request`,
      null,
      `Verify that '${alias}' is included in the 'select' query parameter.`,
    );
  }, query);
}

const wholeNumber = (text: Scanner) => text.need(/\d{1,9}/y, 'a whole number');
const restOf = (text: Scanner) => text.need(/.*/sy, 'a value');

// The database takes no zero character in a name, and would end the statement there
const identifier = (text: Scanner) => text.take(/"([^"\0]+)"/y) ?? text.need(/(?:[\p{L}\p{N}_$]|-(?!>))+/uy, 'a name');

function jsonPath(text: Scanner): Field['path'] {
  const path = [];
  for (let arrow = text.take(/->>?/y); arrow; arrow = text.take(/->>?/y))
    path.push({asText: arrow === '->>', key: text.take(/-?\d+/y) ?? identifier(text)});
  return path;
}

const field = (text: Scanner): Field => ({name: identifier(text), path: jsonPath(text)});

function selection(text: Scanner): Query['select'] {
  const items: Query['select'] = [];
  if (!text.next || text.next === ')') return items;
  do items.push(selected(text));
  while (text.take(/\s*,\s*/y));
  return items;
}

function selected(text: Scanner): Column | Embed {
  if (text.take(/\*/y)) return {field: {name: '*', path: []}, alias: '*'};
  let name = identifier(text);
  const alias = text.take(/:(?!:)/y) && name;
  if (alias) name = identifier(text);
  const hints = [];
  while (text.take(/!/y)) hints.push(identifier(text));
  if (hints.length || text.next === '(') {
    const query = emptyQuery(text.bracketed(() => selection(text)));
    const hint = hints.find(word => word !== 'inner' && word !== 'left');
    return {alias: alias ?? name, target: name, hint, inner: hints.includes('inner'), query};
  }
  const path = jsonPath(text);
  const cast = text.take(/::/y) && text.need(/[a-z]\w*(?:\[\])?/iy, 'a type');
  return {field: {name, path}, alias: alias ?? path.at(-1)?.key ?? name, cast};
}

function orders(text: Scanner): Order[] {
  const items = [];
  do {
    const item = {field: field(text), direction: text.take(/\.(asc|desc)/y) ?? 'asc'};
    const nulls = text.take(/\.nulls(first|last)/y);
    items.push({...item, direction: nulls ? `${item.direction} nulls ${nulls}` : item.direction});
  } while (text.take(/,\s*/y));
  return items;
}

/** `(a.eq.1,or(b.gt.2,not.and(…)))`, without the word before it */
function group(text: Scanner): Condition[] {
  return text.bracketed(() => {
    const conditions = [];
    do conditions.push(condition(text));
    while (text.take(/\s*,\s*/y));
    return conditions;
  });
}

function condition(text: Scanner): Condition {
  const word = text.take(/(?:not\.)?(?:and|or)(?=\()/y);
  if (word)
    return {join: word.endsWith('or') ? 'or' : 'and', conditions: group(text), negated: word.startsWith('not.')};
  const compared = field(text);
  text.need(/\./y, '"."');
  return comparison(compared, text, groupedValue);
}

function comparison(field: Field, text: Scanner, value: (text: Scanner) => string): Comparison {
  const negated = Boolean(text.take(/not\./y));
  const operator = text.need(operators, '"not" or operator (eq, gt, ...)');
  const each = text.take(/\((any|all)\)/y);
  text.need(/\./y, '"."');
  const read = {in: list, is: truth}[operator] ?? value;
  return {field, operator, each, value: read(text), negated};
}

const truth = (text: Scanner) => text.need(/null|not_null|true|false|unknown/iy, 'null or a truth value');

/** A value among others ends at a comma or bracket, unless it is quoted or a list of its own. */
const groupedValue = (text: Scanner) => quoted(text) ?? text.take(/\{[^{}]*\}/y) ?? text.need(/[^,)]*/y, 'a value');

function quoted(text: Scanner): string | undefined {
  return text.take(/"((?:[^"\\]|\\.)*)"(?=[,)]|$)/sy)?.replace(/\\(.)/gs, '$1');
}

/** `(1,2,"three, four")`; `()` holds nothing. */
function list(text: Scanner): string[] {
  return text.bracketed(() => {
    const values: string[] = [];
    if (text.next === ')') return values;
    do values.push(quoted(text) ?? text.need(/[^,)]*/y, 'a value'));
    while (text.take(/,/y));
    return values;
  });
}
