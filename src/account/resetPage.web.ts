/** In a browser the app's pages have addresses instead of the phone's links. */
export const RESET_PAGE = `${window.location.origin}/reset-password`;
