import {type Context, useContext, useLayoutEffect, useState, useSyncExternalStore} from 'react';

/**
 * Holds a large state that many components read. Its provider hands down the store, which stays the same, so that each
 * reader is drawn again for its own part only.
 */
export class StateStore<State> {
  private readonly listeners = new Set<() => void>();

  constructor(public state: State) {}

  set(state: State) {
    if (state === this.state) return;
    this.state = state;
    for (const listener of this.listeners) listener();
  }

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };
}

/** For the provider: the store of what it has worked out. */
export function useStateStore<State>(state: State): StateStore<State> {
  const [store] = useState(() => new StateStore(state));
  useLayoutEffect(() => store.set(state), [store, state]);
  return store;
}

/**
 * For the readers' hook: the whole state, or what `select` takes from it, the same object while it is unchanged. A
 * component that names its part is drawn again only when that changes: `useFriends(state => state.isOnline(id))`.
 */
export function useStore<State, Part = State>(
  context: Context<StateStore<State> | null>,
  outside: string,
  select?: (state: State) => Part,
): Part {
  const store = useContext(context);
  if (!store) throw new Error(outside);
  const read = () => (select ? select(store.state) : (store.state as unknown as Part));
  return useSyncExternalStore(store.subscribe, read, read);
}
