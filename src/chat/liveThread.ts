import {useQuery} from '@tanstack/react-query';
import {supabase} from '@/backend/client';
import {useRowFeed} from '@/backend/liveChannel';
import {queryClient} from '@/backend/queryClient';
import type {BackendError} from '@/backend/refusal';
import {reload} from '@/backend/reload';
import {repeated} from '@/backend/repeated';
import {serverStamp} from '@/backend/serverTime';
import {useForeground} from '@/backend/useForeground';
import {Listeners} from '@/social/listeners';

/** A message of a group or of a match chat. Later ones have higher ids. */
export interface ChatLine {
  id: number;
  user_id: string;
  body: string;
  created_at: string;
}

type Backend = NonNullable<typeof supabase>;

/** A chat with a live feed of its own. */
export interface LiveChat {
  /** The feed's name, which no other chat has. */
  name: string;
  table: string;
  /** Which rows of the table are its lines. */
  filter: string;
  /** The newest 500 lines, the newest first. */
  read(backend: Backend): {abortSignal(signal: AbortSignal): PromiseLike<{data: ChatLine[] | null}>};
  /** Answers the line's id, also when it comes a second time under the same key. */
  send(backend: Backend, body: string, key: string): PromiseLike<{data: number | null; error: BackendError | null}>;
}

const NONE: ChatLine[] = [];
const threadKey = (me: string | null, chat: LiveChat | null) => ['thread', me, chat?.name];

/** Every line that arrives or is sent, with the name of its chat. */
const arrivals = new Listeners<{name: string; line: ChatLine}>();

/** The known lines and these, each once and in their order. */
export function withLines(known: ChatLine[], lines: ChatLine[]): ChatLine[] {
  const ids = new Set(known.map(({id}) => id));
  const added = lines.filter(({id}) => !ids.has(id) && ids.add(id));
  return added.length ? [...known, ...added].sort((a, b) => a.id - b.id) : known;
}

/** What a chat holds and all that comes while it is open; `onArrival` hears of each line that comes. */
export function useLiveThread(chat: LiveChat | null, me: string | null, onArrival?: (line: ChatLine) => void) {
  const queryKey = threadKey(me, chat);
  const {data, error, isPending} = useQuery({
    queryKey,
    enabled: supabase !== null && chat !== null,
    queryFn: ({signal}) => load(chat as LiveChat, signal),
  });

  async function catchUp() {
    const isFirst = queryClient.getQueryData(queryKey) === undefined;
    await reload(queryKey);
    if (isFirst) await reload(queryKey); // the first load may have looked before the feed listened
  }
  useRowFeed<ChatLine>(
    (supabase && chat?.name) ?? null,
    [{event: 'INSERT', table: chat?.table ?? '', filter: chat?.filter}],
    ({new: line}) => {
      if (chat) takeIn(chat, me, line);
      onArrival?.(line);
    },
    catchUp,
  );
  useForeground(() => reload(queryKey));
  return {
    /** Oldest first. */
    lines: data ?? NONE,
    loading: isPending,
    /** Why nothing could be read yet. */
    failure: data ? null : (error as BackendError | null),
    reload: () => reload(queryKey),
  };
}

const load = ({name, read}: LiveChat, signal: AbortSignal): Promise<ChatLine[]> =>
  arrivals.during(
    () => read(supabase as Backend).abortSignal(signal),
    ({data}, heard) =>
      withLines(
        [...(data ?? [])].reverse(),
        heard.flatMap(arrival => (arrival.name === name ? arrival.line : [])),
      ),
  );

function takeIn(chat: LiveChat, me: string | null, line: ChatLine) {
  queryClient.setQueryData<ChatLine[]>(threadKey(me, chat), known => known && withLines(known, [line]));
  arrivals.tell({name: chat.name, line});
}

/** Shows the line once the backend has it. */
export async function sendLine(chat: LiveChat, me: string, body: string, key: string): Promise<BackendError | null> {
  const {data, error} = await repeated(() => chat.send(supabase as Backend, body, key));
  if (data !== null) takeIn(chat, me, {id: data, user_id: me, body, created_at: serverStamp()});
  return error;
}
