import {spawnSync} from 'node:child_process';
import {existsSync} from 'node:fs';
import {delimiter, join} from 'node:path';
import {chromium} from '@playwright/test';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const macChrome = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

function installed(): string | undefined {
  const places = (process.env.PATH ?? '').split(delimiter).flatMap(folder => names.map(name => join(folder, name)));
  return [process.env.CHROME_PATH ?? '', ...places, macChrome, chromium.executablePath()].find(works);
}

/** Ubuntu's package is a script that only tells where else to get the browser, so it has to answer. */
const works = (file: string) => existsSync(file) && spawnSync(file, ['--version']).status === 0;

/** The Chromium or Chrome of this machine; without one, Debian's package or the test tool's own download is installed. */
export function findBrowser(): string {
  const found = installed();
  if (found) return found;
  console.log('Installing a browser for the tests …');
  const asRoot = process.getuid?.() === 0;
  const run = (command: string, ...args: string[]) =>
    spawnSync(command, args, {stdio: ['ignore', 'ignore', 'inherit']}).status === 0;
  const packaged = asRoot && run('apt-get', 'update', '-qq') && run('apt-get', 'install', '-y', '-qq', 'chromium');
  let browser = packaged && installed();
  if (!browser) {
    const playwright = join(import.meta.dirname, '..', 'node_modules/playwright/cli.js');
    run(process.execPath, playwright, 'install', ...(asRoot ? ['--with-deps'] : []), 'chromium');
    browser = installed();
  }
  if (!browser) throw new Error('No browser could be installed. Set CHROME_PATH to a Chromium or Chrome.');
  return browser;
}
