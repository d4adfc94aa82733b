import AsyncStorage from '@react-native-async-storage/async-storage';
import {loadDeviceData, saveDeviceData} from './deviceData';

const MEMBER = 'a1';
const kadikoy = {city: 'İstanbul', district: 'Kadıköy'};
const urla = {city: 'İzmir', district: 'Urla'};
const listing = {id: '1', date: '05.11.2026'};

const stored = async () => Object.fromEntries(await AsyncStorage.multiGet(await AsyncStorage.getAllKeys()));

beforeEach(() => AsyncStorage.clear());

test('an entry that cannot be read costs only itself, and is not written over', async () => {
  const broken = {
    'pelto-player-regions:a1': '{"regions": [{',
    'pelto-player-avatar:a1': 'data:image/jpeg;base64,AAAA',
    'pelto-player-matches:a1': JSON.stringify([listing]),
  };
  await AsyncStorage.multiSet(Object.entries(broken));
  const data = await loadDeviceData(MEMBER);
  expect(data).toMatchObject({
    saved: {regions: [], active: null},
    avatar: broken['pelto-player-avatar:a1'],
    matches: [listing],
  });

  saveDeviceData(MEMBER, {...data, avatar: null}, data);
  expect(await stored()).toEqual({...broken, 'pelto-player-avatar:a1': undefined});
});

test.each([
  [
    {regions: [kadikoy, urla], active: urla},
    {regions: [kadikoy, urla], active: urla},
  ],
  [
    {regions: [kadikoy], active: urla},
    {regions: [kadikoy], active: kadikoy},
  ],
  [
    {regions: [urla, urla, urla, urla], active: urla},
    {regions: [kadikoy], active: kadikoy},
  ],
  [
    {regions: [{city: 'İzmir'}], active: null},
    {regions: [kadikoy], active: kadikoy},
  ],
])('regions stored as %j', async (text, saved) => {
  await AsyncStorage.setItem('pelto-player-regions', JSON.stringify(text));
  expect((await loadDeviceData(null)).saved).toEqual(saved);
});

test('points from before the present scale move up once', async () => {
  await AsyncStorage.setItem('pelto-player-points', '250');
  expect((await loadDeviceData(null)).points).toBe(1250);
  expect((await loadDeviceData(null)).points).toBe(1250);
});

test('a member and a visitor keep their own data', async () => {
  const start = await loadDeviceData(null);
  saveDeviceData(null, {...start, points: 1040, avatar: 'data:a'}, start);
  expect(await loadDeviceData(null)).toMatchObject({points: 1040, avatar: 'data:a'});
  expect(await loadDeviceData(MEMBER)).toMatchObject({points: 1000, avatar: null, saved: {regions: []}});
});
