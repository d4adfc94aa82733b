import {useState} from 'react';

/**
 * The rows of an operators' list. While the operator is writing in it or below it they stay as they were, so that nothing moves
 * away or vanishes with what is typed; afterwards they are the latest again. `show` brings newer ones in before that.
 */
export function useHeld<Rows>(latest: Rows | undefined, writing: boolean) {
  const [shown, show] = useState(latest);
  if (shown !== latest && !(writing && shown)) show(latest);
  return [shown, show] as const;
}
