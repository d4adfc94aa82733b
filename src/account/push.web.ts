// Browsers receive no pushes: the app's own list of notifications serves there.

export const pushSupported = false;
export const registerForPush = async (_userId: string): Promise<void> => {};
export const unregisterPush = async (): Promise<void> => {};
export const launchedFromNotification = async (): Promise<boolean> => false;
export const setupPushHandlers =
  async (_onOpen?: (link: string) => void): Promise<() => void> =>
  () => {};
