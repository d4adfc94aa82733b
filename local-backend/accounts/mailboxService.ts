import {type Backend, json, type Service} from '../service.ts';
import {type Mail, storedMails} from './mails.ts';
import {escapeHtml, page} from './page.ts';

const SHOWN = 50;
const time = new Intl.DateTimeFormat('tr-TR', {dateStyle: 'medium', timeStyle: 'short'});

/** The page that shows every mail the backend would have sent. */
export function mailboxService({folder, url}: Backend): Service {
  return async ({method, path, query}) => {
    if (method !== 'GET' && method !== 'HEAD') return json(405, {message: 'The mailbox is only read'});
    if (path === '/messages.json') {
      const to = query.get('to')?.trim().toLowerCase();
      const mails = [...storedMails(folder)].filter(mail => !to || mail.to === to);
      // Other sites must not read the links, though they may call the rest of the backend
      return json(200, mails, {'access-control-allow-origin': url, 'cache-control': 'no-store'});
    }
    if (path !== '/') return json(404, {message: 'Not found'});
    const articles: string[] = [];
    for (const mail of storedMails(folder)) {
      if (articles.push(article(mail, url)) === SHOWN) break;
    }
    const answer = page(
      'Posta kutusu',
      `<h1>Posta kutusu</h1>
<p><small>Bu bilgisayardaki Pelto'nun gönderdiği e-postalar burada durur, kimseye gitmez.</small></p>
${articles.join('\n') || '<p>Henüz e-posta yok.</p>'}`,
    );
    return {...answer, headers: {...answer.headers, 'access-control-allow-origin': url}};
  };
}

function article({to, subject, sentAt, html, link}: Mail, url: string): string {
  return `<article>
<header><strong>${escapeHtml(subject)}</strong>${escapeHtml(to)} · ${time.format(new Date(sentAt))}</header>
${inBrowser(html, link, url)}
</article>`;
}

/** A link into the phone's app opens nothing on a computer, so here it leads to the same screen of the browser's app. */
function inBrowser(html: string, link: string, url: string): string {
  const address = new URL(link);
  const [, screen] = /^pelto:\/\/(.*)$/.exec(address.searchParams.get('redirect_to') ?? '') ?? [];
  if (screen === undefined) return html;
  const asMailed = escapeHtml(link);
  address.searchParams.set('redirect_to', `${url}/${screen}`);
  return `${html.replaceAll(asMailed, escapeHtml(address.href))}
<p><small><a href="${asMailed}">Telefondaki uygulamada aç</a></small></p>`;
}
