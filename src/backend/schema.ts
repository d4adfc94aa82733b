// biome-ignore lint/suspicious/noExplicitAny: written by `npm run types`
export type Database = any;
