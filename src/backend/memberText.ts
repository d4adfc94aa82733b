/** A message of the backend as a member reads it: its own sentences stay, a lost connection gets one. */
export const memberText = (message: string) =>
  /network|fetch/i.test(message) ? 'İnternet bağlantısı yok gibi görünüyor.' : message;
