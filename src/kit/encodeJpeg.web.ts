import type {JpegOptions} from './encodeJpeg';

export async function encodeJpeg(source: string, {quality, crop, size, inline}: JpegOptions) {
  const image = new Image();
  image.src = source;
  await image.decode();
  const {originX, originY, width, height} = crop ?? {
    originX: 0,
    originY: 0,
    width: image.naturalWidth,
    height: image.naturalHeight,
  };
  const canvas = Object.assign(document.createElement('canvas'), size ?? {width, height});
  const context = canvas.getContext('2d');
  if (!context) throw new Error('This browser cannot draw pictures.');
  context.fillStyle = '#FFFFFF'; // JPEG has no transparency, and would show black
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.imageSmoothingQuality = 'high';
  context.drawImage(image, originX, originY, width, height, 0, 0, canvas.width, canvas.height);
  const answer = {width: canvas.width, height: canvas.height};
  if (inline) return {...answer, uri: canvas.toDataURL('image/jpeg', quality)};
  const file = await new Promise<Blob | null>(resolve => canvas.toBlob(resolve, 'image/jpeg', quality));
  if (!file) throw new Error('This browser cannot write JPEG pictures.');
  return {...answer, uri: URL.createObjectURL(file)};
}
