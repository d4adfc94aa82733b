import type {WebSocket} from 'ws';
import {callerOf, type Keys, readToken} from '../callers.ts';
import type {Caller} from '../database.ts';
import {type Answer, type Message, readMessage, type Version, writeMessage} from './messages.ts';
import type {Listener, RowChanges, WantedChanges} from './rowChanges.ts';

export interface Limits {
  /** A client that says nothing for so many milliseconds is gone: it sends a heartbeat every 25 seconds. */
  silence: number;
  bytesPerMessage: number;
  messagesPerSecond: number;
  channels: number;
  /** Bytes that may wait for a client that reads too slowly. */
  unread: number;
}

/** What all connections share. */
export interface Feeds {
  keys: Keys;
  limits: Limits;
  rowChanges: RowChanges;
  /** What the row rules let this caller do in a private channel. */
  rights(topic: string, caller: Caller): Promise<Rights>;
  broadcast(topic: string, payload: object, isPrivate: boolean, sender?: Connection): void;
}

export interface Rights {
  may_hear: boolean;
  may_send: boolean;
}

interface Channel extends Listener {
  topic: string;
  joinRef: string | null;
  /** In a private channel; a public one of the same name is another channel. */
  rights: Rights | null;
  hearsItself: boolean;
  acknowledges: boolean;
}

interface JoinConfig {
  broadcast?: {self?: boolean; ack?: boolean};
  postgres_changes?: Omit<WantedChanges, 'id'>[];
  private?: boolean;
}

const NOT_YOURS = 'Unauthorized: You do not have permissions to read from this Channel topic';

let lastId = 0;

/** One client and the channels that it has joined. */
export class Connection {
  private readonly channels = new Map<string, Channel>();
  private lastHeard = Date.now();
  private heardThisSecond = 0;
  private work = Promise.resolve();

  constructor(
    private readonly socket: WebSocket,
    private readonly version: Version,
    private readonly apiKey: string,
    private readonly feeds: Feeds,
  ) {
    socket.on('message', (frame, binary) => this.hear(frame as Buffer, binary));
    socket.on('error', () => {}); // a broken or oversized frame; the socket closes itself
    socket.on('close', () => {
      for (const channel of this.channels.values()) feeds.rowChanges.remove(channel);
      this.channels.clear();
    });
  }

  hearBroadcast(topic: string, payload: object, isPrivate: boolean, own: boolean) {
    const channel = this.channels.get(topic);
    if (channel && isPrivate === (channel.rights !== null) && (channel.hearsItself || !own))
      this.send(topic, 'broadcast', payload);
  }

  /** Called every second: ends what has run out. */
  check() {
    this.heardThisSecond = 0;
    if (Date.now() - this.lastHeard > this.feeds.limits.silence) this.socket.terminate();
    for (const channel of this.channels.values()) {
      const {exp} = channel.caller.claims;
      if (typeof exp === 'number' && exp * 1000 <= Date.now()) this.expel(channel, 'Token has expired');
    }
  }

  private hear(frame: Buffer, binary: boolean) {
    if (this.socket.readyState !== this.socket.OPEN) return;
    this.lastHeard = Date.now();
    if (++this.heardThisSecond > this.feeds.limits.messagesPerSecond) {
      this.socket.close(1008, 'Too many messages per second');
      return;
    }
    const message = readMessage(frame, binary, this.version);
    // One after the other: a new token must not overtake the join that it belongs to.
    if (message) this.work = this.work.then(() => this.answer(message)).catch(error => console.error(error));
  }

