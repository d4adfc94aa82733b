/** @jest-environment node */
import {readdirSync, readFileSync} from 'node:fs';
import {join} from 'node:path';
import {transformFileSync} from '@babel/core';

/** What a phone's build makes for the engine in which its animations and gestures run, as it stands in the built file. */
const MADE = /code:\s*"function (?:(\w+)_)?\w+Tsx?\d+((?:[^"\\]|\\.)*)"/g;
const ENGINE = /import (?:\w+, )?\{([^}]+)\} from 'react-native-(?:reanimated|worklets)'/g;

// A browser has one engine for all, and never complains.
test('animations and gestures call only what was made for their engine', () => {
  const made = new Set<string>();
  const calls: {file: string; name: string}[] = [];
  const left: string[] = [];
  for (const file of readdirSync(__dirname, {recursive: true, encoding: 'utf8'})) {
    if (!/^(?!.*\.(web|test)\.).*\.tsx?$/.test(file)) continue;
    const source = readFileSync(join(__dirname, file), 'utf8');
    if (!/react-native-(reanimated|worklets|gesture)|'worklet'/.test(source)) continue;
    const own = [...source.matchAll(ENGINE)].flatMap(([, names = '']) => names.split(/[\s,]+/));
    const built = transformFileSync(join(__dirname, file), {caller: {name: 'metro', platform: 'android'} as never});
    // Without a word the build converts only what is chained on the gesture where it is made.
    if (source.includes('Gesture.')) left.push(...(built?.code?.match(/\.on[A-Z]\w+\((\w+|\([^()]*\))=>/g) ?? []));
    for (const [, name, code = ''] of built?.code?.matchAll(MADE) ?? []) {
      if (name) made.add(name);
      const used = /const\{([^}]+)\}=this\.__closure/.exec(code)?.[1]?.split(',') ?? [];
      const called = used.filter(one => new RegExp(`(?<![\\w.$])${one}\\(`).test(code));
      calls.push(...called.filter(one => !own.includes(one)).map(one => ({file, name: one})));
    }
  }
  expect(made).toContain('nearestTab');
  expect(left).toEqual([]);
  expect(calls.filter(({name}) => !made.has(name))).toEqual([]);
});
