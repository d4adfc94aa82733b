import {Asset, AssetField, getPermissionsAsync, MediaType, Query, requestPermissionsAsync} from 'expo-media-library';

/** A photo of the phone's library. */
export interface RecentPhoto {
  id: string;
  uri: string;
}

/** The newest photos of the library; `refused` when the member lets nobody look. */
export async function recentPhotos(): Promise<{photos: RecentPhoto[]; refused: boolean}> {
  // Whoever has chosen some photos only would be asked to choose again each time.
  const {granted} = await getPermissionsAsync(false, ['photo']);
  if (!granted && !(await requestPermissionsAsync(false, ['photo'])).granted) return {photos: [], refused: true};
  const found = await new Query()
    .eq(AssetField.MEDIA_TYPE, MediaType.IMAGE)
    .orderBy({key: AssetField.CREATION_TIME, ascending: false})
    .limit(60)
    .exe();
  const photos = await Promise.all(found.map(async photo => ({id: photo.id, uri: await photo.getUri()})));
  return {photos, refused: false};
}

/** Where the photo itself lies. */
export const fileOf = (photo: RecentPhoto): Promise<string> => new Asset(photo.id).getUri();
