/** An address holds about this many ids before a server on the way finds it too long. */
const LONGEST = 100;

/** The rows of many ids, read in groups at once. Null when there is no id or one of the reads failed. */
export async function readByIds<Row>(
  ids: string[],
  read: (ids: string[]) => PromiseLike<{data: Row[] | null; error: unknown}>,
): Promise<Row[] | null> {
  if (!ids.length) return null;
  const groups = Array.from({length: Math.ceil(ids.length / LONGEST)}, (_, index) =>
    ids.slice(index * LONGEST, (index + 1) * LONGEST),
  );
  const answers = await Promise.all(groups.map(read));
  return answers.some(({error}) => error) ? null : answers.flatMap(({data}) => data ?? []);
}
