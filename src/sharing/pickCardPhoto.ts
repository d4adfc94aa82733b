import {launchImageLibraryAsync} from 'expo-image-picker';
import {middleOf} from '@/account/photos';
import {cropPlan} from '@/kit/cropToJpeg';
import {encodeJpeg} from '@/kit/encodeJpeg';
import {CARD_HEIGHTS, CARD_WIDTH} from './shareCardData';

const ASPECT: [number, number] = [4, 5];

/**
 * A photo for the ground of the photo card; null when the member chooses none. The system's editor cuts it to the card's
 * shape, and where there is none the middle is taken. Either way it comes in the size in which the card is saved.
 */
export async function pickCardPhoto(): Promise<string | null> {
  const {assets} = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    allowsEditing: true,
    aspect: ASPECT,
    quality: 0.9,
  });
  const photo = assets?.[0];
  if (!photo) return null;
  const plan = cropPlan(photo, middleOf(photo, CARD_WIDTH / CARD_HEIGHTS.photo), 3 * CARD_WIDTH);
  const {uri} = await encodeJpeg(photo.uri, {quality: 0.9, ...plan});
  return uri ?? photo.uri;
}
