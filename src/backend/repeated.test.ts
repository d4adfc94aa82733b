import type {BackendError} from './refusal';
import {underSendKey} from './repeated';

const LOST: BackendError = {code: '', message: 'Failed to fetch'};
const REFUSED: BackendError = {code: 'P0001', message: 'Yarın yeniden deneyebilirsin.'};
const MINUTE = 60_000;

test('the same content has the same key until it is answered, ten minutes after the last answer that got lost', async () => {
  jest.useFakeTimers();
  const send = async (content: object, error: BackendError | null, afterMinutes = 0) => {
    jest.setSystemTime(Date.now() + afterMinutes * MINUTE);
    let used = '';
    await underSendKey(content, async key => {
      used = key;
      return {error};
    });
    return used;
  };
  const post = {author_id: 'ayse', body: 'Kort boş'};
  const first = await send(post, LOST);
  expect(await send({...post, author_id: 'bora'}, LOST)).not.toBe(first); // the next member on this phone
  expect(await send(post, LOST, 9)).toBe(first);
  expect(await send(post, null, 9)).toBe(first);
  const second = await send(post, REFUSED);
  const third = await send(post, LOST);
  const late = await send(post, null, 11);
  expect(new Set([first, second, third, late]).size).toBe(4);
  jest.useRealTimers();
});

test('two quick taps are one sending, and what the second one answers holds when the first gets lost', async () => {
  const sendings: {key: string; answer(error: BackendError | null): void}[] = [];
  const tap = () =>
    underSendKey(
      {body: 'Selam'},
      key => new Promise<{error: BackendError | null}>(done => sendings.push({key, answer: error => done({error})})),
    );
  const taps = [tap(), tap()];
  sendings[1]?.answer(null);
  await taps[1];
  sendings[0]?.answer(LOST);
  await taps[0];
  tap();
  const [first, second, later] = sendings.map(({key}) => key);
  expect(second).toBe(first);
  expect(later).not.toBe(first);
});
