import {useEffect, useRef, useState} from 'react';

/** What failed after its form was left, by the form's name. */
const leftBehind = new Map<string, unknown>();

/**
 * For a form that can be left while it sends: what failed after that is there again when the member comes back. `name`
 * says which form it is, and whose.
 */
export function useLeftBehind<Typed>(name: string) {
  const [found] = useState(() => leftBehind.get(name) as Typed | undefined);
  const open = useRef(false);
  useEffect(() => {
    open.current = true;
    leftBehind.delete(name);
    return () => {
      open.current = false;
    };
  }, [name]);
  return {
    found,
    isOpen: () => open.current,
    leave: (typed: Typed) => void leftBehind.set(name, typed),
  };
}
