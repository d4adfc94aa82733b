import {readdirSync, readFileSync} from 'node:fs';
import {extname, join} from 'node:path';
import {gzipSync} from 'node:zlib';
import {buildApps} from './tools/buildApps.ts';
import type {Measure} from './tools/measure.ts';

const code = new Set(['.js', '.css', '.hbc']);

/** The program alone, without pictures, sounds and fonts. */
function programIn(folder: string): Buffer {
  const files = readdirSync(folder, {recursive: true, encoding: 'utf8'}).filter(file => code.has(extname(file)));
  return Buffer.concat(files.map(file => readFileSync(join(folder, file))));
}

const bundleSize = (name: string, platform: 'web' | 'android'): Measure => ({
  name,
  goal: '',
  async run(context) {
    await buildApps(context, platform);
    const [pelto, empty] = [context.apps.pelto, context.apps.empty].map(app => {
      const program = programIn(join(app, platform));
      return {whole: program.length / 1e6, packed: gzipSync(program).length / 1e6};
    });
    if (!pelto || !empty) throw new Error('Two apps are needed');
    const size = ({whole, packed}: typeof pelto) => `${whole.toFixed(1)} MB (${packed.toFixed(2)} MB packed)`;
    return {result: `${size(pelto)}, an empty app ${size(empty)}`};
  },
});

export default [bundleSize('Size in the browser', 'web'), bundleSize('Size on Android', 'android')];
