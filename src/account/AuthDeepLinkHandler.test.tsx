import {act, render} from '@testing-library/react-native';
import {router} from 'expo-router';
import {AuthDeepLinkHandler} from './AuthDeepLinkHandler';

const mockSetSession = jest.fn(async () => ({error: null}));
jest.mock('expo-linking', () => ({
  useLinkingURL: () => 'pelto://reset-password#access_token=the-first-token&refresh_token=r&type=recovery',
}));
jest.mock('expo-router', () => ({router: {replace: jest.fn()}}));
jest.mock('@/backend/client', () => ({supabase: {auth: {setSession: () => mockSetSession()}}}));

test('a phone that starts the ended app with the same link again neither signs in nor asks for a password again', async () => {
  for (let start = 0; start < 2; start++) {
    const app = render(<AuthDeepLinkHandler />);
    await act(async () => new Promise(resolve => setTimeout(resolve, 20)));
    app.unmount();
  }
  expect(mockSetSession).toHaveBeenCalledTimes(1);
  expect(router.replace).toHaveBeenCalledTimes(1);
});
