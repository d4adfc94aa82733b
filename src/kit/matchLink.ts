import {APP_SHARE_URL} from '@/backend/settings';

/** The link under which a listing is shared; without an id it is the site itself. */
export const matchLink = (id?: string | null) =>
  id ? `${APP_SHARE_URL}/ilan/?id=${encodeURIComponent(id)}` : APP_SHARE_URL;
