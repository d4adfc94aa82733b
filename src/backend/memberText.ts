export const NO_BACKEND = 'Sunucu ayarlı değil.';
export const NO_NETWORK = 'İnternet bağlantısı yok gibi görünüyor.';

/** A message of the backend as a member reads it: its own sentences stay, a lost connection gets one. */
export const memberText = (message: string) => (/network|fetch/i.test(message) ? NO_NETWORK : message);
