import type {BackendError} from './refusal';

type Answer<Row> = {data: Row[] | null; error: BackendError | null};
interface Newest<Row> {
  eq(column: 'status', value: 'pending'): {limit(most: number): PromiseLike<Answer<Row>>};
  neq(column: 'status', value: 'pending'): {limit(most: number): PromiseLike<Answer<Row>>};
}

/** What waits for the operators' decision, and then the latest that were decided: however many these are, they push nothing out. */
export async function waitingFirst<Row>(newest: () => Newest<Row>, decidedShown: number): Promise<Answer<Row>> {
  const [waiting, decided] = await Promise.all([
    newest().eq('status', 'pending').limit(500),
    newest().neq('status', 'pending').limit(decidedShown),
  ]);
  return {data: [...(waiting.data ?? []), ...(decided.data ?? [])], error: waiting.error ?? decided.error};
}
