/** A text's beginning, without half a sign at the end: many emoji count as two characters, and the backend refuses one half. */
export function cutText(text: string, longest: number): string {
  const cut = text.slice(0, longest);
  return /[\uD800-\uDBFF]$/.test(cut) ? cut.slice(0, -1) : cut;
}