  private async answer(message: Message) {
    const {topic, event, payload} = message;
    if (topic === 'phoenix' && event === 'heartbeat') return this.reply(message, 'ok');
    if (event === 'phx_join') return this.join(message);
    const channel = this.channels.get(topic);
    if (!channel) return this.reply(message, 'error', {reason: 'unmatched topic'});
    if (event === 'phx_leave') {
      this.reply(message, 'ok');
      this.close(channel);
    } else if (event === 'access_token') {
      const token = textOrNothing(payload.access_token);
      const caller = callerOf(this.apiKey, token, this.feeds.keys);
      if (!caller) return this.expel(channel, this.refusalOf(token));
      channel.caller = caller;
      if (!channel.rights) return;
      channel.rights = await this.feeds.rights(topic, caller);
      if (!channel.rights.may_hear) this.expel(channel, NOT_YOURS);
    } else if (event === 'broadcast') {
      if (channel.rights?.may_send === false) return this.reply(message, 'error', {reason: NOT_YOURS});
      this.feeds.broadcast(topic, payload, channel.rights !== null, this);
      if (channel.acknowledges) this.reply(message, 'ok');
    } else {
      this.reply(message, 'error', {reason: `${event} is not supported`});
    }
  }

  private async join(message: Message) {
    const {topic, joinRef, payload} = message;
    const refuse = (reason: string) => this.reply(message, 'error', {reason});
    const config = (payload.config ?? {}) as JoinConfig;
    const token = textOrNothing(payload.access_token);
    const caller = callerOf(this.apiKey, token, this.feeds.keys);
    if (!/^realtime:./.test(topic)) return refuse('TopicNameRequired: The channel needs a name');
    if (!caller) return refuse(this.refusalOf(token));
    const rights = config.private ? await this.feeds.rights(topic, caller) : null;
    if (rights?.may_hear === false) return refuse(NOT_YOURS);

    const earlier = this.channels.get(topic);
    if (earlier) this.close(earlier);
    const asked = Array.isArray(config.postgres_changes) ? config.postgres_changes : [];
    if (this.channels.size >= this.feeds.limits.channels || asked.length > this.feeds.limits.channels)
      return refuse('ChannelRateLimitReached: Too many channels');

    const wanted = asked.map(changes => ({...changes, id: ++lastId}));
    const channel: Channel = {
      topic,
      joinRef,
      caller,
      rights,
      hearsItself: config.broadcast?.self === true,
      acknowledges: config.broadcast?.ack === true,
      receive: (ids, data) => this.send(topic, 'postgres_changes', {ids, data}),
    };
    this.channels.set(topic, channel);
    const problem = wanted.length > 0 ? await this.feeds.rowChanges.add(channel, wanted) : null;
    if (this.channels.get(topic) !== channel) return this.feeds.rowChanges.remove(channel); // the client left meanwhile
    this.reply(message, 'ok', {postgres_changes: wanted});
    if (wanted.length > 0) this.tellStatus(channel, 'postgres_changes', problem);
  }

  private refusalOf(token = ''): string {
    const expired = readToken(token, this.feeds.keys.tokenSecret, 0) !== null;
    return expired ? 'InvalidJWTExpiration: Token has expired' : 'JwtSignatureError: Failed to validate JWT signature';
  }

  private expel(channel: Channel, reason: string) {
    this.tellStatus(channel, 'system', reason);
    this.close(channel);
  }

  private close(channel: Channel) {
    this.feeds.rowChanges.remove(channel);
    this.channels.delete(channel.topic);
    this.write({joinRef: channel.joinRef, ref: channel.joinRef, topic: channel.topic, event: 'phx_close', payload: {}});
  }

  private tellStatus({topic}: Channel, extension: string, problem: string | null) {
    const message = problem ?? 'Subscribed to PostgreSQL';
    const channel = topic.replace('realtime:', '');
    this.send(topic, 'system', {extension, status: problem ? 'error' : 'ok', message, channel});
  }

  private reply({joinRef, ref, topic}: Message, status: 'ok' | 'error', response: object = {}) {
    this.write({joinRef, ref, topic, event: 'phx_reply', payload: {status, response}});
  }

  private send(topic: string, event: string, payload: object) {
    this.write({joinRef: null, ref: null, topic, event, payload});
  }

  private write(message: Answer) {
    if (this.socket.bufferedAmount > this.feeds.limits.unread) this.socket.terminate();
    else if (this.socket.readyState === this.socket.OPEN) this.socket.send(writeMessage(message, this.version));
  }
}

const textOrNothing = (value: unknown) => (typeof value === 'string' && value ? value : undefined);
