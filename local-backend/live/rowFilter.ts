export type RowFilter = (row: Record<string, unknown>, types: Map<string, string>) => boolean;

const numbers = new Set(['int2', 'int4', 'int8', 'float4', 'float8', 'numeric', 'oid']);
const moments = new Set(['date', 'timestamp', 'timestamptz']);

const comparisons: Record<string, (order: number) => boolean> = {
  eq: order => order === 0,
  neq: order => order !== 0,
  lt: order => order < 0,
  lte: order => order <= 0,
  gt: order => order > 0,
  gte: order => order >= 0,
};

/** Reads a filter such as `recipient_id=eq.5` or `city=in.(Ankara, İzmir)`; null when it is none. */
export function rowFilter(text: string): {column: string; accepts: RowFilter} | null {
  const [, column, operator, value] = /^\s*([^=]+)=(\w+)\.(.*)$/s.exec(text) ?? [];
  if (column === undefined || operator === undefined || value === undefined) return null;
  const list = operator === 'in' ? /^\((.*)\)$/s.exec(value)?.[1]?.split(',') : [value];
  const matches = comparisons[operator === 'in' ? 'eq' : operator];
  if (!list || !matches) return null;
  const wanted = operator === 'in' ? list.map(item => item.trim()) : list;
  return {
    column,
    accepts: (row, types) => {
      const actual = row[column];
      if (actual === null || actual === undefined) return false; // as in SQL, nothing compares with null
      return wanted.some(item => {
        const order = compare(actual, item, types.get(column) ?? 'text');
        return !Number.isNaN(order) && matches(order);
      });
    },
  };
}

/** Below zero, zero or above it, by the rules of the column's type; not a number when the text is no value of that type. */
function compare(actual: unknown, text: string, type: string): number {
  if (numbers.has(type)) return Number(actual) - (text.trim() ? Number(text) : Number.NaN);
  if (moments.has(type)) return Date.parse(String(actual)) - Date.parse(text);
  if (type === 'bool') return Number(actual) - Number(/^(t|true|1)$/i.test(text));
  const [left, right] = [String(actual), type === 'uuid' ? text.toLowerCase() : text];
  return left === right ? 0 : left < right ? -1 : 1;
}
