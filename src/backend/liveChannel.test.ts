import {listenTo} from './liveChannel';

interface MockChannel {
  system(status: {extension: string; status: string}): void;
  state(state: string): void;
}
const mockChannels: MockChannel[] = [];
jest.mock('./client', () => ({
  supabase: {
    realtime: {setAuth: async () => {}},
    removeChannel: async () => {},
    channel() {
      const channel = {} as MockChannel;
      mockChannels.push(channel);
      return {
        on: (_: string, __: object, hear: MockChannel['system']) => Object.assign(channel, {system: hear}),
        subscribe: (hear: MockChannel['state']) => Object.assign(channel, {state: hear}),
      };
    },
  },
}));

const told = (status: string) => ({extension: 'postgres_changes', status});

test.each([
  ['that the service closes is joined again', (channel: MockChannel) => channel.state('CLOSED'), 2],
  ['with an error too', (channel: MockChannel) => channel.system(told('error')), 2],
  [
    'whose error the service mends stays',
    (channel: MockChannel) => {
      channel.system(told('error'));
      channel.system(told('ok'));
    },
    1,
  ],
])('a channel %s, a while later', async (_, happen, channels) => {
  jest.useFakeTimers();
  mockChannels.length = 0;
  const ready = jest.fn();
  const {leave} = listenTo('matches', {config: {}}, () => {}, {hear() {}, ready});
  await jest.advanceTimersByTimeAsync(0);
  mockChannels[0]?.system(told('ok'));
  happen(mockChannels[0] as MockChannel);
  await jest.advanceTimersByTimeAsync(9_999);
  expect(mockChannels).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(10_001);
  expect(mockChannels).toHaveLength(channels);
  mockChannels[1]?.system(told('ok'));
  expect(ready).toHaveBeenCalledTimes(2); // which loads what was missed

  mockChannels.at(-1)?.state('CLOSED');
  leave();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(mockChannels).toHaveLength(channels);
});
