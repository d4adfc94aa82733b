import {createClient} from '@supabase/supabase-js';
import WebSocket from 'ws';
import {backendFetch} from './backendFetch';

const client = createClient('https://pelto.example', 'key', {
  auth: {persistSession: false, autoRefreshToken: false},
  global: {fetch: backendFetch},
  realtime: {transport: WebSocket as never}, // Node has none of its own
});
const network = jest.spyOn(globalThis, 'fetch');
beforeEach(() => network.mockReset());

test('without a network a read fails after a moment, and a write at once', async () => {
  network.mockRejectedValue(new TypeError('Network request failed'));
  const started = Date.now();
  expect((await client.from('profiles').select()).error?.message).toMatch('Network');
  expect((await client.from('profiles').insert({})).error?.message).toMatch('Network');
  expect(network).toHaveBeenCalledTimes(3);
  expect(Date.now() - started).toBeLessThan(2000);
});

describe('on a connection that says nothing', () => {
  beforeEach(() => {
    jest.useFakeTimers();
    network.mockImplementation(
      (_, init) =>
        new Promise((_, fail) => {
          init?.signal?.addEventListener('abort', () => fail(new DOMException('aborted', 'AbortError')));
        }),
    );
  });
  afterEach(() => jest.useRealTimers());

  test.each([
    ['a read', 30, () => client.from('profiles').select()],
    ['a write', 30, () => client.from('profiles').insert({})],
    ['a file', 300, () => client.storage.from('avatars').upload('me.jpg', 'picture')],
  ])('%s fails once and for all after %i s', async (_, seconds, send) => {
    const answered = jest.fn();
    send().then(answered);
    await jest.advanceTimersByTimeAsync(seconds * 1000 - 1);
    expect(answered).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(answered).toHaveBeenCalledWith(expect.objectContaining({data: null}));
    expect(answered.mock.lastCall[0].error.code).toBeFalsy(); // so it counts as lost
    expect(network).toHaveBeenCalledTimes(1);
  });

  test('the renewal of the session is tried again after 10 s', async () => {
    jest.spyOn(console, 'error').mockImplementation(); // the library tells of each
    client.auth.refreshSession({refresh_token: 'old'});
    await jest.advanceTimersByTimeAsync(10_500);
    expect(network).toHaveBeenCalledTimes(2);
  });

  test('an answer that has begun to come may take its time, and can still be given up', async () => {
    network.mockResolvedValue(new Response());
    const leaving = new AbortController();
    await backendFetch('https://pelto.example/rest/v1/profiles', {signal: leaving.signal});
    const sent = network.mock.lastCall?.[1]?.signal;
    await jest.advanceTimersByTimeAsync(600_000);
    expect(sent?.aborted).toBe(false);
    leaving.abort();
    expect(sent?.aborted).toBe(true);
  });
});
