/** The film behind the first page, and its first picture, which shows until the film runs. */
export {default as WELCOME_PHOTO} from '@assets/film/welcome.jpg';
export {default as WELCOME_VIDEO} from '@assets/film/welcome.mp4';
