/** A text's beginning. Many emoji count as two characters, and the backend refuses one half: halves are left out. */
export const cutText = (text: string, longest: number): string =>
  text.slice(0, longest).replace(/[\uD800-\uDFFF]/gu, '');
