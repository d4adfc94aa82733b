export interface Segment {
  text: string;
  link: boolean;
}

/** An address with its scheme or "www.", or a domain with one of the endings that members use. */
const ADDRESS =
  /(?:https?:\/\/|www\.)[^\s<>"]+|\b[a-z0-9-]+(?:\.[a-z0-9-]+)*\.(?:com|net|org|tr|io|app|me|co)(?:\/[^\s<>"]*)?/gi;

/** Punctuation after an address belongs to the sentence. */
const SENTENCE_END = /[.,;:!?)\]]+$/;

/** A text's pieces in their order, cut where a web address begins or ends. */
export function linkSegments(text: string): Segment[] {
  const segments: Segment[] = [];
  let end = 0;
  for (const {0: found, index} of text.matchAll(ADDRESS)) {
    const address = found.replace(SENTENCE_END, '');
    if (index > end) segments.push({text: text.slice(end, index), link: false});
    segments.push({text: address, link: true});
    end = index + address.length;
  }
  if (end < text.length) segments.push({text: text.slice(end), link: false});
  return segments;
}
