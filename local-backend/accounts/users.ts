import type {PoolClient} from 'pg';

/** The columns of auth.users that the service works with. */
export interface User {
  id: string;
  email: string;
  encrypted_password: string | null;
  email_confirmed_at: Date | null;
  raw_app_meta_data: Record<string, unknown>;
  raw_user_meta_data: Record<string, unknown>;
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
