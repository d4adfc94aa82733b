import {useLayoutEffect} from 'react';

/** By then the sheet has faded in. */
const COVERED_AFTER_MS = 350;

/** For a sheet that fills the window: a browser would go on drawing what lies beneath it, at each picture of a drag. */
export function useCoversApp(): void {
  useLayoutEffect(() => {
    const app = document.getElementById('root')?.style;
    const covered = setTimeout(() => app?.setProperty('content-visibility', 'hidden'), COVERED_AFTER_MS);
    return () => {
      clearTimeout(covered);
      app?.removeProperty('content-visibility');
    };
  }, []);
}
