import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {showAlert} from '@/kit/showAlert';
import {SupportChatScreen} from './SupportChatScreen';

const mockQuestion = 'Raket '.repeat(100);
const mockSent: {body: string; end: (arrived: boolean) => void}[] = [];
jest.mock('expo-router', () => ({useLocalSearchParams: () => ({text: mockQuestion}), useFocusEffect: () => {}}));
jest.mock('@/account/AuthProvider', () => ({useAuth: () => ({session: {user: {id: 'ayse'}}})}));
jest.mock('@/kit/showAlert', () => ({showAlert: jest.fn()}));
jest.mock('./useSupportThread', () => ({
  useSupportThread: () => ({rows: [], unread: 0, loading: false, reload: () => {}}),
  writeToSupport: (_: string, body: string) => new Promise(end => mockSent.push({body, end})),
}));

test('a failed message is back in the composer, and none takes along what was typed meanwhile', async () => {
  render(<SupportChatScreen />);
  const field = () => screen.getByPlaceholderText("PELTO SUPPORT'a yaz…");
  const send = () => fireEvent.press(screen.getByLabelText('Gönder'));
  const end = (arrived: boolean) => act(async () => mockSent.at(-1)?.end(arrived));
  expect(field().props.value).toBe(mockQuestion.slice(0, 500));

  fireEvent.changeText(field(), ' \n ');
  send();
  expect(mockSent).toEqual([]);

  fireEvent.changeText(field(), ' Neden? ');
  send();
  send();
  expect(mockSent.map(({body}) => body)).toEqual(['Neden?']);
  await end(false);
  expect(showAlert).toHaveBeenCalledWith('Gönderilemedi', 'Lütfen tekrar dene.');
  expect(field().props.value).toBe(' Neden? ');

  send();
  fireEvent.changeText(field(), 'Bir de');
  await end(true);
  expect(field().props.value).toBe('Bir de');
  send();
  expect(field().props.value).toBe('');
  fireEvent.changeText(field(), 'Kort');
  send();
  fireEvent.changeText(field(), `${field().props.value}dolu`);
  await end(true);
  expect(field().props.value).toBe('Kort\ndolu');
});
