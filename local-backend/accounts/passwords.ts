import {randomUUID} from 'node:crypto';
import {compare, hash, truncates} from 'bcryptjs';

const COST = 10;

/** Compared with when there is no account, so that the time an answer takes doesn't tell who has one. */
const nobodys = hash(randomUUID(), COST);

export const hashPassword = (password: string) => hash(password, COST);

export async function isPassword(password: string, encrypted: string | null | undefined): Promise<boolean> {
  const same = await compare(password, encrypted || (await nobodys));
  return same && !!encrypted && !truncates(password);
}
