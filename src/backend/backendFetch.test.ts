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

describe('an answer without a text', () => {
  const rows = () => client.from('profiles');

  test.each([
    ['a read', 200, () => rows().select()],
    ['a read of one row', 200, () => rows().select().maybeSingle()],
    ['a procedure', 200, () => client.rpc('points')],
    ['a change that asks for the rows', 200, () => rows().update({}).select()],
    ['a new row that is asked for', 201, () => rows().insert({}).select()],
  ])('broke off after %s, which is not sent again', async (_, status, send) => {
    network.mockImplementation(async () => new Response('', {status}));
    expect((await send()).error?.code).toBe('');
    expect(network).toHaveBeenCalledTimes(1);
  });

  test.each([
    ['a count', 200, () => rows().select('id', {count: 'exact', head: true})],
    ['a new row', 201, () => rows().insert({})],
    ['a row that was there and is changed', 200, () => rows().upsert({})],
    ['a change', 204, () => rows().update({})],
    ['a procedure that returns nothing', 204, () => client.rpc('leave')],
  ])('is all there is after %s', async (_, status, send) => {
    network.mockImplementation(async () => new Response(null, {status}));
    expect((await send()).error).toBeNull();
  });
});

test.each([
  ['a sign-up', () => client.auth.signUp({email: 'ada@example.com', password: '246810'})],
  ['a forgotten password', () => client.auth.resetPasswordForEmail('ada@example.com')],
  ['another mail', () => client.auth.resend({type: 'signup', email: 'ada@example.com'})],
])('%s tells why the service failed', async (_, send) => {
  network.mockImplementation(async () => Response.json({msg: 'Error sending email'}, {status: 500}));
  expect((await send()).error?.message).toBe('Error sending email');
});

test.each([409, 429])('the session outlives a renewal that is answered with %i', async status => {
  const session = {access_token: 'a.e30.c', refresh_token: 'new', expires_in: 3600, token_type: 'bearer', user: {}};
  network.mockImplementationOnce(async () => Response.json({msg: 'Busy'}, {status}));
  network.mockImplementationOnce(async () => Response.json(session));
  const {data} = await client.auth.refreshSession({refresh_token: 'old'});
  expect(data.session?.refresh_token).toBe('new');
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
    ['a picture of 250 kB', 80, () => client.storage.from('avatars').upload('me.jpg', new ArrayBuffer(250_000))],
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

  test('what has begun to come has three times as long, and can still be given up', async () => {
    network.mockImplementation(async (_, init) => {
      const rest = new ReadableStream({
        start: stream => init?.signal?.addEventListener('abort', () => stream.error(init.signal?.reason)),
      });
      return new Response(rest);
    });
    const leaving = new AbortController();
    const [stopped, left] = [jest.fn(), jest.fn()];
    client.from('profiles').select().then(stopped);
    client.from('profiles').select().abortSignal(leaving.signal).then(left);
    await jest.advanceTimersByTimeAsync(89_999);
    expect(left).not.toHaveBeenCalled();
    leaving.abort();
    await jest.advanceTimersByTimeAsync(0);
    expect(left).toHaveBeenCalled();
    expect(stopped).not.toHaveBeenCalled();
    await jest.advanceTimersByTimeAsync(1);
    expect(stopped).toHaveBeenCalledWith(expect.objectContaining({error: expect.objectContaining({code: ''})}));
  });
});
