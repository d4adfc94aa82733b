import type {BackendError} from './refusal';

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

let count = 0;

/** Names one sending of a message. The backend takes each name of a member's once. */
export const newSendKey = () => `${Date.now().toString(36)}-${++count}-${Math.random().toString(36).slice(2)}`;
