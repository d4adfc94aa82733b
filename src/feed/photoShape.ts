import {Image} from 'react-native';

/** The tallest and the flattest photo box, width over height. */
const TALLEST = 0.8;
const FLATTEST = 1.91;

const measured = new Map<string, number>();

/**
 * Width over height of a photo's box, as far as it is known without loading the photo: from an earlier box, or from the
 * end of its address ("….jpg#1.333"), where posts keep it.
 */
export function knownShape(uri: string): number | undefined {
  const written = Number(/#([\d.]+)$/.exec(uri)?.[1]);
  return measured.get(uri) ?? (written > 0 ? clamp(written) : undefined);
}

/** Loads the photo to learn its shape; null when that fails. */
export async function measurePhoto(uri: string): Promise<number | null> {
  const known = knownShape(uri);
  if (known) return known;
  const {width, height} = await new Promise<{width: number; height: number}>(resolve =>
    Image.getSize(
      uri,
      (width, height) => resolve({width, height}),
      () => resolve({width: 0, height: 0}),
    ),
  );
  if (!width || !height) return null;
  const shape = clamp(width / height);
  measured.set(uri, shape);
  return shape;
}

const clamp = (shape: number) => Math.min(Math.max(shape, TALLEST), FLATTEST);
