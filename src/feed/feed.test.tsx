import {readFileSync} from 'node:fs';
import {notifyManager} from '@tanstack/react-query';
import {act, renderHook, waitFor} from '@testing-library/react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {showAlert} from '@/kit/showAlert';
import {MatchApp} from '@/matches/MatchApp';
import {loseAnswers, newMember} from '../../local-backend/testClient';
import {startingIn} from '../../supabase/tests/matches';
import {useComments} from './comments';
import {
  createFeedPost,
  deletePost,
  fetchFeedPost,
  shareMatchToFeed,
  toggleLike,
  updateFeedPost,
  useFeed,
} from './feedPosts';

// A member's feed against the test run's backend; a second member acts through a client of their own.
jest.mock('@/backend/client', () => ({
  supabase: jest.requireActual('../../local-backend/testClient').newClient(),
  isSupabaseConfigured: true,
  storedSession: async () => null,
}));
jest.mock('@/kit/showAlert', () => ({showAlert: jest.fn()}));
jest.mock('./photoShape', () => ({measurePhoto: async () => null})); // it takes a device to measure one
notifyManager.setScheduler(queueMicrotask); // so that an answer and what it draws are one step

type Member = Awaited<ReturnType<typeof newMember>>;
let me: Member;
let bora: Member;

beforeAll(async () => {
  [me, bora] = [await newMember(), await newMember()];
  await supabase?.auth.signInWithPassword(me);
});
afterAll(async () => {
  await supabase?.removeAllChannels();
  queryClient.clear();
});

async function postAsBora(body: string): Promise<string> {
  const {data, error} = await bora.client.from('feed_posts').insert({author_id: bora.id, body}).select('id').single();
  if (error) throw error;
  return data.id;
}

test.each([
  ['ten thousand letters', 'a'.repeat(10_000), 'a'.repeat(1000)],
  ['half an emoji at the end', `${'a'.repeat(999)}🎾`, 'a'.repeat(999)],
  ['half an emoji inside', 'Kort \ud83c boş', 'Kort  boş'],
])('a post of %s is stored', async (_, text, body) => {
  expect(await createFeedPost(me.id, text, null, [bora.id, me.id, bora.id])).toEqual({error: null});
  const newest = supabase?.from('feed_posts').select('body, tagged_ids').eq('author_id', me.id);
  expect((await newest?.order('created_at', {ascending: false}).limit(1))?.data).toEqual([
    {body, tagged_ids: [bora.id]},
  ]);
});

test('what cannot be posted says why', async () => {
  const post = async (text: string, photo: string | null) => (await createFeedPost(me.id, text, photo)).error;
  expect(await post(' \n ', null)).toBe('Bir şey yaz ya da fotoğraf ekle.');
  expect(await post('', 'data:text/plain;base64,aGVsbG8=')).toBe('Fotoğraf okunamadı.');
  expect(await post('', 'data:image/jpeg;base64,aGVsbG8=')).toMatch('Fotoğraf yüklenemedi.');
});

test("another member's post can neither be changed nor deleted, and the member is told", async () => {
  const id = await postAsBora('Benim');
  expect((await updateFeedPost(id, me.id, 'Artık benim', [], false)).error).toMatch('Kaydedilemedi.');
  expect(await deletePost(id)).toEqual({deleted: false});
  expect(showAlert).toHaveBeenCalledWith('Gönderi silinemedi', expect.stringContaining('yetkin yok'));
  expect(await fetchFeedPost(id, me.id)).toMatchObject({body: 'Benim', edited_at: null});
  expect(await fetchFeedPost('no-id', me.id)).toBeNull();
});

