type Reload = () => unknown;

const reloads = new Set<Reload>();

/**
 * Runs `reload` whenever the member pulls to refresh, until the returned function is called. Everything that holds the
 * member's data registers here while it is mounted: `useEffect(() => onAppRefresh(reload), [reload])`.
 */
export function onAppRefresh(reload: Reload): () => void {
  reloads.add(reload);
  return () => {
    reloads.delete(reload);
  };
}

/** Starts every registered reload at once and waits for the slowest; one that fails holds nobody up. */
export async function emitAppRefresh(): Promise<void> {
  await Promise.allSettled([...reloads].map(async reload => reload()));
}
