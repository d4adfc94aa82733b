import AsyncStorage from '@react-native-async-storage/async-storage';
import {readItem, readItems, writeItem} from './storage';

test('texts are kept, null removes them, and a missing one reads as null', async () => {
  writeItem('pelto-a', '1');
  writeItem('pelto-b', '2');
  writeItem('pelto-b', null);
  expect(await readItems(['pelto-a', 'pelto-b'])).toEqual({'pelto-a': '1', 'pelto-b': null});
});

test('a storage that fails reads as null and does not stop a writer', async () => {
  const broken = () => Promise.reject(new Error('disk full'));
  jest.mocked(AsyncStorage.multiGet).mockImplementationOnce(broken);
  jest.mocked(AsyncStorage.setItem).mockImplementationOnce(broken);
  expect(await readItem('pelto-a')).toBeNull();
  writeItem('pelto-a', '2');
});
