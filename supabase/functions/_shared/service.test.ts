import {sendToProject} from './service';

const FORMER = 'eyJhbGciOi.eyJyb2xlIjoi.c2ln';

test.each([
  ['the secret key', {SUPABASE_SECRET_KEYS: '{"default":"sb_secret_1","other":"sb_secret_2"}', SUPABASE_SERVICE_ROLE_KEY: FORMER}, {apikey: 'sb_secret_1'}],
  ['the former key, a token, where there is no other', {SUPABASE_SERVICE_ROLE_KEY: FORMER}, {apikey: FORMER, authorization: `Bearer ${FORMER}`}],
])('the functions reach the project with %s', async (_, keys: Record<string, string>, expected) => {
  const fetch = jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(null, {status: 204}));
  Object.assign(globalThis, {Deno: {env: {get: (name: string) => ({SUPABASE_URL: 'https://x', ...keys})[name]}}});
  await sendToProject('POST', '/rest/v1/rpc/claim_pushes', {});
  expect(fetch).toHaveBeenCalledWith('https://x/rest/v1/rpc/claim_pushes', expect.objectContaining({
    headers: {'content-type': 'application/json', ...expected},
  }));
  fetch.mockRestore();
});
