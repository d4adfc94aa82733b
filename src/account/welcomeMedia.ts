import still from '@assets/images/ball-felt.jpg';
import type {VideoSource} from 'expo-video';

/** The picture behind the first page, and the film that plays over it where there is one. */
export const WELCOME_PHOTO = still;
export const WELCOME_VIDEO: VideoSource = null;
