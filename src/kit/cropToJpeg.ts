import {encodeJpeg} from './encodeJpeg';

/** A photo re-encoded on the device, in full size. */
export interface PickedPhoto {
  uri: string;
  width: number;
  height: number;
}

/** In the photo's pixels; fractions are allowed. */
export interface CropRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** A data URI of that part of the photo, or null when the device cannot encode it. */
export async function cropToJpeg(photo: PickedPhoto, rect: CropRect, maxWidth: number): Promise<string | null> {
  const {uri} = await encodeJpeg(photo.uri, {quality: 0.82, ...cropPlan(photo, rect, maxWidth), inline: true});
  return uri || null;
}

/** The whole pixels of the photo that a rectangle covers, and the size they shrink to. Nothing is enlarged. */
export function cropPlan(photo: {width: number; height: number}, rect: CropRect, maxWidth: number) {
  const originX = Math.max(0, Math.round(rect.x));
  const originY = Math.max(0, Math.round(rect.y));
  const width = Math.min(photo.width - originX, Math.round(rect.width));
  const height = Math.min(photo.height - originY, Math.round(rect.height));
  const size = width > maxWidth ? {width: maxWidth, height: Math.round((maxWidth * height) / width)} : undefined;
  return {crop: {originX, originY, width, height}, size};
}
