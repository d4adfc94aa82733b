import {mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {basename, join} from 'node:path';
import {exportApp} from '../../website.ts';
import type {Context} from './measure.ts';

const built = new Map<string, Promise<void>>();

/** Bundles Pelto and, with the same tools, an app of one button. */
export function buildApps({apps}: Context, platform: 'web' | 'android'): Promise<void> {
  const earlier = built.get(platform);
  if (earlier) return earlier;
  const building = (async () => {
    await exportApp(platform, join(apps.pelto, platform));
    const project = emptyProject();
    await exportApp(platform, join(apps.empty, platform), project);
    rmSync(project, {recursive: true});
  })();
  built.set(platform, building);
  return building;
}

function emptyProject(): string {
  const folder = mkdtempSync(join(tmpdir(), 'empty-app-'));
  const routes = basename(folder); // the bundler remembers files by the name of this folder, and would take another run's
  mkdirSync(join(folder, routes));
  const write = (file: string, text: string) => writeFileSync(join(folder, file), text);
  symlinkSync(join(import.meta.dirname, '../../../node_modules'), join(folder, 'node_modules'));
  write('package.json', JSON.stringify({name: 'empty', version: '1.0.0', main: 'expo-router/entry'}));
  const expo = {
    name: 'Empty',
    slug: 'empty',
    scheme: 'empty',
    platforms: ['android', 'web'],
    android: {package: 'com.example.empty'},
    web: {bundler: 'metro', output: 'single'},
    plugins: [['expo-router', {root: `./${routes}`, sitemap: false}]],
    experiments: {reactCompiler: true},
  };
  write('app.json', JSON.stringify({expo}));
  write(
    join(routes, 'index.tsx'),
    `import {Pressable, Text} from 'react-native';
     export default () => <Pressable role="button"><Text>Empty</Text></Pressable>;`,
  );
  return folder;
}
