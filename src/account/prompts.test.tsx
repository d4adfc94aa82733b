import AsyncStorage from '@react-native-async-storage/async-storage';
import {act, fireEvent, render, screen} from '@testing-library/react-native';
import {Fragment} from 'react';
import type {ReactTestInstance} from 'react-test-renderer';
import {AnnouncementGate} from './AnnouncementGate';
import {PinGate} from './PinGate';
import {announcementBusy, pinBusy, welcomeBusy, whatsNewBusy} from './promptTurns';
import {WelcomeGuide} from './WelcomeGuide';
import {WhatsNewGate} from './WhatsNewGate';

interface Member {
  id: string;
  created_at: string;
  user_metadata: {pin_set?: boolean};
}
let mockMember: Member | null = null;
let mockPage = '(tabs)';
const mockBackend = {announcement: null as unknown, refusal: null as unknown};

jest.mock('./AuthProvider', () => ({
  useAuth: () => ({session: mockMember && {user: mockMember}, refreshProfile: async () => {}}),
}));
jest.mock('expo-router', () => ({useSegments: () => [mockPage], router: {push: jest.fn()}}));
jest.mock('@react-native-async-storage/async-storage', () =>
  jest.requireActual('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('@/backend/client', () => ({
  supabase: {
    rpc: async () => ({data: mockBackend.announcement}),
    auth: {updateUser: async () => ({error: mockBackend.refusal})},
  },
}));

const prompts = () => (
  <Fragment key={mockMember?.id}>
    <WhatsNewGate />
    <WelcomeGuide />
    <AnnouncementGate />
    <PinGate />
  </Fragment>
);
const pass = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));
const press = (text: RegExp) => act(async () => fireEvent.press(screen.getByText(text)));
const old: Member = {id: 'ayse', created_at: '2026-01-01T00:00:00Z', user_metadata: {}};

const NEWS = /PELTO yenilendi/;
const PIN = /Yeni 6 haneli şifreni/;
const GUIDE = /Semtini seç/;
const ANNOUNCEMENT = /Kış turnuvası/;
const shown = () => [NEWS, PIN, GUIDE, ANNOUNCEMENT].filter(text => screen.queryByText(text));

beforeEach(async () => {
  await AsyncStorage.clear();
  jest.useFakeTimers({now: Date.parse('2026-12-30T12:00:00Z')});
  mockPage = '(tabs)';
  mockMember = old;
  Object.assign(mockBackend, {announcement: {id: '1', title: 'Kış turnuvası'}, refusal: null});
});
afterEach(() => jest.useRealTimers());

test('the release notes, the new password and the announcement come one after the other, each once', async () => {
  mockBackend.refusal = {message: 'Failed to fetch'};
  const {unmount} = render(prompts());
  await pass(5000);
  expect(shown()).toEqual([NEWS]);
  await press(/Harika/);
  await pass(800);
  expect(shown()).toEqual([PIN]);
  const type = async (label: string, digits: string) => {
    const field = screen.getAllByLabelText(label).find(({props}) => props.onChangeText) as ReactTestInstance;
    const before = field.props.value;
    await act(async () => fireEvent.changeText(field, digits));
    return before;
  };
  await type('Yeni şifre', '246810');
  await type('Şifre tekrar', '246811');
  expect(screen.getByText(/İki şifre aynı değil/)).toBeTruthy();
  await type('Yeni şifre', '246810');
  expect(await type('Şifre tekrar', '246810')).toBe(''); // both begin anew
  await press(/Şimdilik geç/);
  await pass(1000);
  expect(shown()).toEqual([ANNOUNCEMENT]);
  await press(/Tamam/);
  await pass(10_000);
  expect(shown()).toEqual([]);
  expect([whatsNewBusy(), pinBusy(), welcomeBusy(), announcementBusy()]).toEqual([false, false, false, false]);

  unmount(); // signed out and in again: whoever put the password off is asked at the next start of the app
  mockBackend.announcement = null;
  render(prompts());
  await pass(5000);
  expect(shown()).toEqual([]);
});

test('the password sheet stays away from the page for a new password, and asks the next member anew', async () => {
  for (const id of ['cem', 'bora']) await AsyncStorage.setItem(`pelto-whats-new:${id}`, '2026-12-01-1.0.4');
  mockMember = {...old, id: 'cem'};
  mockBackend.announcement = null;
  mockPage = 'reset-password';
  const {rerender} = render(prompts());
  await pass(1500);
  expect([shown(), pinBusy()]).toEqual([[], false]);
  mockPage = '(tabs)';
  rerender(prompts());
  await pass(600);
  expect(shown()).toEqual([PIN]);
  mockMember = {...old, id: 'bora'};
  rerender(prompts());
  expect(shown()).toEqual([]);
  await pass(600);
  expect(shown()).toEqual([PIN]);
  mockMember = null;
  rerender(prompts());
  expect([shown(), pinBusy()]).toEqual([[], false]);
});

test('a newcomer gets the guide in place of the release notes', async () => {
  mockMember = {id: 'can', created_at: '2026-12-24T12:00:01Z', user_metadata: {pin_set: true}};
  const {rerender} = render(prompts());
  await pass(3000);
  expect(shown()).toEqual([GUIDE]);
  expect(await AsyncStorage.getItem('pelto-whats-new:can')).toBe('2026-12-01-1.0.4');
  await press(/^Geç$/);
  await pass(1000);
  expect(shown()).toEqual([ANNOUNCEMENT]);
  mockMember = {id: 'ece', created_at: '2026-12-23T12:00:00Z', user_metadata: {pin_set: true}};
  rerender(prompts());
  await pass(1000);
  expect([shown(), welcomeBusy()]).toEqual([[], false]); // a week has passed
});
