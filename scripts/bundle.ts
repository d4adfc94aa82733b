// Bundles the app for a platform: `npm run bundle -- android`.
import {join} from 'node:path';
import {localFolder} from './serve.ts';
import {exportApp} from './website.ts';

const platform = process.argv[2] === 'web' ? 'web' : 'android';
const folder = join(localFolder, platform);
await exportApp(platform, folder);
console.log(`The app for ${platform} is bundled in ${folder}`);
