import type {MemberDatabase} from './asMember';

/** DD.MM.YYYY in Türkiye, some days from now. */
export const dayIn = (days: number) =>
  new Date(Date.now() + days * 86_400_000).toLocaleDateString('tr-TR', {
    timeZone: 'Europe/Istanbul',
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
  });

const INPUTS = ['city', 'district', 'format', 'date', 'slots', 'venue', 'note', 'hours'] as const;
export type PollInput = Partial<Record<(typeof INPUTS)[number], unknown>>;

/** The call that opens a poll for tomorrow evening, with what the test changes. */
export function pollCall(changed: PollInput = {}): [sql: string, values: unknown[]] {
  const input = {
    city: 'İstanbul',
    district: 'Kadıköy',
    format: 'Tekler',
    date: dayIn(1),
    slots: ['19:00', '20:00', '21:00'],
    venue: null,
    note: null,
    hours: null,
    ...changed,
  };
  return ['select create_match_poll($1, $2, $3, $4, $5, $6, $7, $8) as id', INPUTS.map(name => input[name])];
}

/** Opens a poll as this member, who stays the one who asks. */
export async function openPoll(db: MemberDatabase, owner: string, changed?: PollInput): Promise<string> {
  await db.as('schema');
  await db.query("update profiles set avatar_url = 'https://localhost/photo.jpg'");
  await db.as(owner);
  const [poll] = await db.query(...pollCall(changed));
  return poll.id;
}
