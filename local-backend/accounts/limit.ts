const WINDOW = 15 * 60_000;

/** Counts what happened under each name and says when it is too much. The counts begin anew every 15 minutes. */
export function limit(most: number) {
  const counts = new Map<string, number>();
  let ends = 0;
  return {
    /** Counts one more; false when that is one too many. */
    take(name: string): boolean {
      if (Date.now() > ends) {
        counts.clear();
        ends = Date.now() + WINDOW;
      }
      const count = (counts.get(name) ?? 0) + 1;
      counts.set(name, count);
      return count <= most;
    },
    /** What was counted last turned out to be harmless. */
    giveBack(name: string) {
      counts.set(name, Math.max(0, (counts.get(name) ?? 0) - 1));
    },
  };
}
