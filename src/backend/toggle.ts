import type {QueryKey} from '@tanstack/react-query';
import {changeKnown, queryClient} from './queryClient';
import type {BackendError} from './refusal';
import {reload} from './reload';

/** Something that a member switches: a like, a follow, a vote, a setting. */
export interface Switch<Data, Value> {
  /** Names it among everything that can be switched: "follow <id>". */
  thing: string;
  /** The cached answers that show it: all whose key begins so, or the one with this key. */
  queryKey: QueryKey;
  exact?: boolean;
  from: Value;
  to: Value;
  /** The same data with this value in it. */
  withValue(data: Data, value: Value): Data;
  write(value: Value): PromiseLike<{error: BackendError | null}>;
}

interface Course {
  /** What the backend holds. */
  settled: unknown;
  wanted: unknown;
}
const underway = new Map<string, Course>();

/** For the next member: what the earlier one still has under way is nothing to them. */
export const forgetSwitches = () => underway.clear();

/**
 * Shows the new value at once, then writes it. However quickly a member taps, the last wish wins and is written last; a
 * failure takes back this one thing and nothing else. The first tap's answer speaks for those that came meanwhile.
 */
export async function toggle<Data, Value>(wish: Switch<Data, Value>): Promise<BackendError | null> {
  const {thing, queryKey, exact, to} = wish;
  const shown = {queryKey, exact};
  const show = (value: Value) => changeKnown<Data>(shown, data => wish.withValue(data, value));

  const earlier = underway.get(thing);
  if (earlier) {
    earlier.wanted = to;
    show(to);
    return null;
  }
  const course: Course = {settled: wish.from, wanted: to};
  underway.set(thing, course);
  show(to);
  let failure: BackendError | null = null;
  let unsure = false; // a write without an answer may have gone through, and then the next one is a duplicate
  while (course.wanted !== course.settled && underway.get(thing) === course) {
    const value = course.wanted as Value;
    const {error} = await wish.write(value);
    failure = error;
    unsure = error !== null && (unsure || !error.code || error.code === '23505');
    if (!error) course.settled = value;
    else if (course.wanted === value) break;
  }
  if (underway.get(thing) !== course) return failure; // its member has left
  underway.delete(thing);
  // A load that was under way may have brought the value from before the write, or still bring it: it begins again.
  if (unsure || queryClient.isFetching(shown)) reload(queryKey, {exact});
  show(course.settled as Value);
  return failure;
}
