import {onlineManager, QueryObserver} from '@tanstack/react-query';
import {queryClient} from './queryClient';
import type {BackendError} from './refusal';
import {toggle} from './toggle';

const LOST: BackendError = {code: '', message: 'Failed to fetch'};
type Likes = Record<string, boolean>;

/** What the screen shows, and the writes that wait for the test's answer. */
function likes(shown: Likes) {
  queryClient.setQueryData(['likes'], shown);
  const writes: {to: boolean; answer(error?: BackendError): void}[] = [];
  const tap = (post: string) => {
    const from = queryClient.getQueryData<Likes>(['likes'])?.[post] ?? false;
    return toggle({
      thing: post,
      queryKey: ['likes'],
      from,
      to: !from,
      withValue: (known: Likes, value) => ({...known, [post]: value}),
      write: to => new Promise(done => writes.push({to, answer: (error = null as never) => done({error})})),
    });
  };
  return {tap, writes, shown: () => queryClient.getQueryData(['likes'])};
}

test('quick taps show at once, and only the last wish is written after the first', async () => {
  const {tap, writes, shown} = likes({a: false});
  const first = tap('a');
  tap('a');
  tap('a');
  expect(shown()).toEqual({a: true});
  tap('a');
  expect(writes.map(({to}) => to)).toEqual([true]);
  writes[0]?.answer();
  await new Promise(setImmediate);
  expect(writes.map(({to}) => to)).toEqual([true, false]);
  writes[1]?.answer();
  expect(await first).toBeNull();
  expect(shown()).toEqual({a: false});
});

test('a failure takes back its own part alone', async () => {
  const {tap, writes, shown} = likes({a: false, b: false});
  const [a, b] = [tap('a'), tap('b')];
  writes[1]?.answer();
  writes[0]?.answer(LOST);
  expect(await Promise.all([a, b])).toEqual([LOST, null]);
  expect(shown()).toEqual({a: false, b: true});
});

test('a tap makes no answer younger, and one that is outdated stays so', async () => {
  const {tap, writes, shown} = likes({a: false});
  queryClient.setQueryData(['likes'], shown(), {updatedAt: 1});
  await queryClient.invalidateQueries({queryKey: ['likes']});
  const first = tap('a');
  writes[0]?.answer();
  await first;
  expect(queryClient.getQueryState(['likes'])).toMatchObject({
    data: {a: true},
    dataUpdatedAt: 1,
    isInvalidated: true,
  });
});

test.each([
  // the failure, whether there is a network, what shows at once and what in the end
  ['an answer that got lost', LOST, true, false, true],
  ['no network', LOST, false, false, false],
  ['a duplicate, since an earlier write has gone through', {code: '23505', message: 'duplicate'}, true, false, true],
  ['a refusal, which says that nothing changed', {code: '42501', message: 'denied'}, true, false, false],
])('after %s the screen shows what is stored, and never nothing', async (_, failure, online, atOnce, inTheEnd) => {
  const {tap, writes, shown} = likes({a: false});
  const read = jest.fn(async () => ({a: true}));
  const seen: unknown[] = [];
  const leave = new QueryObserver(queryClient, {queryKey: ['likes'], queryFn: read}).subscribe(({data}) =>
    seen.push(data),
  );
  queryClient.mount(); // hears of the network
  onlineManager.setOnline(online);
  const first = tap('a');
  writes[0]?.answer(failure);
  await first;
  expect(shown()).toEqual({a: atOnce});
  await new Promise(setImmediate);
  expect(shown()).toEqual({a: inTheEnd});
  expect(read).toHaveBeenCalledTimes(Number(inTheEnd));
  expect(seen).not.toContain(undefined);
  onlineManager.setOnline(true); // what could not be read is read now
  await new Promise(setImmediate);
  expect(shown()).toEqual({a: failure.code !== '42501'});
  leave();
  queryClient.unmount();
});
