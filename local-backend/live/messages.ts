/** What travels over the socket, whichever of the two written forms a client speaks. */
export interface Message {
  /** The `ref` of the join that a message belongs to. */
  joinRef: string | null;
  /** Names the request that a reply answers. */
  ref: string | null;
  topic: string;
  event: string;
  payload: Record<string, unknown>;
}

export type Version = '1.0.0' | '2.0.0';

const PUSHED_BROADCAST = 3;
const JSON_PAYLOAD = 1;

/** The message in a frame, or null when there is none. */
export function readMessage(frame: Buffer, binary: boolean, version: Version): Message | null {
  try {
    if (binary) return readPushedBroadcast(frame);
    const value = JSON.parse(frame.toString());
    const {join_ref, ref, topic, event, payload} = version === '1.0.0' ? value : named(value);
    if (typeof topic !== 'string' || typeof event !== 'string') return null;
    const isObject = typeof payload === 'object' && payload !== null && !Array.isArray(payload);
    return {joinRef: textOf(join_ref), ref: textOf(ref), topic, event, payload: isObject ? payload : {}};
  } catch {
    return null;
  }
}

export type Answer = Omit<Message, 'payload'> & {payload: object};

export function writeMessage({joinRef, ref, topic, event, payload}: Answer, version: Version): string {
  return JSON.stringify(
    version === '1.0.0' ? {join_ref: joinRef, ref, topic, event, payload} : [joinRef, ref, topic, event, payload],
  );
}

const textOf = (ref: unknown) => (ref === null || ref === undefined ? null : String(ref));

function named([join_ref, ref, topic, event, payload]: unknown[]) {
  return {join_ref, ref, topic, event, payload};
}

/** Clients of version 2.0.0 send broadcasts as one byte of kind, five lengths, the encoding, and the parts one after the other. */
function readPushedBroadcast(frame: Buffer): Message | null {
  if (frame[0] !== PUSHED_BROADCAST || frame[6] !== JSON_PAYLOAD) return null;
  let end = 7;
  const parts = [...frame.subarray(1, 6)].map(length => {
    end += length;
    return frame.toString('utf8', end - length, end);
  });
  const [joinRef = '', ref = '', topic = '', event = ''] = parts;
  const payload = JSON.parse(frame.toString('utf8', end));
  return {joinRef, ref, topic, event: 'broadcast', payload: {type: 'broadcast', event, payload}};
}
