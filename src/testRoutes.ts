import {readdirSync} from 'node:fs';
import {join} from 'node:path';

/** The addresses of the app's screens, each as a pattern. */
const routes = readdirSync(join(__dirname, 'routes'), {recursive: true, encoding: 'utf8'})
  .filter(file => /^[^_+]*\.tsx$/.test(file))
  .map(file =>
    file
      .replace(/\.tsx$/, '')
      .replace(/\(\w+\)\//g, '')
      .replace(/(^|\/)index$/, ''),
  )
  .map(route => new RegExp(`^/${route.replace(/\[\w+\]/g, '[^/]+')}/?$`));

/** Whether a link leads to a screen. Where something is filled in, `${…}` or {…}, any id may stand. */
export function opensScreen(link: string): boolean {
  const [path = ''] = link.replace(/\$?\{[^}]*\}/g, 'x').split('?');
  return routes.some(route => route.test(path));
}
