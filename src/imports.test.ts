import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';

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

test('imports point one way', () => {
  const wrong: string[] = [];
  for (const file of readdirSync(__dirname, {recursive: true, encoding: 'utf8'})) {
    const [folder = '', ...inside] = file.split('/');
    if (!inside.length || !/\.tsx?$/.test(file)) continue;
    if (placeOf(folder) < 0) wrong.push(`${folder} has no place`);
    for (const [, other = ''] of readFileSync(join(__dirname, file), 'utf8').matchAll(/from '@\/(\w+)\//g)) {
      if (placeOf(other) > placeOf(folder)) wrong.push(`${file} imports from ${other}`);
    }
  }
  expect(wrong).toEqual([]);
});
