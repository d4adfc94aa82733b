import type {VideoSource} from 'expo-video';

/** The picture behind the first page, and the film that plays over it where there is one. */
export {default as WELCOME_PHOTO} from '@assets/images/ball-felt.jpg';
export const WELCOME_VIDEO: VideoSource = null;
