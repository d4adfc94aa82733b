import {type PushMessage, sendPushes} from '../../supabase/functions/push/sendPushes.ts';
import {escapeHtml, page} from '../accounts/page.ts';
import type {Caller} from '../database.ts';
import {type Backend, json, type Service} from '../service.ts';

const SHOWN = 100;
const SENDER: Caller = {role: 'service_role', claims: {role: 'service_role'}};
const time = new Intl.DateTimeFormat('tr-TR', {dateStyle: 'medium', timeStyle: 'medium'});

/** Runs the hosted project's push sender every two seconds. Its messages go no further than a page where one reads them. */
export function openPushes({database}: Backend): {service: Service; close(): void} {
  const sent: {at: Date; message: PushMessage}[] = [];
  const call = async (name: string, parameters: object = {}) => {
    const names = Object.keys(parameters);
    const sql = `select * from public.${name}(${names.map((parameter, index) => `${parameter} => $${index + 1}`)})`;
    const {rows} = await database.transaction(SENDER, client => client.query(sql, Object.values(parameters)));
    return rows;
  };
  const keep = async (operation: string, body: unknown) => {
    if (operation === 'getReceipts') return {};
    const messages = body as PushMessage[];
    sent.unshift(...messages.map(message => ({at: new Date(), message})));
    sent.length = Math.min(sent.length, SHOWN);
    return messages.map(() => ({}));
  };

  let timer: ReturnType<typeof setTimeout>;
  let running = Promise.resolve();
  const wait = () => {
    timer = setTimeout(() => {
      running = sendPushes(call, keep).then(wait, error => {
        console.error(`Pushes: ${error.message}`);
        wait();
      });
    }, 2000);
  };
  wait();

  return {
    async service({method, path}) {
      if (path !== '/' || !['GET', 'HEAD'].includes(method)) return json(404, {message: 'Not found'});
      const [waiting] = await database.query<{count: string}>('select count(*) from private.pushes');
      return page(
        'Telefon bildirimleri',
        `<h1>Telefon bildirimleri</h1>
<p><small>Telefonlara gidecek bildirimler burada durur, kimseye gitmez. 23:00 ile 09:00 arasındakiler sabahı bekler.
Bekleyen: ${waiting?.count}</small></p>
${sent.map(({at, message}) => article(at, message)).join('\n') || '<p>Henüz bildirim yok.</p>'}`,
      );
    },
    async close() {
      clearTimeout(timer);
      await running;
      clearTimeout(timer);
    },
  };
}

const article = (at: Date, {to, title, body, data}: PushMessage) => `<article>
<header><strong>${escapeHtml(title)}</strong>${escapeHtml(to)} · ${time.format(at)}</header>
<p>${escapeHtml(body)}</p>
${data.link ? `<p><a href="${escapeHtml(data.link)}">${escapeHtml(data.link)}</a></p>` : ''}
</article>`;
