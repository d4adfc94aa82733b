const address = process.env.EXPO_PUBLIC_BACKEND_URL ?? '';

/** A backend named "/" lies on the address that served the page. */
export const BACKEND_URL = address === '/' ? window.location.origin : address;
