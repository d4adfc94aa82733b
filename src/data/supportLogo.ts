/** The app's own icon stands for its operators. */
export const SUPPORT_LOGO: number = require('@assets/images/icon.png');
