import AsyncStorage from '@react-native-async-storage/async-storage';
import {act, renderHook, waitFor} from '@testing-library/react-native';
import {useDeviceChat} from './useDeviceChat';

const entry = (text: unknown) => ({id: String(text), text, sentAt: '2026-01-05T17:00:00.000Z'});
const open = async (otherId: string) => {
  const {result, rerender} = renderHook(({id}: {id: string}) => useDeviceChat(id), {initialProps: {id: otherId}});
  await waitFor(() => expect(result.current.ready).toBe(true));
  return {chat: () => result.current, texts: () => result.current.messages.map(({text}) => text), rerender};
};

test('messages survive a reopening, each with its own member, and opening a chat writes nothing', async () => {
  await AsyncStorage.setItem('pelto-chat-bora', JSON.stringify([entry('Selam'), entry(7), null]));
  const write = jest.mocked(AsyncStorage.setItem);
  write.mockClear();
  const {chat, texts, rerender} = await open('bora');
  expect(texts()).toEqual(['Selam']);
  expect(write).not.toHaveBeenCalled();

  act(() => void chat().add('Yarın?'));
  act(() => void chat().edit('Selam', 'Merhaba'));
  expect(chat().messages).toMatchObject([
    {text: 'Merhaba', mine: true, local: true, edited: true},
    {text: 'Yarın?', edited: false},
  ]);
  rerender({id: 'can'});
  expect(texts()).toEqual([]);
  await waitFor(() => expect(chat().ready).toBe(true));
  act(() => void chat().add('Top bende'));
  expect((await open('bora')).texts()).toEqual(['Merhaba', 'Yarın?']);
  expect((await open('can')).texts()).toEqual(['Top bende']);
});

test('a stored chat that cannot be read is an empty one', async () => {
  await AsyncStorage.setItem('pelto-chat-ece', '{"x');
  expect((await open('ece')).texts()).toEqual([]);
});
