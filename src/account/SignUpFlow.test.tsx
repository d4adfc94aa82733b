import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {SignUpFlow} from './SignUpFlow';

let mockFree: object;
const mockSignUp = jest.fn();
jest.mock('./AuthProvider', () => ({useAuth: () => ({signUp: mockSignUp})}));
jest.mock('@/backend/client', () => ({supabase: {rpc: async () => mockFree}}));
jest.mock('expo-router', () => ({router: {}, useFocusEffect: () => {}}));
jest.mock('./AgeWheel', () => ({AgeWheel: () => null}));

const press = (name: string | RegExp) => act(async () => fireEvent.press(screen.getByRole('button', {name})));
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);

async function answerQuestions() {
  render(<SignUpFlow onExit={() => {}} onSignIn={() => {}} />);
  type('Ad Soyad', 'Elif Kaya');
  await press(/Devam/);
  await press(/Devam/);
  await act(async () => fireEvent.press(screen.getByRole('radio', {name: 'Ankara'})));
  await press('Çankaya');
}

beforeEach(() => {
  mockFree = {data: true, error: null};
  mockSignUp.mockReset().mockResolvedValue({error: null, needsEmailConfirmation: true});
});

test('a new name suggests a new username, until the member has written one', async () => {
  await answerQuestions();
  const changeName = async (name: string) => {
    for (const _page of ['district', 'city', 'age', 'name']) await press('Geri');
    type('Ad Soyad', name);
    await press(/Devam/);
    await press(/Devam/);
    await act(async () => fireEvent.press(screen.getByRole('radio', {name: 'Ankara'})));
    await press('Çankaya');
    return screen.getByLabelText('Kullanıcı adı').props.value;
  };
  expect(await changeName('Elif Çağ')).toBe('elif.cag');
  type('Kullanıcı adı', 'E lİf9');
  expect(await changeName('Işıl Su')).toBe('elif9');
});

test('one request opens the account, with an invite code that was folded away again', async () => {
  await answerQuestions();
  type('E-posta', ' elif@ornek.com ');
  type('Şifre', '482913');
  await press(/Davet kodun/);
  type('Davet kodu', 'ab-12 c9x');
  await press(/Davet kodun/);
  mockFree = {data: false, error: {message: 'offline'}}; // only a clear "no" means taken
  fireEvent(screen.getByLabelText('Şifre'), 'submitEditing');
  fireEvent(screen.getByLabelText('Şifre'), 'submitEditing');
  await act(async () => {});
  expect(mockSignUp).toHaveBeenCalledTimes(1);
  expect(mockSignUp.mock.calls[0][0]).toMatchObject({
    username: 'elif.kaya',
    age: 25,
    gender: null,
    city: 'Ankara',
    district: 'Çankaya',
    inviteCode: 'AB12C9',
  });
  expect(screen.getByText(/^elif@ornek.com adresine/)).toBeTruthy();
});

test('a sign-up whose answer got lost does not find its own name taken; another one does', async () => {
  await answerQuestions();
  const submit = () => act(async () => fireEvent(screen.getByLabelText('Şifre'), 'submitEditing'));
  type('E-posta', 'elif@ornek.com');
  type('Şifre', '482913');
  mockFree = {data: false, error: {message: 'offline'}};
  mockSignUp.mockResolvedValue({error: 'İnternet bağlantısı yok.'});
  await submit();
  mockFree = {data: false, error: null};
  await submit();
  expect(mockSignUp).toHaveBeenCalledTimes(2);
  type('E-posta', 'baska@ornek.com');
  await submit();
  expect(mockSignUp).toHaveBeenCalledTimes(2);
  expect(screen.getByText(/^@elif.kaya alınmış/)).toBeTruthy();
});
