import {learnServerTime} from './serverTime';

/** How the client library reaches the backend. */
export const backendFetch: typeof fetch = async (input, init) => {
  const address = String(input);
  const sentAt = Date.now();
  const answer = await fetch(input, init).catch(error => {
    const isRead = !init?.method || init.method === 'GET' || init.method === 'HEAD';
    if (!isRead || init?.signal?.aborted) throw error;
    return readOnceMore(input, init);
  });
  // Only these answers let a browser read their time.
  if (address.includes('/rest/v1/')) learnServerTime(answer.headers.get('date'), sentAt, Date.now());
  if (address.includes('/auth/v1/token') && answer.ok) return countedFromNow(answer);
  // The library drops the text of every answer with status 500, but a refused sign-up says why in it.
  if (answer.status !== 500 || !address.includes('/auth/v1/signup')) return answer;
  return new Response(await answer.text(), {status: 422, headers: {'content-type': 'application/json'}});
};

/**
 * A new session without the moment of its end: the library then counts how long it lasts from now on, by the clock of this
 * device, by which it also judges whether the end has come.
 */
async function countedFromNow(answer: Response): Promise<Response> {
  const session = await answer.json();
  return new Response(JSON.stringify({...session, expires_at: undefined}), {status: answer.status});
}

/** Left to itself the library would try for seven seconds, and a member without a network would wait as long for each screen. */
async function readOnceMore(input: string | URL | Request, init?: RequestInit): Promise<Response> {
  await new Promise(resolve => setTimeout(resolve, 400));
  return fetch(input as string, init).catch(error => {
    throw Object.assign(error, {code: 'ABORT_ERR'}); // the library takes this for final
  });
}
