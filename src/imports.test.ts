import {readdirSync, readFileSync} from 'node:fs';
import {dirname, join} from 'node:path';
import {opensScreen} from './testRoutes';

/** The folders of the app. Each is built on those of the lines before it and of its own line. A new one takes its place here. */
const order = [
  ['backend', 'data', 'kit'],
  ['account'],
  ['matches'],
  ['social'],
  ['admin'], // the parts of an operator's page; the pages themselves are in console
  ['help'],
  ['lessons'],
  ['polls'],
  ['predictions'],
  ['sharing'],
  ['stories'],
  ['chat'],
  ['courts'],
  ['market'],
  ['feed'],
  ['ranking'],
  ['profiles'],
  ['tournaments'],
  ['challenges'],
  ['board'],
  ['console'],
  ['shell'],
  ['routes'],
];
const placeOf = (folder: string) => order.findIndex(folders => folders.includes(folder));

/** The sources that members' phones run, each with its text. */
const sources = readdirSync(__dirname, {recursive: true, encoding: 'utf8'})
  .filter(file => /\.tsx?$/.test(file))
  .map(file => [file, readFileSync(join(__dirname, file), 'utf8')] as const);

test('imports point one way', () => {
  const wrong: string[] = [];
  for (const [file, text] of sources) {
    const [folder = '', ...inside] = file.split('/');
    if (!inside.length) continue;
    if (placeOf(folder) < 0) wrong.push(`${folder} has no place`);
    for (const [, path = ''] of text.matchAll(/(?:from|import|import\() ?'([@.][^']*)'/g)) {
      const [other = ''] = (path.startsWith('@/') ? path.slice(2) : join(dirname(file), path)).split('/');
      if (placeOf(other) > placeOf(folder)) wrong.push(`${file} imports from ${other}`);
    }
  }
  expect(wrong).toEqual([]);
});

test('every link leads to a screen', () => {
  const lost = sources
    .filter(([file]) => !file.startsWith('backend/') && !file.includes('.test.'))
    .flatMap(([file, text]) =>
      // in a text or a template that begins with a slash; what ends with one is completed by an id
      [...text.matchAll(/(?<=^|[^\w)\]}])(['"`])(\/.*?)\1/gm)]
        .map(([, , link = '']) => link.replace(/(.)\/$/, '$1/{id}'))
        .filter(link => !opensScreen(link))
        .map(link => `${file}: ${link}`),
    );
  expect(lost).toEqual([]);
});
