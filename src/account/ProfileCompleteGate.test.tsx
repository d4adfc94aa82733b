import AsyncStorage from '@react-native-async-storage/async-storage';
import {act, render} from '@testing-library/react-native';
import {router} from 'expo-router';
import {ProfileCompleteGate} from './ProfileCompleteGate';
import {setBusy} from './promptTurns';

const signedIn = (id: string) => ({session: {user: {id}}, profile: {}});
const EMPTY = {level: null, play_format: null, play_times: []};
let mockAuth: object;
let mockStyle: object | null;
jest.mock('./AuthProvider', () => ({useAuth: () => mockAuth}));
jest.mock('./playStyle', () => ({...jest.requireActual('./playStyle'), fetchPlayStyle: async () => mockStyle}));
jest.mock('@/backend/client', () => ({isSupabaseConfigured: true}));
jest.mock('expo-router', () => ({router: {push: jest.fn()}}));

const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

beforeEach(() => {
  jest.useFakeTimers();
  mockAuth = signedIn('elif');
  mockStyle = EMPTY;
  for (const prompt of ['whatsNew', 'welcome', 'pin', 'announcement', 'visit'] as const) setBusy(prompt, false);
});

test.each([
  ['said when they play', () => (mockStyle = {...EMPTY, play_times: ['hafta_sonu']})],
  ['could not be read', () => (mockStyle = null)],
  ['just chose to go somewhere', () => setBusy('visit', true)],
  ['was asked before', () => AsyncStorage.setItem('pelto-profile-complete:elif', 'done')],
])('a member who %s is left alone', async (_reason, prepare) => {
  await prepare();
  render(<ProfileCompleteGate />);
  await pass(10_000);
  expect(router.push).not.toHaveBeenCalled();
  await AsyncStorage.clear();
});

// The last test: the questions open once in a run of the app.
test('the questions open once, after the other prompts and for whoever is still signed in', async () => {
  setBusy('whatsNew', true);
  const gate = render(<ProfileCompleteGate />);
  await pass(5000);
  mockAuth = {session: null, profile: null};
  gate.rerender(<ProfileCompleteGate />);
  setBusy('whatsNew', false);
  await pass(5000);
  expect(router.push).not.toHaveBeenCalled();

  mockAuth = signedIn('bora');
  gate.rerender(<ProfileCompleteGate />);
  await pass(2400);
  expect(router.push).not.toHaveBeenCalled();
  await pass(200);
  expect(jest.mocked(router.push).mock.calls).toEqual([['/profile-complete']]);
  expect(await AsyncStorage.getItem('pelto-profile-complete:bora')).toBe('done');

  mockAuth = signedIn('can');
  gate.rerender(<ProfileCompleteGate />);
  await pass(10_000);
  expect(router.push).toHaveBeenCalledTimes(1);
});
