/** How the client library reaches the backend. */
export const backendFetch: typeof fetch = async (input, init) => {
  const answer = await fetch(input, init).catch(error => {
    const isRead = !init?.method || init.method === 'GET' || init.method === 'HEAD';
    if (!isRead || init?.signal?.aborted) throw error;
    return readOnceMore(input, init);
  });
  // The library drops the text of every answer with status 500, but a refused sign-up says why in it.
  if (answer.status !== 500 || !String(input).includes('/auth/v1/signup')) return answer;
  return new Response(await answer.text(), {status: 422, headers: {'content-type': 'application/json'}});
};

/** Left to itself the library would try for seven seconds, and a member without a network would wait as long for each screen. */
async function readOnceMore(input: string | URL | Request, init?: RequestInit): Promise<Response> {
  await new Promise(resolve => setTimeout(resolve, 400));
  return fetch(input as string, init).catch(error => {
    throw Object.assign(error, {code: 'ABORT_ERR'}); // the library takes this for final
  });
}
