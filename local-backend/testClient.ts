import {readFileSync} from 'node:fs';
import {createClient} from '@supabase/supabase-js';
import ws from 'ws';

interface RunningBackend {
  url: string;
  publishableKey: string;
  serviceKey: string;
  database: string;
}

/** The backend that this test run started. */
export const backend = JSON.parse(readFileSync(process.env.TEST_BACKEND as string, 'utf8')) as RunningBackend;

/** The client library as the app uses it, on a device of its own. */
export function newClient({url, publishableKey}: Pick<RunningBackend, 'url' | 'publishableKey'> = backend) {
  return createClient(url, publishableKey, {
    auth: {persistSession: false, autoRefreshToken: false, detectSessionInUrl: false},
    // biome-ignore lint/suspicious/noExplicitAny: the library's type asks for a browser's WebSocket
    realtime: {transport: ws as any},
  });
}
