import {router} from 'expo-router';

/** Shows another tab in place of the open one. */
export const switchTab = (path: string) => router.replace(path);
