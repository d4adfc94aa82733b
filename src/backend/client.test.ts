import AsyncStorage from '@react-native-async-storage/async-storage';
import WebSocket from 'ws';
import {SESSION_KEY} from './session';

jest.mock('expo-network', () => ({getNetworkStateAsync: async () => ({isConnected: true})}));
jest.mock('./backendUrl', () => ({BACKEND_URL: 'https://pelto.example'}));
jest.mock('./settings', () => ({BACKEND_KEY: 'sb_publishable_of_these_tests'}));

const token = (name: string) => `${name}.${btoa(JSON.stringify({sub: 'ada'}))}.signature`;
const session = (name: string, seconds: number) => ({
  access_token: token(name),
  refresh_token: name,
  token_type: 'bearer',
  expires_in: seconds,
  expires_at: Math.floor(Date.now() / 1000) + seconds,
  user: {id: 'ada'},
});

Object.assign(globalThis, {WebSocket}); // Node has none of its own

test('an old session is renewed as soon as a connection that said nothing answers again', async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(); // the library tells of each lost answer
  const network = jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_, init) =>
      new Promise((_, fail) => {
        init?.signal?.addEventListener('abort', () => fail(new DOMException('aborted', 'AbortError')));
      }),
  );
  await AsyncStorage.setItem(SESSION_KEY, JSON.stringify(session('old', -60)));
  const {supabase} = require('./client') as typeof import('./client');
  const read = () => {
    const heard = jest.fn();
    supabase?.from('profiles').select().then(heard);
    return heard;
  };

  const first = read();
  await jest.advanceTimersByTimeAsync(31_000);
  expect(first).toHaveBeenCalledWith(expect.objectContaining({error: expect.objectContaining({code: ''})}));

  network.mockImplementation(async input =>
    Response.json(String(input).includes('/token') ? session('new', 3600) : [{id: 'ada'}]),
  );
  const second = read();
  await jest.advanceTimersByTimeAsync(11_000); // a try of before may still wait
  expect(second).toHaveBeenCalledWith(expect.objectContaining({data: [{id: 'ada'}]}));
  const sent = new Headers(network.mock.lastCall?.[1]?.headers);
  expect(sent.get('authorization')).toBe(`Bearer ${token('new')}`);
});
