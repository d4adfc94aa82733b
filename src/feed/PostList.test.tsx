import {act, render, screen} from '@testing-library/react-native';
import {useIsFocused} from 'expo-router';
import {RefreshControl, Text} from 'react-native';
import {PostList} from './PostList';
import type {FeedPost} from './readFeed';

jest.mock('expo-router', () => ({useIsFocused: jest.fn()}));

test('new posts wait until the page over the feed is gone', () => {
  jest.useFakeTimers();
  const list = (inFront: boolean, ...ids: string[]) => {
    jest.mocked(useIsFocused).mockReturnValue(inFront);
    return (
      <PostList
        posts={ids.map(id => ({id}) as FeedPost)}
        renderPost={({id}) => <Text>{id}</Text>}
        top={0}
        refreshControl={<RefreshControl refreshing={false} />}
        header={<Text>Pelto</Text>}
        footer={null}
        empty={<Text>boş</Text>}
      />
    );
  };
  const shown = () => screen.queryAllByText(/^(yeni|eski|boş)$/).map(({props}) => props.children);
  render(list(false));
  screen.rerender(list(false, 'eski'));
  expect(shown()).toEqual(['eski']); // nothing had been read before
  screen.rerender(list(true, 'eski'));
  act(() => jest.runAllTimers());
  screen.rerender(list(false, 'eski'));
  screen.rerender(list(false, 'yeni', 'eski'));
  screen.rerender(list(true, 'yeni', 'eski'));
  expect(shown()).toEqual(['eski']);
  act(() => jest.runAllTimers());
  expect(shown()).toEqual(['yeni', 'eski']);
});
