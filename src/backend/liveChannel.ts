import type {RealtimeChannel, RealtimeChannelOptions} from '@supabase/supabase-js';
import {useEffect, useEffectEvent} from 'react';
import {AppState} from 'react-native';
import {supabase} from './client';

/** One of those who hear what comes through a channel. */
interface Listener<Message> {
  hear(message: Message): unknown;
  /** The channel delivers from now on: at first, and again after each interruption. */
  ready?(): unknown;
}

interface OpenChannel<Message> {
  /** Undefined while it opens. */
  channel?: RealtimeChannel;
  delivers: boolean;
  listeners: Set<Listener<Message>>;
  close(): void;
}

/** Adds to a new channel what tells `hear` of its messages. */
type Prepare<Message> = (channel: RealtimeChannel, hear: (message: Message) => void) => void;

const open = new Map<string, OpenChannel<never>>();
const closing = new Map<string, Promise<unknown>>();

/**
 * Listens to a channel until `leave` is called. Screens that show the same thing share it: the first one's `prepare` holds for
 * all of them, the last one closes it. It runs again for each channel that takes the place of a lost one.
 */
export function listenTo<Message>(
  name: string,
  options: RealtimeChannelOptions,
  prepare: Prepare<Message>,
  listener: Listener<Message>,
) {
  const shared = (open.get(name) as OpenChannel<Message> | undefined) ?? openChannel(name, options, prepare);
  shared.listeners.add(listener);
  if (shared.delivers) listener.ready?.();
  return {
    send: (message: Parameters<RealtimeChannel['send']>[0]) => {
      if (shared.channel?.state === 'joined') shared.channel.send(message);
    },
    leave() {
      shared.listeners.delete(listener);
      if (shared.listeners.size === 0) shared.close();
    },
  };
}

function openChannel<Message>(
  name: string,
  options: RealtimeChannelOptions,
  prepare: Prepare<Message>,
): OpenChannel<Message> {
  const shared: OpenChannel<Message> = {delivers: false, listeners: new Set(), close};
  let comingBack: ReturnType<typeof setTimeout> | undefined;

  function hear(message: Message) {
    for (const listener of shared.listeners) listener.hear(message);
  }
  function endWait() {
    clearTimeout(comingBack);
    comingBack = undefined;
  }
  function leave() {
    endWait();
    const {channel} = shared;
    if (!channel || !supabase) return;
    shared.channel = undefined;
    shared.delivers = false;
    const gone = supabase.removeChannel(channel).finally(() => {
      if (closing.get(name) === gone) closing.delete(name);
    });
    closing.set(name, gone);
  }
  async function enter() {
    await closing.get(name); // the client would hand out the closing channel as if it were new
    await supabase?.realtime.setAuth(); // a channel that joins without the member's token hears nothing
    if (open.get(name) !== shared || shared.channel || !supabase) return;
    const channel = supabase.channel(name, options);
    shared.channel = channel;
    prepare(channel, hear);
    channel.on('system', {}, ({extension, status}: {extension?: string; status?: string}) => {
      if (status === 'error') lose(channel);
      else if (extension === 'postgres_changes') deliver();
    });
    channel.subscribe(status => {
      if (status === 'CLOSED') lose(channel);
    });
  }
  function deliver() {
    endWait();
    shared.delivers = true;
    for (const listener of shared.listeners) listener.ready?.();
  }
  /**
   * The service closes channels by itself, and the client joins only those again whose connection broke. Not at once: the
   * service mends some errors alone, and all members lose their channels together.
   */
  function lose(channel: RealtimeChannel) {
    if (channel !== shared.channel) return;
    shared.delivers = false;
    comingBack ??= setTimeout(comeBack, 10_000 + Math.random() * 10_000);
  }
  function comeBack() {
    leave();
    enter();
  }
  function close() {
    open.delete(name);
    foreground.remove();
    leave();
  }

  open.set(name, shared);
  enter();
  const foreground = AppState.addEventListener('change', state => {
    if (state !== 'active' || !shared.channel || !['closed', 'errored'].includes(shared.channel.state)) return;
    comeBack();
  });
  return shared;
}

export interface RowFeed {
  table: string;
  event: '*' | 'INSERT' | 'UPDATE' | 'DELETE';
  /** Such as "user_id=eq.<id>"; without one every row that the member may read. A deleted row, of which only the key is left, passes none. */
  filter?: string;
}

export interface RowChange<Row> {
  table: string;
  eventType: 'INSERT' | 'UPDATE' | 'DELETE';
  /** Empty after a deletion. */
  new: Row;
  /** Its key alone. */
  old: Partial<Row>;
}

/**
 * Hears changed rows for as long as `name` is given. `onReady` runs each time the feed begins to deliver, the first time
 * included: what happened before that moment has to be loaded. `again` says that it was interrupted.
 */
export function useRowFeed<Row>(
  name: string | null,
  feeds: RowFeed[],
  onChange: (change: RowChange<Row>) => unknown,
  onReady: (again: boolean) => unknown,
) {
  const hear = useEffectEvent(onChange);
  const ready = useEffectEvent(onReady);
  const prepare = useEffectEvent<Prepare<RowChange<Row>>>((channel, tell) => {
    for (const feed of feeds) {
      const wanted = {...feed, schema: 'public'};
      // The client's types know only one event at a time.
      channel.on('postgres_changes', wanted as {event: '*'; schema: string}, change =>
        tell(change as object as RowChange<Row>),
      );
    }
  });
  useEffect(() => {
    if (!name) return;
    let again = false;
    const {leave} = listenTo<RowChange<Row>>(name, {config: {}}, (channel, tell) => prepare(channel, tell), {
      hear: change => hear(change),
      ready() {
        ready(again);
        again = true;
      },
    });
    return leave;
  }, [name]);
}
