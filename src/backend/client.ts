import AsyncStorage from '@react-native-async-storage/async-storage';
import {createClient, type Session} from '@supabase/supabase-js';
import {getNetworkStateAsync, type NetworkState} from 'expo-network';
import {AppState} from 'react-native';
import {backendFetch, finalError} from './backendFetch';
import {BACKEND_URL} from './backendUrl';
import type {Database} from './schema';
import {memberOf, SESSION_KEY, sessionIn} from './session';
import {BACKEND_KEY} from './settings';

/** Whether the settings name a backend. Without one the app runs on its sample data. */
export const isSupabaseConfigured = /^https:\/\/./.test(BACKEND_URL) && BACKEND_KEY.length > 20;

/**
 * For the client, which tries for half a minute to renew an old session and lets every request wait for that: without a
 * network the session stands as it is, for two minutes more.
 */
async function readSession(key: string): Promise<string | null> {
  const text = await AsyncStorage.getItem(key);
  const session = text && key === SESSION_KEY ? JSON.parse(text) : null;
  const later = Math.floor(Date.now() / 1000) + 120;
  if (!session || session.expires_at >= later) return text;
  const {isConnected} = await getNetworkStateAsync().catch((): NetworkState => ({}));
  return isConnected === false ? JSON.stringify({...session, expires_at: later}) : text;
}

/** A request that is refused for its session, whatever this device's clock says of that, goes out again with a renewed one. */
const renewingFetch: typeof fetch = async (input, init) => {
  const address = String(input);
  const headers = new Headers(init?.headers);
  const sentWith = headers.get('authorization')?.replace('Bearer ', '') ?? '';
  if (sentWith === BACKEND_KEY && !address.includes('/auth/v1/') && (await storedSession())) {
    // The session could not be renewed. The client would go on without the member, and for a minute try no more.
    Object.assign(supabase?.auth ?? {}, {lastRefreshFailure: null});
    throw finalError('The session could not be renewed');
  }
  const answer = await backendFetch(input, init);
  if (!(await refusesSession(address, answer))) return answer;
  const token = await tokenAfter(sentWith);
  if (!token) return answer;
  headers.set('authorization', `Bearer ${token}`);
  return backendFetch(input, {...init, headers});
};

/** The file service says it in its own way. */
async function refusesSession(address: string, answer: Response): Promise<boolean> {
  if (address.includes('/auth/v1/')) return false;
  if (address.includes('/storage/v1/') && answer.status === 400) return /exp\W+claim/.test(await answer.clone().text());
  return answer.status === 401;
}

/** The one client of the backend; null when the app runs without. */
export const supabase = isSupabaseConfigured
  ? createClient<Database>(BACKEND_URL, BACKEND_KEY, {
      auth: {
        storage: {...AsyncStorage, getItem: readSession},
        storageKey: SESSION_KEY,
        persistSession: true,
        autoRefreshToken: true,
        detectSessionInUrl: false,
        flowType: 'implicit', // an operator may ask for another member's reset link
      },
      global: {fetch: renewingFetch},
    })
  : null;

if (supabase) {
  const {auth} = supabase;
  AppState.addEventListener('change', state => {
    if (state === 'active') auth.startAutoRefresh();
    else auth.stopAutoRefresh();
  });
}

let renewal: Promise<Session | null> | null = null;

/** The token that has taken the place of a refused one; null when the member can't be the same any more. */
async function tokenAfter(refused: string): Promise<string | null> {
  let session = (await supabase?.auth.getSession())?.data.session ?? null;
  if (session?.access_token === refused) {
    renewal ??= renew().finally(() => {
      renewal = null;
    });
    session = await renewal;
  }
  return session && memberOf(refused) === session.user.id ? session.access_token : null;
}

async function renew(): Promise<Session | null> {
  const answer = await supabase?.auth.refreshSession();
  if (answer?.error && [400, 401, 403].includes(answer.error.status ?? 0)) {
    await forgetSession(); // the client keeps one that it takes for good, though it can do nothing any more
    // By the time a form hears of the refusal it is gone, and has left what was typed for the next one.
    await new Promise(resolve => setTimeout(resolve, 100));
  }
  return answer?.data.session ?? null;
}

/** The session kept on this device. The client itself first tries to renew an old one, for half a minute without a network. */
export async function storedSession(): Promise<Session | null> {
  return sessionIn(await AsyncStorage.getItem(SESSION_KEY).catch(() => null));
}

/** Ends the session on this device without asking the backend, which may be out of reach. */
export async function forgetSession() {
  await AsyncStorage.removeItem(SESSION_KEY).catch(() => {});
  await supabase?.auth.signOut({scope: 'local'}).catch(() => {}); // finds nothing to end elsewhere, and tells the app
}
