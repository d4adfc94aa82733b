/** What is fixed when the app is built. Expo writes these values into the code, so each is named in full. */
export const BACKEND_KEY = process.env.EXPO_PUBLIC_BACKEND_KEY ?? '';

/** The product's public web address, without a trailing slash. */
export const APP_SHARE_URL = process.env.EXPO_PUBLIC_SITE_URL ?? 'https://pelto.example';

/** Named in the legal texts: who answers for the members' data, and where to write to them. */
export const DATA_CONTROLLER = process.env.EXPO_PUBLIC_DATA_CONTROLLER ?? 'PELTO Tenis';
export const CONTACT_EMAIL = process.env.EXPO_PUBLIC_CONTACT_EMAIL ?? 'iletisim@pelto.example';
