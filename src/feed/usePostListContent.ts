import {useClearEnd} from '@/kit/useClearEnd';

/** The content of the feed's list: it begins under the floating header and ends clear of the dock. */
export const usePostListContent = (top: number) => useClearEnd({flexGrow: 1, paddingTop: top, paddingBottom: 120});
