import {runUpdateCheck, type UpdatePhase} from './runUpdateCheck';

const after = <T>(milliseconds: number, value: T) =>
  new Promise<T>(resolve => setTimeout(resolve, milliseconds, value));
const offline = () => Promise.reject(new Error('offline'));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

interface Course {
  check?: () => Promise<boolean>;
  fetch?: () => Promise<boolean>;
  reload?: () => Promise<void>;
}

test.each<[string, Course, UpdatePhase[], boolean]>([
  ['no update', {check: async () => false}, [], false],
  ['a failed check', {check: offline}, [], false],
  ['a check that takes too long', {check: () => after(61_000, true)}, [null], false],
  ['an update', {}, ['downloading', 'ready'], true],
  ['an update that is already here', {fetch: async () => false}, ['downloading', null], false],
  ['a download that breaks off', {fetch: offline}, ['downloading', 'failed', null], false],
  ['a download that takes too long', {fetch: () => after(61_000, true)}, ['downloading', null], false],
  ['a restart that fails', {reload: offline}, ['downloading', 'ready', null], true],
])('%s', async (_, course, phases, restarted) => {
  const shown: UpdatePhase[] = [];
  const reload = jest.fn(course.reload ?? (async () => {}));
  runUpdateCheck({check: async () => true, fetch: async () => true, ...course, reload}, phase => shown.push(phase));
  await jest.advanceTimersByTimeAsync(120_000);
  expect(shown).toEqual(phases);
  expect(reload).toHaveBeenCalledTimes(restarted ? 1 : 0);
});
