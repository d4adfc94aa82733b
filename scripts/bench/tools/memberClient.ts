import {createClient} from '@supabase/supabase-js';
import ws from 'ws';
import {signToken} from '../../../local-backend/callers.ts';
import {memberId} from './addMembers.ts';
import type {BenchBackend} from './measure.ts';

/** The client library as the app uses it, signed in as the member with this number. */
export async function memberClient({url, publishableKey, tokenSecret}: BenchBackend, member: number) {
  const exp = Math.floor(Date.now() / 1000) + 3600;
  const token = signToken({sub: memberId(member), role: 'authenticated', exp}, tokenSecret);
  const client = createClient(url, publishableKey, {
    accessToken: async () => token,
    // biome-ignore lint/suspicious/noExplicitAny: the library's type asks for a browser's WebSocket
    realtime: {transport: ws as any},
  });
  // A channel joined before the client has asked for the token stays a visitor's
  await client.realtime.setAuth(token);
  return client;
}
