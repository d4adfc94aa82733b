import type {DatabaseError, PoolClient} from 'pg';
import {Refusal} from './refusal.ts';

/** The columns of auth.users that the service works with. */
export interface User {
  id: string;
  email: string;
  encrypted_password: string | null;
  email_confirmed_at: Date | null;
}

/** The user as the client library reads it. */
export async function publicUser(client: PoolClient, id: string) {
  const {rows} = await client.query(
    `select u.id, u.aud, u.role, u.email, '' as phone, u.email_confirmed_at, u.email_confirmed_at as confirmed_at,
       u.confirmation_sent_at, u.recovery_sent_at, u.last_sign_in_at,
       u.raw_app_meta_data as app_metadata, u.raw_user_meta_data as user_metadata,
       coalesce((select jsonb_agg(to_jsonb(i) - 'id' || jsonb_build_object('identity_id', i.id, 'id', i.provider_id))
         from auth.identities i where i.user_id = u.id), '[]') as identities,
       u.created_at, u.updated_at, false as is_anonymous
     from auth.users u where u.id = $1`,
    [id],
  );
  return rows[0];
}

interface NewUser {
  email: string;
  /** The hash of the password. */
  encrypted: string | null;
  /** What the newcomer says about themselves; the schema makes the profile from it. */
  typed: Record<string, unknown>;
  confirmed: boolean;
}

export async function addUser(client: PoolClient, {email, encrypted, typed, confirmed}: NewUser): Promise<string> {
  const {rows} = await client
    .query(
      `insert into auth.users (email, encrypted_password, raw_user_meta_data, email_confirmed_at)
       values ($1, $2, $3, case when $4 then now() end) returning id`,
      [email, encrypted, typed, confirmed],
    )
    .catch(refuseNewUser);
  const {id} = rows[0];
  await client.query(
    `insert into auth.identities (user_id, provider_id, identity_data)
     values ($1::uuid, $1::text, jsonb_build_object('sub', $1::text, 'email', $2::text))`,
    [id, email],
  );
  return id;
}

function refuseNewUser(error: DatabaseError): never {
  if (error.constraint === 'users_email_key') taken(); // the same address a moment ago
  // A taken username is an everyday refusal; anything else is a fault in the schema that its developer wants to see
  if (error.code !== '23505') console.error('The schema refused a new account:', error.message);
  throw new Refusal(500, 'unexpected_failure', 'Database error saving new user');
}

export function taken(): never {
  throw new Refusal(422, 'user_already_exists', 'User already registered');
}
