import {randomUUID} from 'node:crypto';
import type {DatabaseError, PoolClient} from 'pg';
import type {Caller} from '../database.ts';
import {type Answer, type Backend, json, type Request, type Service} from '../service.ts';
import {settings} from '../settings.ts';
import {adminAccounts} from './adminAccounts.ts';
import {addressIn, type Fields, fieldsOf, newPasswordIn, objectIn, text} from './fields.ts';
import {limit} from './limit.ts';
import {allowedAddress, isLinkType, type LinkType, mailLink, spendLink} from './links.ts';
import {hashPassword, isPassword} from './passwords.ts';
import {Refusal} from './refusal.ts';
import {sessions} from './sessions.ts';
import {addUser, publicUser, taken, type User} from './users.ts';

const SERVICE: Caller = {role: 'supabase_auth_admin', claims: {role: 'supabase_auth_admin'}};

type Handler = (fields: Fields, request: Request) => Promise<Answer>;

/** Accounts and sessions. */
export function accountsService(backend: Backend): Service {
  const {open, refresh} = sessions(backend);
  const wrongPasswords = limit(20);
  const wrongPasswordsFromOneAddress = limit(300);
  const mails = limit(10);

  const transaction = <T>(work: (client: PoolClient) => Promise<T>) => backend.database.transaction(SERVICE, work);

  async function findUser(email: string): Promise<User | undefined> {
    const rows = await backend.database.query<User>(
      'select id, email, encrypted_password, email_confirmed_at from auth.users where email = $1',
      [email],
    );
    return rows[0];
  }

  function limitMails(email: string) {
    if (!mails.take(email)) throw new Refusal(429, 'over_email_send_rate_limit', 'email rate limit exceeded');
  }

  const signUp: Handler = async (fields, {query}) => {
    if (!settings.auth.enable_signup || !settings.auth.email.enabled) {
      throw new Refusal(422, 'signup_disabled', 'Signups not allowed for this instance');
    }
    const confirms = settings.auth.email.enable_confirmations;
    const email = addressIn(fields);
    const password = newPasswordIn(fields);
    const typed = objectIn(fields, 'data');
    const encrypted = await hashPassword(password);
    if (confirms) limitMails(email);

    const known = await findUser(email);
    if (known?.email_confirmed_at || (known && !confirms)) return confirms ? json(200, strangerLike(email)) : taken();
    // Someone who signs up again before confirming gets a new mail, but changes nothing: they may be someone else.
    if (known) {
      return transaction(async client => {
        await mailLink(backend, client, known, 'signup', query.get('redirect_to'));
        return json(200, await publicUser(client, known.id));
      });
    }
    return transaction(async client => {
      const id = await addUser(client, {email, encrypted, typed, confirmed: !confirms});
      if (!confirms) return json(200, await open(client, id));
      await mailLink(backend, client, {id, email}, 'signup', query.get('redirect_to'));
      return json(200, await publicUser(client, id));
    });
  };

  const signIn: Handler = async (fields, {address}) => {
    const email = text(fields.email).trim().toLowerCase();
    const password = text(fields.password);
    // Counted before the slow comparison: many guesses at once are not one guess
    if (!wrongPasswordsFromOneAddress.take(address) || !wrongPasswords.take(`${address} ${email}`)) {
      throw new Refusal(429, 'over_request_rate_limit', 'Request rate limit reached');
    }
    const user = await findUser(email);
    const right = await isPassword(password, user?.encrypted_password);
    if (!user || !right) {
      throw new Refusal(400, 'invalid_credentials', 'Invalid login credentials');
    }
    wrongPasswordsFromOneAddress.giveBack(address);
    wrongPasswords.giveBack(`${address} ${email}`);
    if (!user.email_confirmed_at) throw new Refusal(400, 'email_not_confirmed', 'Email not confirmed');
    return json(200, await transaction(client => open(client, user.id)));
  };

  const exchange: Handler = async fields => {
    const result = await transaction(client => refresh(client, text(fields.refresh_token)));
    if (!('stolenFrom' in result)) return json(200, result);
    await transaction(client => client.query('delete from auth.sessions where id = $1', [result.stolenFrom]));
    throw new Refusal(400, 'refresh_token_already_used', 'Invalid Refresh Token: Already Used');
  };

  const readUser: Handler = (_, {caller}) =>
    transaction(async client => {
      const {userId} = await sessionOf(client, caller);
      return json(200, await publicUser(client, userId));
    });

  const changeUser: Handler = async (fields, {caller}) => {
    if (fields.email || fields.phone) {
      throw new Refusal(400, 'validation_failed', 'The local backend does not change addresses');
    }
    const typed = objectIn(fields, 'data');
    const removed = Object.keys(typed).filter(key => typed[key] === null);
    const {userId, sessionId} = await transaction(client => sessionOf(client, caller));
    let encrypted: string | null = null;
    if (fields.password !== undefined) {
      const password = newPasswordIn(fields);
      const [user] = await backend.database.query<User>('select encrypted_password from auth.users where id = $1', [
        userId,
      ]);
      if (await isPassword(password, user?.encrypted_password)) {
        throw new Refusal(422, 'same_password', 'New password should be different from the old password.');
      }
      encrypted = await hashPassword(password);
    }
    return transaction(async client => {
      await client.query(
        `update auth.users set raw_user_meta_data = (coalesce(raw_user_meta_data, '{}') || $2) - $3::text[],
           encrypted_password = coalesce($4, encrypted_password),
           recovery_token = case when $4::text is null then recovery_token else '' end, updated_at = now()
         where id = $1`,
        [userId, typed, removed, encrypted],
      );
      // Whoever knew the old password is out
      if (encrypted) {
        await client.query('delete from auth.sessions where user_id = $1 and id <> $2', [userId, sessionId]);
      }
      return json(200, await publicUser(client, userId));
    });
  };

  const signOut: Handler = (_, {caller, query}) =>
    transaction(async client => {
      const {userId, sessionId} = await sessionOf(client, caller);
      await client.query(
        `delete from auth.sessions where user_id = $1
           and case $3 when 'local' then id = $2 when 'others' then id <> $2 else true end`,
        [userId, sessionId, query.get('scope')],
      );
      return {status: 204};
    });

  /** Asks for a mail. The answer is the same whether or not the address has an account. */
  const askForMail =
    (type: LinkType): Handler =>
    async (fields, {query}) => {
      const email = addressIn(fields);
      limitMails(email);
      const user = await findUser(email);
      if (user && !(type === 'signup' && user.email_confirmed_at)) {
        await transaction(client => mailLink(backend, client, user, type, query.get('redirect_to')));
      }
      return json(200, {});
    };

  const resend: Handler = (fields, request) => {
    if (fields.type !== 'signup') throw new Refusal(400, 'validation_failed', 'Missing one of these types: signup');
    return askForMail('signup')(fields, request);
  };

  /** Opens a link from a mail: on to its address, with the new session or the error after "#". */
  const followLink: Handler = async (_, {query}) => {
    const type = query.get('type');
    const result = await transaction(async client => {
      const userId = isLinkType(type) && (await spendLink(client, type, query.get('token') ?? ''));
      return userId ? open(client, userId) : null;
    });
    const fragment = new URLSearchParams(
      result
        ? {
            access_token: result.access_token,
            expires_at: String(result.expires_at),
            expires_in: String(result.expires_in),
            refresh_token: result.refresh_token,
            token_type: result.token_type,
            type: type as LinkType,
          }
        : {
            error: 'access_denied',
            error_code: 'otp_expired',
            error_description: 'Email link is invalid or has expired',
          },
    );
    const location = `${allowedAddress(query.get('redirect_to'), backend.url)}#${fragment}`;
    return {status: 303, headers: {location, 'cache-control': 'no-store'}};
  };

  const handlers: Record<string, Handler> = {
    'POST /signup': signUp,
    'POST /token?password': signIn,
    'POST /token?refresh_token': exchange,
    'GET /user': readUser,
    'PUT /user': changeUser,
    'POST /logout': signOut,
    'POST /recover': askForMail('recovery'),
    'POST /resend': resend,
    'GET /verify': followLink,
    'GET /health': async () => json(200, {name: 'Pelto accounts', description: 'Local accounts service'}),
    'GET /settings': async () =>
      json(200, {
        external: {email: true},
        disable_signup: !settings.auth.enable_signup,
        mailer_autoconfirm: !settings.auth.email.enable_confirmations,
      }),
  };

  return async request => {
    const grant = request.path === '/token' ? `?${request.query.get('grant_type')}` : '';
    const handler = handlers[`${request.method} ${request.path}${grant}`];
    try {
      const fields = request.method === 'GET' ? {} : fieldsOf(request.body);
      if (request.path.startsWith('/admin/')) return await adminAccounts(request, fields, transaction);
      if (!handler) throw new Refusal(404, 'validation_failed', 'The local backend has no such account service');
      return await handler(fields, request);
    } catch (error) {
      if (error instanceof Refusal) return error.answer();
      // Text that the database cannot hold, such as a zero character
      if ((error as DatabaseError).code?.startsWith('22'))
        return new Refusal(400, 'validation_failed', 'Invalid text').answer();
      throw error;
    }
  };
}

/** The user and session behind a token. A session that has ended is refused, though its token may not have run out. */
async function sessionOf(client: PoolClient, {role, claims}: Caller) {
  if (role !== 'authenticated') {
    throw new Refusal(401, 'no_authorization', 'This endpoint requires a valid Bearer token');
  }
  const {rows} = await client.query('select id, user_id from auth.sessions where id = $1 and user_id = $2', [
    claims.session_id,
    claims.sub,
  ]);
  if (!rows[0]) {
    throw new Refusal(403, 'session_not_found', 'Session from session_id claim in JWT does not exist');
  }
  return {sessionId: rows[0].id as string, userId: rows[0].user_id as string};
}

/** What a sign-up with a known address gets while addresses are confirmed: a user without identities, who doesn't exist. */
function strangerLike(email: string) {
  const now = new Date().toISOString();
  return {
    id: randomUUID(),
    aud: 'authenticated',
    role: '',
    email,
    phone: '',
    confirmation_sent_at: now,
    app_metadata: {provider: 'email', providers: ['email']},
    user_metadata: {},
    identities: [],
    created_at: now,
    updated_at: now,
    is_anonymous: false,
  };
}
