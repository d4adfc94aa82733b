import {randomBytes} from 'node:crypto';
import {readFileSync} from 'node:fs';
import {dirname, join} from 'node:path';
import {createClient} from '@supabase/supabase-js';
import ws from 'ws';
import {backendFetch} from '@/backend/backendFetch';
import {signToken} from './callers';

interface RunningBackend {
  url: string;
  publishableKey: string;
  serviceKey: string;
  database: string;
}

// A disconnecting client leaves a timer of ten seconds behind, which must not keep the tests running.
const startTimer = global.setTimeout;
global.setTimeout = ((run: () => void, after?: number) =>
  (startTimer(run, after) as unknown as NodeJS.Timeout).unref()) as unknown as typeof setTimeout;

/** The backend that this test run started. */
export const backend = JSON.parse(readFileSync(process.env.TEST_BACKEND as string, 'utf8')) as RunningBackend;

export const backendFolder = dirname(process.env.TEST_BACKEND as string);
export const {tokenSecret} = JSON.parse(readFileSync(join(backendFolder, 'keys.json'), 'utf8')) as {
  tokenSecret: string;
};

/** What this member would get by signing in, for so many seconds. */
export const tokenOf = (member: string, seconds = 600) =>
  signToken({sub: member, role: 'authenticated', exp: Math.floor(Date.now() / 1000) + seconds}, tokenSecret);

/** The client library as the app uses it, on a device of its own. */
export function newClient({url, publishableKey}: Pick<RunningBackend, 'url' | 'publishableKey'> = backend) {
  return createClient(url, publishableKey, {
    auth: {persistSession: false, autoRefreshToken: false, detectSessionInUrl: false},
    global: {fetch: backendFetch},
    // biome-ignore lint/suspicious/noExplicitAny: the library's type asks for a browser's WebSocket
    realtime: {transport: ws as any},
  });
}

/** The backend takes the next new rows of this table, and the answers get lost: of one sending, and of the one that follows by itself. */
export function loseAnswers(table: string, times = 2) {
  const network = global.fetch;
  let lost = 0;
  global.fetch = async (input, init) => {
    const answer = await network(input, init);
    if (init?.method !== 'POST' || !String(input).includes(`/rest/v1/${table}`)) return answer;
    if (++lost === times) global.fetch = network;
    throw new TypeError('Network request failed');
  };
}

/** What someone with an address and a username that no one has yet sends to sign up. */
export function newcomer() {
  const username = `uye${randomBytes(8).toString('hex')}`;
  const data = {full_name: 'Yeni Üye', username, age: 30, city: 'İzmir', district: 'Bornova', pin_set: true};
  return {email: `${username}@example.com`, password: '481620', options: {data}};
}

/** A confirmed member, signed in. */
export async function newMember() {
  const {email, password, options} = newcomer();
  const service = newClient({...backend, publishableKey: backend.serviceKey});
  const account = {email, password, email_confirm: true, user_metadata: options.data};
  const {error: refused} = await service.auth.admin.createUser(account);
  if (refused) throw refused;
  const client = newClient();
  const {data, error} = await client.auth.signInWithPassword({email, password});
  if (error) throw error;
  return {client, email, password, id: data.user.id, session: data.session};
}
