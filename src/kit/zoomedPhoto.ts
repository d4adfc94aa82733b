import type {CropRect} from './cropToJpeg';

/** How far a zoomed picture may be moved either way, so that the frame over its middle stays covered. */
export function playOf(size: number, frame: number, zoom: number): number {
  'worklet';
  return Math.max(0, (size * zoom - frame) / 2);
}

export function within(value: number, least: number, most: number): number {
  'worklet';
  return Math.min(Math.max(value, least), most);
}

interface Size {
  width: number;
  height: number;
}

/** The frame that a photo is cut to, and the photo laid out behind it so that it covers the frame. In screen points. */
export function cropLayout(photo: Size, aspect: number, windowWidth: number) {
  const width = Math.min(windowWidth, 480) - 32;
  const frame = {width, height: Math.round(width / aspect)};
  const scale = Math.max(frame.width / photo.width, frame.height / photo.height);
  return {frame, scale, laid: {width: photo.width * scale, height: photo.height * scale}};
}

/** The part of the photo that shows in the frame. */
export function framedPart(
  {frame, scale, laid}: ReturnType<typeof cropLayout>,
  zoom: number,
  shift: {x: number; y: number},
): CropRect {
  const perPixel = scale * zoom;
  return {
    x: ((laid.width * zoom - frame.width) / 2 - shift.x) / perPixel,
    y: ((laid.height * zoom - frame.height) / 2 - shift.y) / perPixel,
    width: frame.width / perPixel,
    height: frame.height / perPixel,
  };
}
