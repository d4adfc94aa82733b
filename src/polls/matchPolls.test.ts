import {QueryClientProvider} from '@tanstack/react-query';
import {act, renderHook} from '@testing-library/react-native';
import {createElement, type PropsWithChildren} from 'react';
import {AppState} from 'react-native';
import {queryClient} from '@/backend/queryClient';
import {answerOf, declineMatchPoll, togglePollLike, useMatchPolls, voteMatchPoll} from './matchPolls';
import type {MatchPoll, PollVoter} from './pollRules';

type Answer = {data: null; error: {code: string; message: string} | null};
const mockCalls: {name: string; parameters: object; answer(refusal?: string): void}[] = [];
jest.mock('@/backend/client', () => ({
  supabase: {
    rpc: (name: string, parameters: object) =>
      new Promise<Answer>(done =>
        mockCalls.push({
          name,
          parameters,
          answer: refusal => done({data: null, error: refusal ? {code: 'P0001', message: refusal} : null}),
        }),
      ),
  },
}));

const me: PollVoter = {id: 'me', name: 'Elif', avatar: null};
const can: PollVoter = {id: 'can', name: 'Can', avatar: null};
const KEY = ['polls', 'one', 'poll', 'me'];
const shown = () => queryClient.getQueryData<MatchPoll[]>(KEY)?.[0] as MatchPoll;

beforeEach(() => {
  mockCalls.length = 0;
  const poll = {
    id: 'poll',
    slots: ['19:00', '20:00'],
    votes: {'19:00': [me], '20:00': [can]},
    declines: [],
    likeCount: 2,
  };
  queryClient.setQueryData(KEY, [{...poll, likedByMe: false}]);
});

test('a refused vote goes back, and the like that was given meanwhile stays', async () => {
  const vote = voteMatchPoll(shown(), me, ['19:00', '20:00']);
  const like = togglePollLike(shown());
  expect(shown()).toMatchObject({votes: {'20:00': [can, me]}, likeCount: 3, likedByMe: true});
  mockCalls[1]?.answer();
  mockCalls[0]?.answer('Bu anket kapandı.');
  expect([await vote, await like]).toEqual([{error: 'Bu anket kapandı.'}, {error: null}]);
  expect(shown()).toMatchObject({votes: {'19:00': [me], '20:00': [can]}, likeCount: 3, likedByMe: true});
});

test('whoever declines has no votes, whoever votes no longer declines, and taking all back says both', async () => {
  const decline = declineMatchPoll(shown(), me, 'Kort bana uzak');
  expect(answerOf(shown(), 'me')).toEqual({slots: [], reason: 'Kort bana uzak'});
  mockCalls[0]?.answer();
  await decline;
  const vote = voteMatchPoll(shown(), me, ['20:00']);
  expect(answerOf(shown(), 'me')).toEqual({slots: ['20:00'], reason: null});
  mockCalls[1]?.answer();
  await vote;
  const withdrawal = voteMatchPoll(shown(), me, []);
  mockCalls[2]?.answer();
  await new Promise(setImmediate);
  mockCalls[3]?.answer();
  expect(await withdrawal).toEqual({error: null});
  expect(mockCalls.map(({name, parameters}) => [name, Object.values(parameters)[1]])).toEqual([
    ['decline_match_poll', 'Kort bana uzak'],
    ['vote_match_poll', ['20:00']],
    ['vote_match_poll', []],
    ['decline_match_poll', ''],
  ]);
});

test('the polls are read again when the app comes back to the front', async () => {
  const wrapper = ({children}: PropsWithChildren) =>
    createElement(QueryClientProvider, {client: queryClient}, children);
  renderHook(() => useMatchPolls('İstanbul', 'Kadıköy', 'me'), {wrapper});
  await act(async () => {});
  expect(mockCalls.map(({name}) => name)).toEqual(['open_polls']);
  await act(async () => {
    for (const [, changed] of jest.mocked(AppState.addEventListener).mock.calls) changed('active');
  });
  expect(mockCalls.map(({name}) => name)).toEqual(['open_polls', 'open_polls']);
});
