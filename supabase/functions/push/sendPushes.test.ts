import {type AskDelivery, RefusedRequest, sendPushes} from './sendPushes';

/** 60 members with two devices each, and one who has none left. Their pushes stay due until they are settled; each is claimed once. */
function schema() {
  const due = new Map(
    Array.from({length: 61}, (_, id) => [
      id,
      {notification_ids: [id], tokens: id ? [`${id}a`, `${id}b`] : [], title: 'Selam'},
    ]),
  );
  const tickets: Record<string, string> = {};
  const gone: string[] = [];
  const waiting = [...due.values()];
  const call = async (name: string, settled: {p_sent?: number[]; p_tickets?: object; p_gone?: string[]} = {}) => {
    if (name === 'claim_pushes') return waiting.splice(0, 55);
    if (name === 'claim_push_tickets') return Object.entries(tickets).map(([ticket, token]) => ({ticket, token}));
    for (const id of settled.p_sent ?? []) due.delete(id);
    Object.assign(tickets, settled.p_tickets);
    gone.push(...(settled.p_gone ?? []));
    return [];
  };
  return {due, gone, call};
}

test('all devices get the push, and those that the service reports gone, at once or later, are forgotten', async () => {
  const {due, gone, call} = schema();
  const sizes: number[] = [];
  const ask: AskDelivery = async (operation, body) => {
    if (operation === 'getReceipts') return {'ticket 9b': {details: {error: 'DeviceNotRegistered'}}, 'ticket 8a': {}};
    const messages = body as {to: string}[];
    sizes.push(messages.length);
    return messages.map(({to}) => (to === '7a' ? {details: {error: 'DeviceNotRegistered'}} : {id: `ticket ${to}`}));
  };
  await sendPushes(call, ask);
  expect(sizes).toEqual([100, 8, 12]);
  expect(due.size).toBe(0);
  expect(gone).toEqual(['7a', '9b']);
});

test('what the service did not take stays due', async () => {
  const {due, call} = schema();
  let calls = 0;
  const ask: AskDelivery = async (_, body) => {
    calls += 1;
    if (calls === 2) throw new Error('503');
    return (body as unknown[]).map(() => ({}));
  };
  await expect(sendPushes(call, ask)).rejects.toThrow('503');
  expect(due.size).toBe(10);
});

test.each([
  ['made-up', () => ({})],
  ['another app’s', (tokens: string[]) => ({'@pelto/pelto': tokens.filter(to => to !== '7a'), '@x/other': ['7a']})],
])('%s token is forgotten and holds nobody’s push back', async (_, appsOf) => {
  const {due, gone, call} = schema();
  const reached: string[] = [];
  const ask: AskDelivery = async (_, body) => {
    const tokens = (body as {to: string}[]).map(({to}) => to);
    if (tokens.includes('7a')) throw new RefusedRequest('400', appsOf(tokens));
    reached.push(...tokens);
    return tokens.map(() => ({}));
  };
  await sendPushes(call, ask);
  expect(reached).toHaveLength(119);
  expect(due.size).toBe(0);
  expect(gone).toEqual(['7a']);
});

test('a service that refuses everything costs nobody their device', async () => {
  const {due, gone, call} = schema();
  await sendPushes(call, () => Promise.reject(new RefusedRequest('400')));
  expect(due.size).toBe(61);
  expect(gone).toEqual([]);
});
