/** The link that opens this app's page for a new password. */
export const RESET_PAGE = 'pelto://reset-password';
