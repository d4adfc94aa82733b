/** What is fixed when the app is built. Expo writes these values into the code, so each is named in full. */
export const BACKEND_KEY = process.env.EXPO_PUBLIC_BACKEND_KEY ?? '';

/** The product's public web address, without a trailing slash. */
export const APP_SHARE_URL = process.env.EXPO_PUBLIC_SITE_URL ?? 'https://pelto.example';

/** Named in the legal texts: who answers for the members' data, and where to write to them. */
export const DATA_CONTROLLER = process.env.EXPO_PUBLIC_DATA_CONTROLLER ?? 'PELTO Tenis';
export const CONTACT_EMAIL = process.env.EXPO_PUBLIC_CONTACT_EMAIL ?? 'iletisim@pelto.example';

/** Where the contact links of a profile lead, each followed by "/" and the number or the name. */
export const WHATSAPP_URL = process.env.EXPO_PUBLIC_WHATSAPP_URL ?? 'https://wa.me';
export const INSTAGRAM_URL = process.env.EXPO_PUBLIC_INSTAGRAM_URL ?? 'https://www.instagram.com';

/** The app's own account there, whom members tag when they share a match. */
export const INSTAGRAM_ACCOUNT = process.env.EXPO_PUBLIC_INSTAGRAM_ACCOUNT ?? 'pelto.example';

/** The search page of a web map, which shows the way to a court. */
export const MAP_SEARCH_URL = process.env.EXPO_PUBLIC_MAP_SEARCH_URL ?? 'https://www.google.com/maps/search/';
