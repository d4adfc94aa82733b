import type {BackendError} from './refusal';

interface Answer<Data> {
  data: Data | null;
  error: BackendError | null;
}

/**
 * A request that may be sent twice: one whose answer got lost on its way is sent once more. For writes that do nothing the
 * second time.
 */
export async function repeated<Answer extends {error: BackendError | null}>(
  send: () => PromiseLike<Answer>,
): Promise<Answer> {
  const answer = await send();
  if (!answer.error || answer.error.code) return answer;
  await new Promise(resolve => setTimeout(resolve, 400));
  return send();
}

/**
 * Adds a row that the backend takes once under its key. What is sent again may be refused because the first one stands there,
 * as a duplicate or as one more than a limit allows: `find` looks for the row under that key, and finding it is success.
 */
export async function addedOnce<Data>(
  add: () => PromiseLike<Answer<Data>>,
  find: () => PromiseLike<Answer<Data>>,
): Promise<Answer<Data>> {
  const answer = await repeated(add);
  if (!answer.error?.code) return answer;
  const earlier = await find();
  return earlier.data || earlier.error ? earlier : answer;
}

let count = 0;

/** Names one sending of a message. The backend takes each name of a member's once. */
export const newSendKey = () => `${Date.now().toString(36)}-${++count}-${Math.random().toString(36).slice(2)}`;
