import {accountOperations} from './accountOperations';
import {translateAuthError} from './authErrors';

const mockFiles: Record<string, string[]> = {};
const mockCalls: unknown[] = [];
const mockCall = (call: unknown, answer?: unknown) => {
  mockCalls.push(call);
  return Promise.resolve(answer);
};
let mockSignUp: unknown;
let mockRefusal: unknown = null;
jest.mock('./push', () => ({unregisterPush: () => mockCall('push')}));
jest.mock('@/backend/client', () => ({
  forgetSession: () => mockCall('forget'),
  supabase: {
    auth: {signUp: (sent: unknown) => mockCall(sent, mockSignUp)},
    rpc: (name: string) => mockCall(name, {error: mockRefusal}),
    storage: {
      from: (bucket: string) => ({
        list: async () => ({data: mockFiles[bucket]?.slice(0, 100).map(name => ({name}))}),
        remove: async (paths: string[]) => {
          mockFiles[bucket] = (mockFiles[bucket] ?? []).filter(name => !paths.includes(`ayse/${name}`));
          return {data: paths};
        },
      }),
    },
  },
}));

beforeEach(() => mockCalls.splice(0));

test('a deleted account leaves no picture behind, however many there are; one that stays keeps them', async () => {
  mockFiles.avatars = ['avatar.jpg'];
  mockFiles.posts = Array.from({length: 250}, (_, index) => `${index}.jpg`);
  const endHere = jest.fn();
  expect(await accountOperations('ayse', endHere).deleteAccount()).toEqual({error: null});
  expect(mockFiles).toEqual({avatars: [], posts: []});
  expect(mockCalls).toEqual(['delete_my_account', 'push', 'forget']);
  expect(endHere).toHaveBeenCalled();

  // An account that stays keeps its pictures.
  mockFiles.avatars = ['avatar.jpg'];
  mockRefusal = {code: 'P0001', message: 'Şu an çok yoğunuz.'};
  expect((await accountOperations('ayse', endHere).deleteAccount()).error).toBe('Şu an çok yoğunuz.');
  expect(mockFiles.avatars).toEqual(['avatar.jpg']);
});

const form = {email: ' a@b.c ', password: '246810', fullName: ' Ada Su ', username: ' Ada.Su ', inviteCode: ' abc '};

const userOf = (username: string) => ({identities: [{}], user_metadata: {username}});

test.each([
  ['a new address', {user: userOf('ada.su'), session: null}, {error: null, needsEmailConfirmation: true}],
  ['a confirmed one', {user: userOf('ada.su'), session: {}}, {error: null, needsEmailConfirmation: false}],
  [
    'one that still waits for its first sign-up to be confirmed',
    {user: userOf('ada'), session: null},
    {error: expect.stringContaining('daha önce kayıt olmuşsun')},
  ],
  // The service hides that it knows the address, and sends no mail
  ['a known one', {user: {identities: []}, session: null}, {error: expect.stringContaining('zaten bir hesap var')}],
])('signing up with %s', async (_, data, expected) => {
  mockSignUp = {data, error: null};
  expect(await accountOperations('', () => {}).signUp(form)).toEqual(expected);
  expect(mockCalls[0]).toMatchObject({
    email: 'a@b.c',
    options: {
      data: {full_name: 'Ada Su', username: 'ada.su', invite_code: 'ABC', age: null, play_times: [], pin_set: true},
    },
  });
});

test.each([
  ['Network: email RATE LIMIT exceeded', 'Çok fazla deneme'],
  ['Database error saving new user', 'kullanıcı adı alınmış olabilir'],
  ['For security purposes, you can only request this after 42 seconds.', 'Az önce bir e-posta gönderdik'],
  ['Error sending confirmation email', 'E-posta gönderilemedi'],
  ['Email address "ada@example.com" is invalid', 'Geçerli bir e-posta adresi'],
  ['?', 'Bir sorun oluştu. Lütfen tekrar dene.'],
])('"%s" becomes a sentence of its own', (message, sentence) => {
  expect(translateAuthError(message)).toMatch(sentence);
});

test.each([
  'Failed to fetch',
  'Load failed',
  'No answer came in time',
  'The operation was aborted.', // the answer stopped halfway
])('"%s" is no answer', message => {
  expect(translateAuthError(message)).toMatch('İnternet bağlantısı yok');
});
