import {createHash, createHmac, randomBytes} from 'node:crypto';
import type {PoolClient} from 'pg';
import {signToken} from '../callers.ts';
import type {Backend} from '../service.ts';
import {settings} from '../settings.ts';
import {Refusal} from './refusal.ts';
import {publicUser} from './users.ts';

export const newToken = () => randomBytes(24).toString('base64url');
export const hashOf = (token: string) => createHash('sha256').update(token).digest('hex');

export function sessions({keys, url}: Backend) {
  /**
   * Each refresh token decides the next one. So a second tab, or a phone that lost the answer on the way,
   * gets the very same successor, though only hashes are stored.
   */
  const successorOf = (token: string) => createHmac('sha256', keys.tokenSecret).update(token).digest('base64url');

  async function tokens(client: PoolClient, userId: string, sessionId: string, refreshToken: string) {
    const user = await publicUser(client, userId);
    const now = Math.floor(Date.now() / 1000);
    const claims = {
      iss: `${url}/auth/v1`,
      sub: user.id,
      aud: user.aud,
      role: 'authenticated',
      email: user.email,
      phone: '',
      app_metadata: user.app_metadata,
      user_metadata: user.user_metadata,
      session_id: sessionId,
      aal: 'aal1',
      is_anonymous: false,
      iat: now,
      exp: now + settings.auth.jwt_expiry,
    };
    return {
      access_token: signToken(claims, keys.tokenSecret),
      token_type: 'bearer',
      expires_in: settings.auth.jwt_expiry,
      expires_at: claims.exp,
      refresh_token: refreshToken,
      user,
    };
  }

  return {
    async open(client: PoolClient, userId: string) {
      const refreshToken = newToken();
      await client.query('update auth.users set last_sign_in_at = now() where id = $1', [userId]);
      const {rows} = await client.query('insert into auth.sessions (user_id) values ($1) returning id', [userId]);
      await client.query('insert into auth.refresh_tokens (token, session_id, user_id) values ($1, $2, $3)', [
        hashOf(refreshToken),
        rows[0].id,
        userId,
      ]);
      return tokens(client, userId, rows[0].id, refreshToken);
    },

    /** Exchanges a refresh token. One that comes back long after its exchange was stolen: the caller must end that session. */
    async refresh(client: PoolClient, given: string) {
      const {rows: found} = await client.query(
        `select token.session_id, token.user_id, token.token,
           token.updated_at > now() - make_interval(secs => $2) as just_used
         from auth.refresh_tokens token join auth.sessions session on session.id = token.session_id
         where token.token = $1 for update of session`,
        [hashOf(given), settings.auth.refresh_token_reuse_interval],
      );
      if (!found[0]) {
        throw new Refusal(400, 'refresh_token_not_found', 'Invalid Refresh Token: Refresh Token Not Found');
      }
      const {session_id, user_id, token, just_used} = found[0];
      const {rows: newest} = await client.query(
        'select token, parent from auth.refresh_tokens where session_id = $1 and not revoked',
        [session_id],
      );
      const current = newest[0];
      let next = successorOf(given);
      if (current.token !== token) {
        if (current.parent !== token && !just_used) return {stolenFrom: session_id as string};
        while (hashOf(next) !== current.token) next = successorOf(next);
      } else {
        await client.query('update auth.refresh_tokens set revoked = true, updated_at = now() where token = $1', [
          token,
        ]);
        await client.query(
          'insert into auth.refresh_tokens (token, parent, session_id, user_id) values ($1, $2, $3, $4)',
          [hashOf(next), token, session_id, user_id],
        );
      }
      return tokens(client, user_id, session_id, next);
    },
  };
}
