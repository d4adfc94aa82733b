import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import type {PoolClient} from 'pg';
import type {Backend} from '../service.ts';
import {settings, supabaseFolder} from '../settings.ts';
import {storeMail} from './mails.ts';
import {escapeHtml} from './page.ts';
import {hashOf, newToken} from './sessions.ts';

/** What a mailed link does, by the name it has in the link, and where auth.users keeps it. */
const columns = {signup: 'confirmation', recovery: 'recovery'} as const;
export type LinkType = keyof typeof columns;
export const isLinkType = (type: unknown): type is LinkType => type === 'signup' || type === 'recovery';

/** Mails the user a link that works once. It replaces the one mailed before. */
export async function mailLink(
  {folder, url}: Backend,
  client: PoolClient,
  user: {id: string; email: string},
  type: LinkType,
  redirectTo: string | null,
) {
  const column = columns[type];
  const token = newToken();
  await client.query(`update auth.users set ${column}_token = $2, ${column}_sent_at = now() where id = $1`, [
    user.id,
    hashOf(token),
  ]);
  const {subject, content_path} = settings.auth.email.template[column];
  const query = new URLSearchParams({token, type, redirect_to: allowedAddress(redirectTo, url)});
  const link = `${url}/auth/v1/verify?${query}`;
  const html = readFileSync(join(supabaseFolder, '..', content_path), 'utf8');
  storeMail(folder, {
    to: user.email,
    subject,
    sentAt: new Date().toISOString(),
    html: html.replaceAll('{{ .ConfirmationURL }}', escapeHtml(link)),
    link,
  });
}

/** Uses a link up and gives the id of its user; null when it was used, replaced or is too old. Either link proves the address. */
export async function spendLink(client: PoolClient, type: LinkType, token: string): Promise<string | null> {
  const column = columns[type];
  const {rows} = await client.query(
    `update auth.users set ${column}_token = '', email_confirmed_at = coalesce(email_confirmed_at, now())
     where ${column}_token = $1 and ${column}_sent_at > now() - make_interval(secs => $2) returning id`,
    [hashOf(token), settings.auth.email.otp_expiry],
  );
  return rows[0]?.id ?? null;
}

/**
 * Where a link may lead in the end: the addresses in the settings and the site's own pages, else the site's first page.
 * The site is not on this machine, so the backend's own address stands for it.
 */
export function allowedAddress(wanted: string | null, home: string): string {
  if (wanted && URL.canParse(wanted)) {
    const {origin, pathname, search} = new URL(wanted);
    if (origin === home || origin === new URL(settings.auth.site_url).origin) return `${home}${pathname}${search}`;
    if (settings.auth.additional_redirect_urls.includes(wanted)) return wanted;
  }
  return `${home}/`;
}
