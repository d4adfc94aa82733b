import {notifyManager} from '@tanstack/react-query';
import {act, renderHook, waitFor} from '@testing-library/react-native';
import pg from 'pg';
import {useAuth} from '@/account/AuthProvider';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {emitAppRefresh} from '@/kit/appRefresh';
import {showAlert} from '@/kit/showAlert';
import {backend, loseAnswers, newMember} from '../../local-backend/testClient';
import {startingIn} from '../../supabase/tests/matches';
import {pickedPlayerIds} from './allocateCourt';
import {MatchApp} from './MatchApp';
import {useMatches} from './MatchesProvider';
import type {ListingDraft} from './matchItems';
import type {MatchPost} from './matchRecords';
import {usePlayers} from './PlayersProvider';
import {projectElo} from './projectElo';
import {useWeekAgoPoints} from './ratingHistory';

// The app as a member has it, against the test run's backend; a second member acts through a client of their own.
jest.mock('@/backend/client', () => ({
  supabase: jest.requireActual('../../local-backend/testClient').newClient(),
  isSupabaseConfigured: true,
  storedSession: async () => null,
}));
jest.mock('@/kit/showAlert', () => ({showAlert: jest.fn()}));

const photoOf = ({id}: {id: string}) => `https://localhost/storage/v1/object/public/avatars/${id}/1.jpg`;
const database = new pg.Client(backend.database);

async function openApp() {
  const me = await newMember();
  await supabase?.auth.signInWithPassword(me);
  const app = renderHook(
    () => ({auth: useAuth(), matches: useMatches(), players: usePlayers(), weekAgo: useWeekAgoPoints(true)}),
    {wrapper: MatchApp},
  );
  const now = () => app.result.current;
  await waitFor(() => expect(Object.keys(now().players.traits).length).toBeGreaterThan(0));
  await waitFor(() => expect(now()).toMatchObject({players: {loading: false}, matches: {server: {loading: false}}}));
  return {me, now};
}

/** What another member does, which must go through. */
const elsewhere = (write: () => PromiseLike<{error: unknown}>) =>
  act(async () => expect((await write()).error).toBeNull());

function form(hours: number): ListingDraft {
  const {match_date, match_time} = startingIn(hours);
  const start = new Date(Date.now() + hours * 3_600_000).toISOString();
  return {
    opponent: '',
    venue: 'Moda Kortları',
    format: 'Tekler',
    region: 'Kadıköy, İstanbul',
    date: match_date,
    time: match_time,
    courtBooked: true,
    activeDays: 1,
    expiresAt: start,
  };
}

notifyManager.setScheduler(queueMicrotask); // so that an answer and what it draws are one step

beforeAll(() => database.connect());
afterAll(async () => {
  await supabase?.removeAllChannels();
  queryClient.clear();
  await database.end();
});

test('a listing fills, is played and moves the points as projected', async () => {
  const rival = await newMember();
  const {me, now} = await openApp();
  await elsewhere(() =>
    rival.client
      .from('profiles')
      .update({avatar_url: photoOf(rival)})
      .eq('id', rival.id),
  );

  act(() => void now().matches.addMatch(form(48)));
  await waitFor(() => expect(now().matches.matches).toHaveLength(1));
  const listing = now().matches.matches[0]?.id as string;
  expect(now().matches.matches[0]).toMatchObject({venue: 'Moda Kortları', region: 'Kadıköy, İstanbul'});

  // The one place is taken, which settles the roster.
  await elsewhere(() => rival.client.from('match_votes').insert({post_id: listing, voter_id: rival.id, vote: 'join'}));
  await act(() => now().matches.server.refresh());
  const post = () => now().matches.server.posts.find(({id}) => id === listing) as MatchPost;
  await waitFor(() => expect(post().roster_confirmed_at).toBeTruthy());
  expect(pickedPlayerIds(post(), now().matches.server.votes)).toEqual([rival.id]);
  expect(now().matches.matchPolls[listing]?.joinVoters).toEqual([
    {name: 'Yeni Üye', avatarUri: expect.stringContaining(rival.id)},
  ]);

  // The rival reports their defeat: it arrives by itself, and the member confirms.
  const {match_date, match_time} = startingIn(-2);
  const toPast = 'update match_posts set match_date = $1, match_time = $2 where id = $3';
  await act(() => database.query(toPast, [match_date, match_time, listing]));
  const score = {format: 'Tekler', winner_id: me.id, score: '4-6, 3-6'};
  await elsewhere(() =>
    rival.client.from('match_results').insert({post_id: listing, reporter_id: rival.id, opponent_id: me.id, ...score}),
  );
  await waitFor(() => expect(now().matches.server.results).toHaveLength(1));
  expect(now().matches.matches).toEqual([]); // neither open any more nor counted yet
  const result = now().matches.server.results[0]?.id as string;
  await act(async () => expect(await now().matches.server.confirmResult(result)).toMatchObject({error: null}));

  const win = projectElo(1000, [], [1000])?.win as number;
  await waitFor(() => expect(now().matches.matches).toHaveLength(1));
  expect(now().matches.matches).toMatchObject([{resultWon: true, pointsChange: win, opponent: 'Yeni Üye'}]);
  await waitFor(() => expect(now().matches.playerPoints).toBe(1000 + win));
  await waitFor(() => expect(now().players.findPlayer(me.id)).toMatchObject({points: 1000 + win, wins: 1}));

  const again = await act(() => now().matches.server.confirmResult(result));
  expect(again).toEqual({error: 'Bu sonuç zaten işlenmiş.'});
});

