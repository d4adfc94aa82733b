import {createClient} from '@supabase/supabase-js';
import WebSocket from 'ws';
import {backendFetch} from './backendFetch';

test('without a network a read fails after a moment, and a write at once', async () => {
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    throw new TypeError('Network request failed');
  });
  const client = createClient('https://pelto.example', 'key', {
    global: {fetch: backendFetch},
    realtime: {transport: WebSocket as never}, // Node has none of its own
  });
  const started = Date.now();
  expect((await client.from('profiles').select()).error?.message).toMatch('Network');
  expect((await client.from('profiles').insert({})).error?.message).toMatch('Network');
  expect(network).toHaveBeenCalledTimes(3);
  expect(Date.now() - started).toBeLessThan(2000);
});
