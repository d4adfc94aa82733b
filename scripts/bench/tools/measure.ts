/** Where a backend tells how much memory it uses. */
export const MEMORY_PATH = '/memory-in-use';

export interface BenchBackend {
  url: string;
  publishableKey: string;
  serviceKey: string;
  database: string;
  /** The secret that signs members' tokens. */
  tokenSecret: string;
}

export interface Context {
  /** A backend with 5,000 members, which also serves Pelto … */
  few: BenchBackend;
  /** … and one with 50,000, which also serves the empty app. */
  many: BenchBackend;
  /** Where the built apps lie, each with a folder for every platform; `buildApps` fills them. */
  apps: {pelto: string; empty: string};
}

/** One line of the table. Every file in bench/ exports one, or several, as its default. */
export interface Measure {
  name: string;
  /** What the result should be, for the reader; empty where there is only something to compare. */
  goal: string;
  run(context: Context): Promise<{result: string; reached?: boolean}>;
}

export const TENFOLD = 'ten times the members, at most 1.5 times as long';

/** Milliseconds with 5,000 members, and with 50,000. */
export const tenfold = (few: number, many: number) => ({
  result: `${few.toFixed(1)} ms with 5,000 members, ${many.toFixed(1)} ms with 50,000`,
  reached: many <= 1.5 * few,
});

export const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1] ?? Number.NaN;
