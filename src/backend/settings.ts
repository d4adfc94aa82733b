/** What is fixed when the app is built. Expo writes these values into the code, so each is named in full. */
export const BACKEND_KEY = process.env.EXPO_PUBLIC_BACKEND_KEY ?? '';

/** The product's public web address, without a trailing slash. */
export const APP_SHARE_URL = process.env.EXPO_PUBLIC_SITE_URL ?? 'https://pelto.example';