test('a score that the opponent enters reaches the owner of the match by itself', async () => {
  const rival = await newMember();
  const {me, now} = await openApp();
  const {match_date, match_time} = startingIn(-2);
  const {rows} = await database.query(
    `with listing as (
       insert into match_posts (owner_id, format, venue, match_date, match_time, selected_ids, roster_confirmed_at)
       values ($1, 'Tekler', 'Moda Kortları', $3, $4, array[$2::uuid], now()) returning id)
     insert into match_votes (post_id, voter_id, vote, side) select id, $2, 'join', 'B' from listing returning post_id`,
    [me.id, rival.id, match_date, match_time],
  );
  const score = {p_post: rows[0].post_id, p_winner: 'A', p_score: '6-4 6-3'};
  await elsewhere(() => rival.client.rpc('submit_match_result', score));
  await waitFor(() => expect(now().matches.matches).toMatchObject([{resultWon: true, opponent: 'Yeni Üye'}]));
  await waitFor(() => expect(now().players.findPlayer(me.id)?.points).toBeGreaterThan(1000));
});

test('a member learns what keeps them out, joins and changes sides', async () => {
  const owner = await newMember();
  const {match_date, match_time} = startingIn(48);
  const {data} = await owner.client
    .from('match_posts')
    .insert({
      owner_id: owner.id,
      format: 'Çiftler',
      venue: 'Moda Kortları',
      match_date,
      match_time,
      expires_at: new Date().toISOString(),
    })
    .select('id')
    .single();
  const listing = data?.id as string;
  const {me, now} = await openApp();

  act(() => now().matches.voteOnMatch(listing, 'join', 'A'));
  await waitFor(() => expect(showAlert).toHaveBeenCalled());
  expect(showAlert).toHaveBeenLastCalledWith('Profil fotoğrafı gerekli', expect.any(String), expect.any(Array));

  await act(() => now().auth.updateProfile({avatar_url: photoOf(me)}));
  act(() => now().matches.voteOnMatch(listing, 'join', 'A'));
  await waitFor(() => expect(now().matches.matchPolls[listing]?.myVote).toBe('join'));
  act(() => now().matches.voteOnMatch(listing, 'join', 'any')); // moves to either side
  await waitFor(() => expect(now().matches.server.votes.find(vote => vote.voter_id === me.id)?.side).toBeNull());

  // Somebody else's listing: the backend passes over it without a word.
  const {error} = await act(() => now().matches.server.cancelPost(listing));
  expect(error).toBe('İlan iptal edilemedi. Bu işlem için yetkin yok ya da koşullar sağlanmıyor.');
});

test('a listing is opened once, however often its answer gets lost; after an answer the same one is a second', async () => {
  const {now} = await openApp();
  const draft = form(72);
  const open = () => act(() => now().matches.addMatch(draft));
  loseAnswers('match_posts');
  expect([await open(), await open()]).toEqual([false, true]);
  expect(showAlert).toHaveBeenLastCalledWith('İlan oluşturulamadı', expect.stringContaining('İnternet'));
  expect(now().matches.matches).toHaveLength(1);
  expect(await open()).toBe(true);
  expect(now().matches.matches).toHaveLength(2);

  // One that is cancelled before it is sent again stands there no more.
  const other = {...draft, venue: 'Fenerbahçe Kortları'};
  loseAnswers('match_posts');
  await act(() => now().matches.addMatch(other));
  await waitFor(() => expect(now().matches.matches).toHaveLength(3));
  const lost = now().matches.matches.find(({venue}) => venue === other.venue)?.id as string;
  await act(() => now().matches.server.cancelPost(lost));
  await act(() => now().matches.addMatch(other));
  expect(now().matches.matches.filter(({venue}) => venue === other.venue)).toEqual([
    expect.not.objectContaining({id: lost}),
  ]);
});

test('the main district that another phone chose stays on the list when the member chooses the next one', async () => {
  const {me, now} = await openApp();
  const inIzmir = (district: string) => ({city: 'İzmir', district});
  await waitFor(() => {
    act(() => now().matches.addPlayerRegion(inIzmir('Urla'))); // is lost until the device's data are read
    expect(now().matches.playerRegions).toHaveLength(2);
  });
  await elsewhere(() => me.client.from('profiles').update({district: 'Çeşme'}).eq('id', me.id));
  await act(() => now().auth.refreshProfile());
  await act(async () => now().matches.setActivePlayerRegion(inIzmir('Urla')));
  expect(now().matches).toMatchObject({
    activePlayerRegion: inIzmir('Urla'),
    playerRegions: ['Çeşme', 'Bornova', 'Urla'].map(inIzmir),
  });
});

test('a crowd comes whole: traits for everyone listed, and every change of the week', async () => {
  // Who came last has the most points.
  await database.query(`
    insert into auth.users (id, email, email_confirmed_at, raw_user_meta_data)
    select gen_random_uuid(), 'crowd' || n || '@example.com', now(), '{"age": 30, "gender": "K"}' from generate_series(1, 1100) n;
    update profiles set points = 2000 + substr(email, 6, position('@' in email) - 6)::int
    from auth.users where users.id = profiles.id and email like 'crowd%'`);
  const {me, now} = await openApp();
  const {players, traits} = now().players;
  expect(players).toHaveLength(1000);
  expect(players.filter(({id}) => traits[id]?.age !== 30 || traits[id]?.gender !== 'K')).toEqual([]);

  const change = 'insert into rating_history (user_id, match_id, points_before, points_after) select $1, $1, $2, 1000';
  await act(() => database.query(`${change} from generate_series(1, 4900)`, [players[0]?.id, 2000]));
  await act(() => database.query(change, [me.id, 960]));
  await act(emitAppRefresh);
  expect(now().weekAgo?.get(me.id)).toBe(960);
  await act(() => database.query("delete from auth.users where email like 'crowd%'"));
});
