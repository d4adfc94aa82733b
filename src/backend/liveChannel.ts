import type {RealtimeChannel, RealtimeChannelOptions} from '@supabase/supabase-js';
import {useEffect, useEffectEvent} from 'react';
import {AppState} from 'react-native';
import {supabase} from './client';

const closing = new Map<string, Promise<unknown>>();

/**
 * Keeps a channel open until the returned function is called. `join` adds the listeners and subscribes; it runs again
 * when the channel did not outlive the app's sleep.
 */
export function openChannel(
  name: string,
  options: RealtimeChannelOptions,
  join: (channel: RealtimeChannel) => void,
): () => void {
  let channel: RealtimeChannel | undefined;
  let left = false;

  function close() {
    if (!channel || !supabase) return;
    const gone = supabase.removeChannel(channel).finally(() => {
      if (closing.get(name) === gone) closing.delete(name);
    });
    closing.set(name, gone);
    channel = undefined;
  }
  async function open() {
    await closing.get(name); // the client would hand out the closing channel as if it were new
    await supabase?.realtime.setAuth(); // a channel that joins without the member's token hears nothing
    if (left || channel || !supabase) return;
    channel = supabase.channel(name, options);
    join(channel);
  }

  open();
  const foreground = AppState.addEventListener('change', state => {
    if (state !== 'active' || !channel || !['closed', 'errored'].includes(channel.state)) return;
    close();
    open();
  });
  return () => {
    left = true;
    foreground.remove();
    close();
  };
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
  const heard = useEffectEvent(onChange);
  const ready = useEffectEvent(onReady);
  const join = useEffectEvent((channel: RealtimeChannel) => {
    let again = false;
    for (const feed of feeds) {
      const wanted = {...feed, schema: 'public'};
      // The client's types know only one event at a time.
      channel.on('postgres_changes', wanted as {event: '*'; schema: string}, change =>
        heard(change as object as RowChange<Row>),
      );
    }
    channel.on('system', {}, ({extension, status}: {extension?: string; status?: string}) => {
      if (extension !== 'postgres_changes' || status !== 'ok') return;
      ready(again);
      again = true;
    });
    channel.subscribe();
  });
  useEffect(() => (name ? openChannel(name, {config: {}}, channel => join(channel)) : undefined), [name]);
}
