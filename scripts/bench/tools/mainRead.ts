import type {SupabaseClient} from '@supabase/supabase-js';
import {memberId} from './addMembers.ts';
import {type Measure, median, TENFOLD, tenfold} from './measure.ts';
import {memberClient} from './memberClient.ts';

const TIMES = 40;
export const READER = 1234;

type Read = (client: SupabaseClient, me: string) => PromiseLike<{data: unknown; error: {message: string} | null}>;

/** A read that a screen of the app waits for, sent as the app sends it. */
export function mainRead(name: string, read: Read): Measure {
  const timed = async (client: SupabaseClient) => {
    const start = performance.now();
    const {data, error} = await read(client, memberId(READER));
    if (error || !data || (Array.isArray(data) && data.length === 0))
      throw new Error(`${name}: ${error?.message ?? 'nothing was found'}`);
    return performance.now() - start;
  };
  return {
    name,
    goal: TENFOLD,
    async run({few, many}) {
      const small = {client: await memberClient(few, READER), times: [] as number[]};
      const large = {client: await memberClient(many, READER), times: [] as number[]};
      // In turns, so that a moment in which the machine is busy counts for both; the first ones only warm up
      for (let round = -5; round < TIMES; round++) {
        for (const {client, times} of [small, large]) {
          const time = await timed(client);
          if (round >= 0) times.push(time);
        }
      }
      return tenfold(median(small.times), median(large.times));
    },
  };
}
