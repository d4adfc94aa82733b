/** What comes of a write: a sentence for the member, or null when all went well; some bring the backend's answer. */
export type Outcome<Data = unknown> = Promise<{error: string | null; data?: Data | null}>;
