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

/** Names one sending. The backend takes each name of a member's once. */
export const newSendKey = () => `${Date.now().toString(36)}-${++count}-${Math.random().toString(36).slice(2)}`;

const TEN_MINUTES = 600_000;

/** Sendings that have no answer yet or never got one, by their content. */
const unanswered = new Map<string, {key: string; until: number}>();

/**
 * Sends something under a key. An answer may get lost: the same content has the same key again until ten minutes after that.
 * Once there was an answer, it is something new. `content` says whose it is, and holds nothing that changes by itself.
 */
export async function underSendKey<Sent extends {error: BackendError | null}>(
  content: object,
  send: (key: string) => Promise<Sent>,
): Promise<Sent> {
  for (const [old, {until}] of unanswered) if (until < Date.now()) unanswered.delete(old);
  const name = JSON.stringify(content);
  const sending = unanswered.get(name) ?? {key: newSendKey(), until: Number.POSITIVE_INFINITY};
  unanswered.set(name, sending);
  const answer = await send(sending.key);
  if (answer.error && !answer.error.code) sending.until = Date.now() + TEN_MINUTES;
  else if (unanswered.get(name) === sending) unanswered.delete(name);
  return answer;
}
