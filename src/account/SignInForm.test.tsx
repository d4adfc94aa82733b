import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {SignInForm} from './SignInForm';

jest.mock('expo-router', () => ({useFocusEffect: () => {}}));
const mockSignIn = jest.fn(async () => ({error: null}));
jest.mock('./AuthProvider', () => ({useAuth: () => ({signIn: mockSignIn})}));

test.each([
  ['11111', false], // too short for any password
  ['111111', true], // no new password may be like this, an old one may
  ['gizli şifrem', true],
])('signing in with %j reaches the backend: %j', async (password, sent) => {
  mockSignIn.mockClear();
  render(<SignInForm mode="signIn" initialEmail="elif@ornek.com" onMode={() => {}} />);
  fireEvent.changeText(screen.getByLabelText('Şifre'), password);
  await act(async () => fireEvent.press(screen.getByRole('button', {name: 'Giriş yap'})));
  expect(mockSignIn.mock.calls).toEqual(sent ? [['elif@ornek.com', password]] : []);
  expect(screen.queryByText('Şifre en az 6 karakter olmalı.') === null).toBe(sent);
});
