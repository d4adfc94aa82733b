import Constants, {ExecutionEnvironment} from 'expo-constants';
import {isDevice} from 'expo-device';
import type {NotificationResponse} from 'expo-notifications';
import {supabase} from '@/backend/client';
import {serverStamp} from '@/backend/serverTime';
import {openPage} from '@/kit/openPage';
import {readItem, writeItem} from '@/kit/storage';

// Members' phones: the backend composes and sends every push to the tokens that are registered here.

/** The store's preview app cannot receive the pushes of this one. */
export const pushSupported = Constants.executionEnvironment !== ExecutionEnvironment.StoreClient;

/** Loaded at its first use: it weighs on the start, and the preview app lacks it. */
const loadNotifications = (): typeof import('expo-notifications') | null =>
  pushSupported ? require('expo-notifications') : null;

const projectId = (): string | undefined =>
  Constants.expoConfig?.extra?.eas?.projectId ?? Constants.easConfig?.projectId;

/** Counts registrations and removals: a registration that something newer has overtaken writes nothing. */
let latest = 0;
let writing: PromiseLike<unknown> = Promise.resolve();

/** Makes this phone receive the member's notifications, if they allow it. */
export async function registerForPush(userId: string): Promise<void> {
  const mine = ++latest;
  const notifications = loadNotifications();
  const project = projectId();
  if (!notifications || !supabase || !isDevice || !project) return;
  const {AndroidImportance, setNotificationChannelAsync} = notifications;
  await setNotificationChannelAsync('default', {name: 'PELTO', importance: AndroidImportance.HIGH});
  await setNotificationChannelAsync('pelto', {
    name: 'PELTO bildirimleri',
    importance: AndroidImportance.HIGH,
    sound: 'pelto_notify.wav',
    vibrationPattern: [0, 120, 80, 120],
  });
  const allowed = await notifications.getPermissionsAsync();
  if (!allowed.granted && !(await notifications.requestPermissionsAsync()).granted) return;
  const {data: token} = await notifications.getExpoPushTokenAsync({projectId: project});
  if (mine !== latest) return;
  const row = {token, user_id: userId, platform: 'android' as const, updated_at: serverStamp()};
  writing = supabase.from('push_tokens').upsert(row).then();
  await writing;
}

/** Ends the notifications of whoever is signed in on this phone. Never fails. */
export async function unregisterPush(): Promise<void> {
  latest++;
  const notifications = loadNotifications();
  const project = projectId();
  if (!notifications || !supabase || !project) return;
  try {
    await writing;
    const {data: token} = await notifications.getExpoPushTokenAsync({projectId: project});
    await supabase.from('push_tokens').delete().eq('token', token);
  } catch {
    // The next member to sign in on this phone takes its token over
  }
}

export async function launchedFromNotification(): Promise<boolean> {
  try {
    return (await loadNotifications()?.getLastNotificationResponseAsync()) != null;
  } catch {
    return false;
  }
}

const LAST_OPENED = 'pelto-notification-opened';
let lastOpened = '';

/**
 * The system reports the last tapped notification again at every sign-in, and whenever the app starts after Android had
 * ended it; its link opens once.
 */
async function openLink({notification: {date, request}}: NotificationResponse, onOpen?: (link: string) => void) {
  const tapped = `${request.identifier} ${date}`;
  const link = request.content.data?.link;
  if (tapped === lastOpened || typeof link !== 'string' || !link.startsWith('/')) return;
  lastOpened = tapped;
  if ((await readItem(LAST_OPENED)) === tapped) return;
  writeItem(LAST_OPENED, tapped);
  onOpen?.(link);
  openPage(link);
}

/**
 * Shows notifications while the app is open, and follows the ones that are tapped until the answer is called. `onOpen` hears of
 * each link first.
 */
export async function setupPushHandlers(onOpen?: (link: string) => void): Promise<() => void> {
  const notifications = loadNotifications();
  if (!notifications) return () => {};
  notifications.setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: true,
      shouldShowList: true,
      shouldPlaySound: true,
      shouldSetBadge: false,
    }),
  });
  const open = (response: NotificationResponse) => openLink(response, onOpen);
  const last = await notifications.getLastNotificationResponseAsync();
  if (last) open(last);
  const subscription = notifications.addNotificationResponseReceivedListener(open);
  return () => subscription.remove();
}
