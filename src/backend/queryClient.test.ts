import {onlineManager} from '@tanstack/react-query';
import {addNetworkStateListener, getNetworkStateAsync} from 'expo-network';

jest.mock('expo-network', () => ({
  addNetworkStateListener: jest.fn(),
  getNetworkStateAsync: jest.fn(async () => ({isConnected: false})),
}));

test('a "no network" that nobody takes back is asked again until it is none', async () => {
  jest.useFakeTimers();
  require('./queryClient');
  const ask = jest.mocked(getNetworkStateAsync);
  const [[tell] = []] = jest.mocked(addNetworkStateListener).mock.calls;
  await jest.advanceTimersByTimeAsync(1000);
  tell?.({isConnected: false}); // once more, which begins no second row of questions
  await jest.advanceTimersByTimeAsync(4000);
  expect(ask).toHaveBeenCalledTimes(3);
  expect(onlineManager.isOnline()).toBe(false);

  ask.mockResolvedValue({isConnected: true});
  await jest.advanceTimersByTimeAsync(60_000);
  expect(ask).toHaveBeenCalledTimes(4);
  expect(onlineManager.isOnline()).toBe(true);
});
