/** What comes of a write: a sentence for the member, or null when all went well. */
export type Outcome = Promise<{error: string | null}>;
