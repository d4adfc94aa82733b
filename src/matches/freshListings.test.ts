import {QueryObserver} from '@tanstack/react-query';
import {queryClient} from '@/backend/queryClient';
import {reloadOnNews} from '@/backend/reload';
import {refreshListings} from './freshListings';
import {everybodysKey, type MatchLists, matchesKey} from './serverMatches';

// The backend knows one match, whose venue others change.
const mockMatch = {id: 'match', status: 'open', venue: 'Moda', votes: [], results: []};
const mockRead = jest.fn(async () => {
  await new Promise(setImmediate);
  return {data: [{...mockMatch}]};
});
jest.mock('@/backend/client', () => ({supabase: {from: () => ({select: () => ({in: mockRead})})}}));

const settled = () => new Promise(resolve => setTimeout(resolve, 20));

test('a load ends however fast news comes, and what changed meanwhile is read after it', async () => {
  const loads: (() => void)[] = [];
  const stop = new QueryObserver<MatchLists>(queryClient, {
    queryKey: matchesKey('ada'),
    initialData: {posts: [], votes: [], results: []},
    queryFn: () => {
      const posts = [{...mockMatch}] as never[]; // as it is now, though the answer comes later
      return new Promise(resolve => loads.push(() => resolve({posts, votes: [], results: []})));
    },
  }).subscribe(() => {});
  const venue = () => queryClient.getQueryData<MatchLists>(matchesKey('ada'))?.posts[0]?.venue;

  reloadOnNews(matchesKey('ada'));
  await settled();
  for (const changed of ['Fener', 'Caddebostan', 'Kalamış']) {
    mockMatch.venue = changed;
    await refreshListings('ada', ['match']);
  }
  expect([loads.length, venue()]).toEqual([1, 'Kalamış']);
  loads[0]?.();
  await settled();
  expect([loads.length, venue()]).toEqual([1, 'Kalamış']);

  // News that says only that there is some: one load for all that came while another ran
  for (let news = 0; news < 3; news++) reloadOnNews(matchesKey('ada'));
  await settled();
  for (let news = 0; news < 3; news++) reloadOnNews(matchesKey('ada'));
  await settled();
  expect(loads).toHaveLength(2);
  loads[1]?.();
  await settled();
  expect(loads).toHaveLength(3);
  loads[2]?.();
  await settled();
  expect(loads).toHaveLength(3);
  stop();
  queryClient.clear();
});

test('while the board is loaded ahead, before a screen shows it, a changed match is read once and then once more', async () => {
  let arrive = (_: MatchLists) => {};
  const queryFn = () => new Promise<MatchLists>(resolve => (arrive = resolve));
  queryClient.prefetchQuery({queryKey: everybodysKey('ada'), queryFn});
  mockRead.mockClear();
  await refreshListings('ada', ['match']);
  await settled();
  expect(mockRead).toHaveBeenCalledTimes(1);
  arrive({posts: [], votes: [], results: []});
  await settled();
  expect(mockRead).toHaveBeenCalledTimes(2);
  queryClient.clear();
});
