import {ageLine, isLong, likersLine, shareTextOf} from './postTexts';
import type {FeedPost} from './readFeed';

const me = {id: 'me', name: 'Elif', avatar: null};
const ali = {id: 'ali', name: 'Ali', avatar: null};
const post = (parts: Partial<FeedPost>) => ({created_at: new Date().toISOString(), ...parts}) as FeedPost;

test.each([
  [0, [], null, undefined],
  [1, [me], me, 'Beğendin'],
  [4, [ali], me, 'Sen ve 3 kişi daha beğendi'],
  [1, [ali], null, 'Ali beğendi'],
  [1250, [ali], null, 'Ali ve 1.249 kişi daha beğendi'],
  [5, [], null, '5 beğeni'],
  [1, [me, ali], null, 'Ali beğendi'], // the viewer's own like, just taken back
])('%i likes of %j', (likeCount, likers, mine, text) =>
  expect(likersLine({likeCount, likers}, mine, 'me')?.text).toBe(text),
);

test.each([
  [{body: 'a'.repeat(200)}, `"${'a'.repeat(180)}…"`],
  [{body: `${'a'.repeat(179)}🎾`}, `"${'a'.repeat(179)}…"`],
  [{body: 'Kort boş'}, '"Kort boş"'],
  [{body: null}, 'bir fotoğraf'],
  [{body: 'Kort boş', result: {}} as Partial<FeedPost>, 'maç sonucunu'],
])('the share text of %j', (parts, quote) => {
  const text = shareTextOf(post(parts));
  expect(text).toContain(quote);
  expect(text).toMatch(/^Oyuncu PELTO'da .+\nPELTO Tenis: https:\/\/\S+$/s);
});

test.each([
  [20, null, 'şimdi'],
  [300, null, '5 dk önce'],
  [300, 'then', '5 dk önce · düzenlendi'],
  [864_000, null, /^\d+ \S+$/],
])('%i seconds old, edited %s', (seconds, edited_at, text) =>
  expect(
    ageLine(post({created_at: new Date(Date.now() - seconds * 1000).toISOString(), edited_at}), Date.now()),
  ).toMatch(text),
);

test.each([
  ['a'.repeat(110), false],
  ['a'.repeat(111), true],
  ['a\nb\nc', false],
  ['\n'.repeat(60), true],
])('%j folds: %s', (body, long) => expect(isLong(body)).toBe(long));
