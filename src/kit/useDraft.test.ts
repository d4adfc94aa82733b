import {act, renderHook} from '@testing-library/react-native';
import {showAlert} from './showAlert';
import {useDraft} from './useDraft';

jest.mock('./showAlert', () => ({showAlert: jest.fn()}));

const sent: {body: string; key: string; end: (failure: string | null) => void}[] = [];
const send = (body: string, key: string) =>
  new Promise<string | null>(end => {
    sent.push({body, key, end});
  });
const open = (options: {longest?: number} = {}) => {
  const {result, unmount} = renderHook(() => useDraft({name: 'chat', longest: 20, send, ...options}));
  return {
    unmount,
    text: () => result.current.text,
    type: (text: string) => act(() => result.current.change(text)),
    submit: (ready?: string) => act(async () => void result.current.submit(ready)),
    end: (failure: string | null = null) => act(async () => sent.at(-1)?.end(failure)),
  };
};
beforeEach(() => {
  sent.length = 0;
});

test.each([
  // what is typed while the message is on its way, and what stands in the field afterwards if it failed
  ['', 'Selam'],
  ['Can', 'Selam\nCan'],
])('nothing typed meanwhile is lost, nor joined to what went before (%j)', async (meanwhile, failed) => {
  for (const [failure, left] of [
    [null, meanwhile],
    ['Olmadı', failed],
  ] as const) {
    const draft = open();
    draft.type('Selam');
    await draft.submit();
    await draft.submit(); // a second press
    expect(draft.text()).toBe('');
    if (meanwhile) draft.type(meanwhile);
    await draft.end(failure);
    expect(draft.text()).toBe(left);
  }
  expect(sent).toHaveLength(2);
});

test('the same words are the same message until they have arrived or were given up', async () => {
  const draft = open();
  for (const [words, failure] of [
    ['Tamam', 'Olmadı'],
    ['Tamam', null],
    ['Tamam', 'Olmadı'],
    ['', null],
    ['Tamam', null],
  ] as const) {
    draft.type(words);
    await draft.submit();
    if (words) await draft.end(failure);
  }
  const [lost, again, next, later] = sent.map(({key}) => key);
  expect(again).toBe(lost);
  expect(new Set([again, next, later]).size).toBe(3);
});

test('a message that failed stays one of its own, whatever is typed after it or sent beside it', async () => {
  const draft = open();
  const sendWith = async (meanwhile: string, failure: string | null) => {
    await draft.submit();
    draft.type(meanwhile);
    await draft.end(failure);
  };
  draft.type('Selam');
  await sendWith('Can', 'Olmadı');
  await draft.submit('Top bende');
  await draft.end('Olmadı');
  expect(draft.text()).toBe('Selam\nCan');

  await draft.submit();
  await draft.end();
  draft.type('Kort dolu');
  await draft.end('Olmadı');
  expect(draft.text()).toBe('Can\nKort dolu');
  draft.type('Canan\nKort dolu'); // changed, and so something new
  await draft.submit();
  await draft.end();
  expect(draft.text()).toBe('');

  expect(sent.map(({body}) => body)).toEqual(['Selam', 'Top bende', 'Selam', 'Can', 'Canan\nKort dolu']);
  expect(sent[2]?.key).toBe(sent[0]?.key);
  expect(new Set(sent.map(({key}) => key)).size).toBe(4);
});

test('a ready text leaves the field alone; the end of a long one stays there, cut before half a sign', async () => {
  const draft = open({longest: 6});
  draft.type('Yarım');
  await draft.submit('Top bende');
  await draft.end();
  expect(draft.text()).toBe('Yarım');
  draft.type('Selam🎾');
  await draft.submit();
  expect(draft.text()).toBe('🎾');
  expect(sent.map(({body}) => body)).toEqual(['Top be', 'Selam']);
});

test('a message that fails after its chat was left is told of, and waits there', async () => {
  const draft = open();
  draft.type('Geliyorum');
  await draft.submit();
  draft.unmount();
  await draft.end('İnternet yok');
  expect(showAlert).toHaveBeenLastCalledWith('Gönderilemedi', 'İnternet yok');
  const later = open();
  expect(later.text()).toBe('Geliyorum');
  expect(open().text()).toBe('');
  await later.submit();
  expect(sent[1]?.key).toBe(sent[0]?.key); // it may have arrived
});
