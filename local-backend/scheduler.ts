import type {Database} from './database.ts';

const MINUTE = 60_000;

/** Runs the schema's scheduled work at the start of every minute, as the hosted project's scheduler does. */
export function startScheduler(database: Database): {stop(): void} {
  let timer: ReturnType<typeof setTimeout>;
  let stopped = false;
  let minute = 0;
  const wait = () => {
    if (stopped) return;
    const now = Date.now();
    minute = Math.max(minute + MINUTE, now - (now % MINUTE) + MINUTE); // a timer may ring a moment early
    timer = setTimeout(() => {
      runDueJobs(database, new Date(minute))
        .catch(error => console.error(`Scheduler: ${error.message}`))
        .finally(wait);
    }, minute - now);
  };
  wait();
  return {
    stop() {
      stopped = true;
      clearTimeout(timer);
    },
  };
}

async function runDueJobs(database: Database, now: Date) {
  const jobs = await database.query<{jobname: string; schedule: string; command: string}>(
    'select jobname, schedule, command from cron.job where active',
  );
  for (const job of jobs) {
    if (!isDue(job.schedule, now)) continue;
    await database.script(job.command).catch(error => console.error(`${job.jobname}: ${error.message}`));
  }
}

/** Whether a schedule such as "0 21 * * 1" (minute, hour, day, month, weekday; UTC) names this minute. */
function isDue(schedule: string, now: Date): boolean {
  const parts = [now.getUTCMinutes(), now.getUTCHours(), now.getUTCDate(), now.getUTCMonth() + 1, now.getUTCDay()];
  return schedule
    .trim()
    .split(/\s+/)
    .every((field, index) =>
      field.split(',').some(choice => {
        const [range = '*', step = '1'] = choice.split('/');
        const [from, to] = range === '*' ? [0, 59] : range.split('-').map(Number);
        const value = parts[index] as number;
        return (
          value >= (from as number) &&
          value <= (to ?? (from as number)) &&
          (value - (from as number)) % Number(step) === 0
        );
      }),
    );
}
