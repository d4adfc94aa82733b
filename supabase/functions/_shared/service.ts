// How the project's functions reach the project itself, with the service's rights.

declare const Deno: {
  env: {get(name: string): string | undefined};
  serve(answer: (request: Request) => Response): void;
};
declare const EdgeRuntime: {waitUntil(work: Promise<void>): void};

/** A function that answers at once and then does its work: the schema, which calls it, soon stops waiting. */
export const serveInBackground = (work: () => Promise<void>) =>
  Deno.serve(() => {
    EdgeRuntime.waitUntil(work().catch(error => console.error(error)));
    return new Response(null, {status: 204});
  });

/** Sends a JSON body and answers the JSON that comes back; throws when the other side refuses, with its answer as the cause. */
export async function send(method: 'POST' | 'DELETE', address: string, body: unknown, headers: Record<string, string> = {}) {
  const answer = await fetch(address, {
    method,
    headers: {'content-type': 'application/json', ...headers},
    body: JSON.stringify(body),
  });
  if (!answer.ok) {
    const {status} = answer;
    const text = await answer.text();
    throw new Error(`${address} answered ${status}: ${text}`, {cause: {status, text}});
  }
  return answer.status === 204 ? null : answer.json();
}

/** The same to an address of the project, such as "/rest/v1/rpc/claim_pushes". */
export const sendToProject = (method: 'POST' | 'DELETE', path: string, body: unknown) =>
  send(method, `${Deno.env.get('SUPABASE_URL')}${path}`, body, serviceRights());

/** The project's secret key, or the platform's former one. Only that is a token, and "authorization" takes nothing else. */
function serviceRights(): Record<string, string> {
  const {default: secretKey} = JSON.parse(Deno.env.get('SUPABASE_SECRET_KEYS') || '{}');
  const key: string = secretKey ?? Deno.env.get('SUPABASE_SERVICE_ROLE_KEY');
  return key.startsWith('sb_') ? {apikey: key} : {apikey: key, authorization: `Bearer ${key}`};
}
