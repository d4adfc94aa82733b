import {
  conversationsOf,
  type DirectMessage,
  messageBody,
  withChangedMessage,
  withNewMessage,
  withRows,
} from './inboxRules';

const message = (id: number, from: string, to: string, read = false): DirectMessage => ({
  id,
  sender_id: from,
  recipient_id: to,
  body: `${id}`,
  created_at: new Date(id * 1000).toISOString(),
  read_at: read ? '2026-01-01' : null,
  edited_at: null,
});
const summary = (conversations: ReturnType<typeof conversationsOf>) =>
  conversations.map(({otherId, lastMessage, unread}) => [otherId, lastMessage.id, unread]);

test('the inbox counts what the member has not read, and a new message moves its conversation to the front once', () => {
  const inbox = conversationsOf(
    [message(3, 'ali', 'me'), message(2, 'me', 'ali'), message(1, 'can', 'me', true)],
    'me',
  );
  expect(summary(inbox)).toEqual([
    ['ali', 3, 1],
    ['can', 1, 0],
  ]);
  const news = message(4, 'can', 'me');
  const moved = withNewMessage(inbox, news, 'me');
  expect(summary(moved)).toEqual([
    ['can', 4, 1],
    ['ali', 3, 1],
  ]);
  expect(withNewMessage(moved, news, 'me')).toBe(moved);
  expect(summary(withNewMessage(moved, message(5, 'me', 'ali'), 'me'))[0]).toEqual(['ali', 5, 1]);
  expect(withChangedMessage(moved, {...news, read_at: '2026-01-02'})[0]).toMatchObject({
    unread: 1,
    lastMessage: {id: 4},
  });
});

test('an older message comes late: it counts, and its conversation stays as it stands', () => {
  const inbox = conversationsOf([message(5, 'can', 'me'), message(4, 'me', 'ali')], 'me');
  expect(withNewMessage(inbox, message(2, 'me', 'ali'), 'me')).toEqual(inbox);
  expect(summary(withNewMessage(inbox, message(3, 'ali', 'me'), 'me'))).toEqual([
    ['can', 5, 1],
    ['ali', 4, 1],
  ]);
});

test('rows find their place in a thread by time, and an older state of a message never returns', () => {
  const read = message(2, 'me', 'ali', true);
  const thread = withRows([read, message(5, 'ali', 'me')], [message(2, 'me', 'ali'), message(1, 'me', 'ali', true)]);
  expect(thread.map(({id}) => id)).toEqual([1, 2, 5]);
  expect(thread[1]).toBe(read);
});

test.each([
  ['  Selam  ', 'Selam'],
  ['   ', ''],
  ['a'.repeat(1200), 'a'.repeat(1000)],
  [`${'a'.repeat(999)}🎾`, 'a'.repeat(999)],
  [`${'a'.repeat(998)}🎾`, `${'a'.repeat(998)}🎾`],
])('%# a message is trimmed and cut without halving a sign', (text, body) => expect(messageBody(text)).toBe(body));
