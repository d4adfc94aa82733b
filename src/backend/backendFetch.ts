import {learnServerTime} from './serverTime';

/** The code of an error after which the library tries no further. */
const FINAL = 'ABORT_ERR';

/** How the client library reaches the backend. */
export const backendFetch: typeof fetch = async (input, init) => {
  const address = String(input);
  const sentAt = Date.now();
  const answer = await fetchInTime(input, init).catch(error => {
    const isRead = !init?.method || init.method === 'GET' || init.method === 'HEAD';
    if (!isRead || error.code === FINAL || init?.signal?.aborted) throw error;
    return readOnceMore(input, init);
  });
  if (address.includes('/rest/v1/')) {
    learnServerTime(answer.headers.get('date'), sentAt, Date.now()); // only these let a browser read their time
    if (answer.ok && answer.status !== 204 && asksForText(address, init)) return whole(answer);
  }
  if (address.includes('/auth/v1/token') && answer.ok) return countedFromNow(answer);
  // The platform counts renewals by network, which many phones share. The library would end the session for that, but tries
  // again after a 503.
  if (address.includes('grant_type=refresh_token') && [409, 429].includes(answer.status)) {
    return new Response(null, {status: 503});
  }
  // The library drops the text of every answer with status 500, but a refused sign-up or mail says why in it.
  if (answer.status !== 500 || !/\/auth\/v1\/(signup|recover|resend)/.test(address)) return answer;
  return new Response(await answer.text(), {status: 422, headers: {'content-type': 'application/json'}});
};

/** A write to a table is answered with a text only where it asks for the changed rows, whatever the status says. */
function asksForText(address: string, {method = 'GET', headers}: RequestInit = {}): boolean {
  const asksForRows = /return=representation/.test(new Headers(headers).get('prefer') ?? '');
  return method === 'GET' || (method !== 'HEAD' && address.includes('/rpc/')) || asksForRows;
}

/**
 * An answer that is there to its end. Android ends one that broke off as if nothing were missing, and the library takes an
 * empty one for no rows at all.
 */
async function whole(answer: Response): Promise<Response> {
  const text = await answer.text().catch(({message}) => {
    throw finalError(message);
  });
  if (!text) throw finalError('The answer broke off');
  return new Response(text, answer);
}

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
  return fetchInTime(input, init).catch(({message}) => {
    throw finalError(message);
  });
}

/** A browser's own error keeps the code that it has. */
export const finalError = (message: string) => Object.assign(new Error(message), {code: FINAL});

/**
 * A connection can die without a word, and a phone sets no limit of its own: without an answer in time the request ends. What
 * has begun to come has three times as long as its beginning had.
 */
async function fetchInTime(input: string | URL | Request, init?: RequestInit): Promise<Response> {
  const ending = new AbortController();
  const end = () => ending.abort();
  if (init?.signal?.aborted) end();
  init?.signal?.addEventListener('abort', end);
  const patience = patienceFor(String(input), init?.body);
  const timer = setTimeout(end, patience);
  try {
    const answer = await fetch(input as string, {...init, signal: ending.signal});
    const rest = setTimeout(end, 3 * patience); // nothing tells when all of it is there
    (rest as Partial<NodeJS.Timeout>).unref?.(); // which must not keep a finished test running
    return answer;
  } catch (error) {
    throw ending.signal.aborted && !init?.signal?.aborted ? finalError('No answer came in time') : error;
  } finally {
    clearTimeout(timer);
  }
}

function patienceFor(address: string, body?: BodyInit | null): number {
  if (address.includes('grant_type=refresh_token')) return 10_000; // everything waits for the session, and the library tries again
  const picture = body instanceof ArrayBuffer ? body.byteLength : 0; // the answer comes after all of it has been sent
  return 30_000 + picture / 5;
}
