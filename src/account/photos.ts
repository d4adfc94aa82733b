import {
  getPendingResultAsync,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
} from 'expo-image-picker';
import {type CropRect, cropPlan, cropToJpeg, type PickedPhoto} from '@/kit/cropToJpeg';
import {encodeJpeg} from '@/kit/encodeJpeg';
import {readItem, writeItem} from '@/kit/storage';

// Photos from the library or the camera, made small on the device before they travel. A browser opens its file chooser.

/** `denied` when the member refuses the camera; no photo when they close it. */
export interface CameraResult<Photo> {
  photo: Photo | null;
  denied: boolean;
}

const WIDTH = 1080;
const STORY_ASPECT = 9 / 16;

/** Null when the member chooses none, as in the other picks. */
export async function pickFullPhoto(): Promise<PickedPhoto | null> {
  return chosen(await launchImageLibraryAsync({mediaTypes: ['images'], quality: 1}));
}

export async function takeFullPhoto(): Promise<CameraResult<PickedPhoto>> {
  if (!(await requestCameraPermissionsAsync()).granted) return {photo: null, denied: true};
  return {photo: await chosen(await launchCameraAsync({mediaTypes: ['images'], quality: 1})), denied: false};
}

const chosen = async ({assets}: ImagePickerResult) => (assets?.[0] ? photoFromUri(assets[0].uri) : null);

export async function photoFromUri(uri: string): Promise<PickedPhoto> {
  const photo = await encodeJpeg(uri, {quality: 0.92});
  return {...photo, uri: photo.uri ?? uri};
}

/** For the feed: the whole photo. */
export async function pickPostPhoto(): Promise<string | null> {
  const photo = await pickFullPhoto();
  return photo && wholePhoto(photo);
}

/** Who has the camera open for a post. It stays when Android ends the app behind the camera. */
const CAMERA_OPENED_BY = 'pelto-post-camera';

export async function takePostPhoto(memberId: string | null): Promise<CameraResult<string>> {
  writeItem(CAMERA_OPENED_BY, memberId);
  try {
    const {photo, denied} = await takeFullPhoto();
    return {photo: photo && (await wholePhoto(photo)), denied};
  } finally {
    writeItem(CAMERA_OPENED_BY, null);
  }
}

/** The photo that the member took for a post while Android ended the app. */
export async function lostPostPhoto(memberId: string | null): Promise<string | null> {
  if (memberId === null || (await readItem(CAMERA_OPENED_BY)) !== memberId) return null;
  writeItem(CAMERA_OPENED_BY, null);
  const result = await getPendingResultAsync();
  const photo = result && 'assets' in result ? await chosen(result) : null;
  return photo && wholePhoto(photo);
}

const wholePhoto = (photo: PickedPhoto) =>
  cropToJpeg(photo, {x: 0, y: 0, width: photo.width, height: photo.height}, WIDTH);

/** For profiles, albums, groups, the market and tournaments. The system's editor cuts it square; a browser has none and takes the middle. */
export async function pickSquarePhoto({side = WIDTH, quality = 0.8} = {}): Promise<string | null> {
  const editor = {allowsEditing: true, aspect: [1, 1] as [number, number]};
  const {assets} = await launchImageLibraryAsync({mediaTypes: ['images'], quality: 1, ...editor});
  const photo = assets?.[0];
  if (!photo) return null;
  const {crop} = cropPlan(photo, middleOf(photo, 1), side);
  const square = await encodeJpeg(photo.uri, {quality, crop, size: {width: side, height: side}, inline: true});
  return square.uri || null;
}

export const storyImageFrom = (photo: PickedPhoto) => cropToJpeg(photo, middleOf(photo, STORY_ASPECT), WIDTH);

type Size = {width: number; height: number};

/** The largest part of this shape (width over height) around the middle. */
export function middleOf(photo: Size, aspect: number): CropRect {
  const width = Math.min(photo.width, photo.height * aspect);
  const height = Math.min(photo.height, photo.width / aspect);
  return {x: (photo.width - width) / 2, y: (photo.height - height) / 2, width, height};
}
