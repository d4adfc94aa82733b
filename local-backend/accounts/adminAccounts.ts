import type {PoolClient} from 'pg';
import {type Answer, json, type Request} from '../service.ts';
import {addressIn, type Fields, newPasswordIn, objectIn} from './fields.ts';
import {hashPassword} from './passwords.ts';
import {Refusal} from './refusal.ts';
import {addUser, publicUser} from './users.ts';

type Transaction = <T>(work: (client: PoolClient) => Promise<T>) => Promise<T>;

/** What the service key may do without a mail: make, read and delete accounts at /admin/users. */
export async function adminAccounts(request: Request, fields: Fields, transaction: Transaction): Promise<Answer> {
  if (request.caller.role !== 'service_role') throw new Refusal(403, 'not_admin', 'User not allowed');
  const [, id] = /^\/admin\/users\/([\da-f-]{36})$/.exec(request.path) ?? [];

  if (request.method === 'POST' && !id) {
    const email = addressIn(fields);
    const encrypted = fields.password === undefined ? null : await hashPassword(newPasswordIn(fields));
    const typed = objectIn(fields, 'user_metadata');
    return transaction(async client => {
      const added = await addUser(client, {email, encrypted, typed, confirmed: fields.email_confirm === true});
      return json(200, await publicUser(client, added));
    });
  }
  if (id && (request.method === 'GET' || request.method === 'DELETE')) {
    return transaction(async client => {
      const user = await publicUser(client, id);
      if (!user) throw new Refusal(404, 'user_not_found', 'User not found');
      if (request.method === 'DELETE') await client.query('delete from auth.users where id = $1', [id]);
      return json(200, user);
    });
  }
  throw new Refusal(404, 'validation_failed', 'The local backend has no such account service');
}
