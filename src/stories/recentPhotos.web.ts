import type {RecentPhoto} from './recentPhotos';

/** A browser shows nobody's photos before they are chosen. */
export const recentPhotos = async (): Promise<{photos: RecentPhoto[]; refused: boolean}> => ({
  photos: [],
  refused: false,
});

export const fileOf = async ({uri}: RecentPhoto): Promise<string> => uri;
