/** How a file of each type begins, and how its name may end. */
const pictures: Record<string, {start: string; name: RegExp}> = {
  'image/jpeg': {start: 'ffd8ff', name: /\.jpe?g$/i},
  'image/png': {start: '89504e470d0a1a0a', name: /\.png$/i},
};

/** Whether the bytes are the kind of picture that both the type and the name say. */
export function isPicture(bytes: Buffer, type: string, name: string): boolean {
  const picture = pictures[type];
  return !!picture?.name.test(name) && bytes.subarray(0, 8).toString('hex').startsWith(picture.start);
}

export const typeOf = (name: string) => Object.keys(pictures).find(type => pictures[type]?.name.test(name));
