import type {Answer} from '../service.ts';

export const escapeHtml = (text: string) => text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);

/** A small page in Pelto's dark dress. `body` is HTML. */
export function page(title: string, body: string): Answer {
  return {
    status: 200,
    headers: {
      'content-type': 'text/html; charset=utf-8',
      'cache-control': 'no-store',
      'referrer-policy': 'no-referrer',
    },
    body: `<!doctype html>
<html lang="tr">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title} · Pelto</title>
<style>
  :root { color-scheme: dark; font: 16px/1.5 system-ui, sans-serif; background: #0C1014; color: #FFFFFF; }
  body { max-width: 34rem; margin: 0 auto; padding: 2rem 1rem; }
  h1 { font-size: 1.75rem; line-height: 1.2; }
  h2 { font-size: 1.15rem; margin: .75rem 0 .25rem; }
  p { margin: .5rem 0; }
  a { color: #DDF400; }
  article { background: #16181D; border: 1px solid #2A2D33; border-radius: 16px; padding: 1rem 1.25rem; margin: 1rem 0; }
  header, small { color: #9A9DA1; font-size: .875rem; overflow-wrap: anywhere; }
  header strong { display: block; color: #FFFFFF; font-size: 1rem; }
  .button, article p > a:only-child { display: inline-block; background: #DDF400; color: #0C1014; font-weight: 700; text-decoration: none; border-radius: 999px; padding: .75rem 1.5rem; }
</style>
${body}
</html>
`,
  };
}
