/** Builds for the store's pictures: no intro, no one-time prompts, more sample members. */
export const SCREENSHOT_MODE = process.env.EXPO_PUBLIC_SCREENSHOT_MODE === '1';
