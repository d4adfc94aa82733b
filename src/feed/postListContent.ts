/** The content of the feed's list: it begins under the floating header and ends clear of the dock. */
export const postListContent = (top: number) => ({flexGrow: 1, paddingTop: top, paddingBottom: 120});
