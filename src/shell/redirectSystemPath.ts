import {APP_SHARE_URL} from '@/backend/settings';

const ON_SITE = new URL(APP_SHARE_URL).host;

/** Turns a link to the product's site into the app's route for the same listing or poll; any other link passes unchanged. */
export function redirectSystemPath({path}: {path: string; initial: boolean}): string {
  if (!path.includes(ON_SITE) && !/^\/?ilan\/?(\?|$)/.test(path)) return path;
  try {
    const url = new URL(path, `${APP_SHARE_URL}/`);
    if (!url.pathname.startsWith('/ilan')) return path;
    const poll = url.searchParams.get('anket');
    if (poll) return `/poll/${encodeURIComponent(poll)}`;
    const listing = url.searchParams.get('id') ?? decodeURIComponent(/^\/ilan\/([^/]+)/.exec(url.pathname)?.[1] ?? '');
    return listing ? `/ilan/${encodeURIComponent(listing)}` : '/matches';
  } catch {
    return path;
  }
}
