import type {Leavable} from './browserBack.web';

/** Phones have a back key of their own. */
export const leaveFirst = (_leavable: Leavable) => () => {};