test('likes count at once, a block hides an author at once, and comments put the pinned ones first', async () => {
  const id = await postAsBora('Kort boş');
  const {result} = renderHook(() => ({feed: useFeed(), thread: useComments(id, me.id), blocks: useBlocks()}), {
    wrapper: MatchApp,
  });
  const post = () => result.current.feed.posts?.find(shown => shown.id === id);
  await waitFor(() => expect(post()).toMatchObject({likeCount: 0, likedByMe: false}));

  const like = () => toggleLike(post() as never, me.id);
  await act(async () => {
    const first = like();
    expect(post()).toBeDefined();
    await first;
  });
  expect(post()).toMatchObject({likeCount: 1, likedByMe: true});
  await act(async () => void (await Promise.all([like(), like(), like()])));
  expect(await fetchFeedPost(id, me.id)).toMatchObject({likeCount: Number(post()?.likedByMe), likers: {length: 0}});

  const {add} = result.current.thread;
  for (const text of ['Geliyorum', '  ', 'b'.repeat(600)]) await act(async () => void (await add(text)));
  const bodies = () => result.current.thread.comments?.map(({body}) => body);
  expect(bodies()).toEqual(['Geliyorum', 'b'.repeat(500)]);
  await bora.client.rpc('toggle_comment_pin', {p_comment_id: result.current.thread.comments?.[1]?.id});
  await act(async () => void (await result.current.thread.reload()));
  expect(bodies()).toEqual(['b'.repeat(500), 'Geliyorum']);

  await act(async () => void (await result.current.blocks.block(bora.id)));
  expect(post()).toBeUndefined();
  await act(async () => void (await result.current.blocks.unblock(bora.id)));
  expect(post()).toBeDefined();
});

test('what is sent again after a lost answer is there once, were it the last of the day; after an answer it is new', async () => {
  const writer = await newMember();
  await supabase?.auth.signInWithPassword(writer);
  const mine = async (table: 'feed_posts' | 'feed_comments') =>
    (await writer.client.from(table).select('id').eq('author_id', writer.id)).data?.length;
  const {match_date, match_time} = startingIn(48);
  const listing = {owner_id: writer.id, format: 'Tekler', venue: 'Moda Kortları', match_date, match_time};
  const match = await writer.client
    .from('match_posts')
    .insert({...listing, expires_at: 'now'})
    .select('id')
    .single();
  const photo = `data:image/jpeg;base64,${readFileSync('supabase/samples/posts/strings.jpg', 'base64')}`;
  let state = 0; // the match goes on between two sendings
  const sendings = [
    () => createFeedPost(writer.id, 'Kort boş', null),
    () => createFeedPost(writer.id, '', photo),
    () => shareMatchToFeed(writer.id, match.data?.id, '', `Maç ${++state}`),
  ];
  for (const [earlier, send] of sendings.entries()) {
    loseAnswers('feed_posts');
    expect((await send()).error).toMatch('İnternet bağlantısı yok');
    expect(await send()).toEqual({error: null});
    expect(await mine('feed_posts')).toBe(earlier + 1);
  }
  expect(await createFeedPost(writer.id, 'Kort boş', null)).toEqual({error: null});
  expect(await mine('feed_posts')).toBe(4);

  await writer.client.from('feed_posts').insert(Array(5).fill({author_id: writer.id, body: 'Selam'}));
  const last = () => createFeedPost(writer.id, 'Son', null);
  loseAnswers('feed_posts');
  await last();
  expect([await last(), await last()]).toEqual([{error: null}, {error: expect.stringContaining('en fazla 10 kez')}]);
  expect(await mine('feed_posts')).toBe(10);

  const id = await postAsBora('Kim gelir?');
  const {result} = renderHook(() => useComments(id, writer.id), {wrapper: MatchApp});
  const add = (key: string) => act(() => result.current.add('Ben', key));
  loseAnswers('feed_comments');
  expect([(await add('a')).error, (await add('a')).error]).toEqual([expect.stringContaining('İnternet'), null]);
  expect(await mine('feed_comments')).toBe(1);
  await add('b');
  expect(await mine('feed_comments')).toBe(2);
});
