import {ImageManipulator, SaveFormat} from 'expo-image-manipulator';

export interface JpegOptions {
  /** 0 to 1 */
  quality: number;
  /** The part to keep, in whole pixels. */
  crop?: {originX: number; originY: number; width: number; height: number};
  /** What that part is scaled to. */
  size?: {width: number; height: number};
  /** Answer the picture itself as a data URI instead of a file's address. */
  inline?: boolean;
}

/** Makes a JPEG of a picture on this device. Fails when the file is no picture. */
export async function encodeJpeg(source: string, {quality, crop, size, inline}: JpegOptions) {
  const image = ImageManipulator.manipulate(source);
  if (crop) image.crop(crop);
  if (size) image.resize(size);
  const options = {format: SaveFormat.JPEG, compress: quality, base64: inline};
  const {uri, width, height, base64} = await (await image.renderAsync()).saveAsync(options);
  return {uri: inline ? base64 && `data:image/jpeg;base64,${base64}` : uri, width, height};
}
