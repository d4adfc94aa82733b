/** Calls one of the schema's procedures with the service's rights and answers its rows. */
// biome-ignore lint/suspicious/noExplicitAny: each procedure has rows of its own
export type CallProcedure = (name: string, parameters?: object) => Promise<any[]>;

/** The delivery service refuses a whole request because of what is in it, for example messages to more than one app. */
export class RefusedRequest extends Error {
  /** The tokens of each app, by names such as "@owner/pelto", when there are several. */
  apps: Record<string, string[]>;
  constructor(message: string, apps: Record<string, string[]> = {}) {
    super(message);
    this.apps = apps;
  }
}

/** Asks the delivery service, "send" or "getReceipts", and answers the `data` of its reply. Throws when it fails. */
// biome-ignore lint/suspicious/noExplicitAny: the service's own form
export type AskDelivery = (operation: 'send' | 'getReceipts', body: unknown) => Promise<any>;

export interface PushMessage {
  to: string;
  title: string;
  body: string;
  data: {link: string | null};
  channelId: 'pelto';
  priority: 'high';
}

interface DuePush {
  notification_ids: number[];
  tokens: string[];
  title: string;
  body: string;
  link: string | null;
}

/** What the delivery service says of one message: a ticket at once, a receipt some minutes later. */
interface Report {
  id?: string;
  details?: {error?: string};
}

/** The delivery service takes this many messages at once. */
const BATCH = 100;

/** How long one call goes on claiming, in milliseconds. The schema calls again every minute. */
const PATIENCE = 50_000;

/**
 * Hands the due notifications to the delivery service, those of some members after those of others, and forgets the devices that
 * it reports gone. What could not be sent stays due and comes again.
 */
export async function sendPushes(call: CallProcedure, ask: AskDelivery): Promise<void> {
  const end = Date.now() + PATIENCE;
  while (Date.now() < end) {
    const due: DuePush[] = await call('claim_pushes');
    if (!due.length) break;
    for (const pushes of batches(due)) await sendBatch(pushes, call, ask);
  }

  const asked: {ticket: string; token: string}[] = await call('claim_push_tickets');
  if (!asked.length) return;
  const receipts: Record<string, Report> = await ask('getReceipts', {ids: asked.map(({ticket}) => ticket)});
  const gone = asked.filter(({ticket}) => isGone(receipts[ticket])).map(({token}) => token);
  if (gone.length) await call('settle_pushes', {p_gone: gone});
}

async function sendBatch(pushes: DuePush[], call: CallProcedure, ask: AskDelivery) {
  const messages = pushes.flatMap(messagesOf);
  const reports = await deliver(messages, ask);
  if (messages.length && !reports.some(Boolean)) return; // then the tokens are not what is wrong
  const tickets: Record<string, string> = {};
  const gone: string[] = [];
  messages.forEach(({to}, index) => {
    const report = reports[index];
    if (report?.id) tickets[report.id] = to;
    if (!report || isGone(report)) gone.push(to);
  });
  await call('settle_pushes', {
    p_sent: pushes.flatMap(push => push.notification_ids),
    p_tickets: tickets,
    p_gone: gone,
  });
}

/**
 * A report for each message, and none for those to devices that this app cannot reach. Anybody can register a made-up token or
 * another app's: it must not hold back the other messages of its request.
 */
async function deliver(messages: PushMessage[], ask: AskDelivery): Promise<(Report | undefined)[]> {
  if (!messages.length) return [];
  try {
    return await ask('send', messages);
  } catch (error) {
    if (!(error instanceof RefusedRequest)) throw error;
    if (messages.length === 1) return [undefined];
    const own = Object.entries(error.apps).find(([app]) => app.endsWith('/pelto'))?.[1];
    if (own && own.length < messages.length) {
      const reports = await deliver(
        messages.filter(({to}) => own.includes(to)),
        ask,
      );
      return messages.map(({to}) => (own.includes(to) ? reports.shift() : undefined));
    }
    const half = Math.ceil(messages.length / 2);
    return [...(await deliver(messages.slice(0, half), ask)), ...(await deliver(messages.slice(half), ask))];
  }
}

const isGone = (report: Report | undefined) => report?.details?.error === 'DeviceNotRegistered';

const messagesOf = ({tokens, title, body, link}: DuePush): PushMessage[] =>
  tokens.map(to => ({to, title, body, data: {link}, channelId: 'pelto', priority: 'high'}));

/** Groups of at most BATCH messages; the devices of one member stay together. */
function batches(due: DuePush[]): DuePush[][] {
  const groups: DuePush[][] = [];
  let size = Number.POSITIVE_INFINITY; // the first push opens the first group
  for (const push of due) {
    size += push.tokens.length;
    if (size > BATCH) {
      groups.push([]);
      size = push.tokens.length;
    }
    groups.at(-1)?.push(push);
  }
  return groups;
}
