import {type StoryRow, storyAge, storyGroups} from './storyGroups';

const row = (id: string, author: string, hour: number): StoryRow => ({
  id,
  author_id: author,
  image_url: '',
  caption: null,
  created_at: `2026-11-05T${hour}:00:00Z`,
  author: null,
});

test('the own stories come first, then what is new, what is followed, and what is newest', () => {
  const rows = [
    row('1', 'ada', 10),
    row('2', 'me', 11),
    row('3', 'bora', 12),
    row('4', 'ada', 13),
    row('5', 'can', 14),
  ];
  const order = (seen: string[], followed: string[] = []) =>
    storyGroups(
      [...rows, row('6', 'ece', 15)],
      seen.map(story_id => ({story_id, liked: null})),
      'me',
      id => followed.includes(id),
    ).map(({authorId}) => authorId);
  expect(order([])).toEqual(['me', 'ece', 'can', 'ada', 'bora']);
  expect(order(['1', '5', '6'], ['bora'])).toEqual(['me', 'bora', 'ada', 'ece', 'can']);
});

test.each([
  [20, '1 dk'],
  [-60, '1 dk'],
  [59 * 60 + 59, '59 dk'],
  [3600, '1 sa'],
  [25 * 3600, '25 sa'],
])('a story of %i seconds is %s old', (seconds, age) =>
  expect(storyAge(new Date(0).toISOString(), seconds * 1000)).toBe(age),
);
