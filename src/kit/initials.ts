/** What stands in place of a missing photo: the first letters of the first two words, as they are written. */
export function initials(name: string | null): string {
  const words = (name ?? '').split(/\s+/).filter(Boolean);
  return words
    .slice(0, 2)
    .map(word => [...word][0])
    .join('');
}
