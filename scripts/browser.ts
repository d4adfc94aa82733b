import {execFileSync} from 'node:child_process';
import {accessSync, constants, existsSync} from 'node:fs';
import {delimiter, join} from 'node:path';
import {chromium} from '@playwright/test';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const macChrome = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

function installed(): string | undefined {
  const places = (process.env.PATH ?? '').split(delimiter).flatMap(folder => names.map(name => join(folder, name)));
  return [process.env.CHROME_PATH ?? '', ...places, macChrome, chromium.executablePath()].find(isProgram);
}

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return existsSync(file);
  } catch {
    return false;
  }
}

/** The Chromium or Chrome of this machine; without one, Debian's package or the test tool's own download is installed. */
export function findBrowser(): string {
  const found = installed();
  if (found) return found;
  console.log('Installing a browser for the tests …');
  const run = (command: string, ...args: string[]) =>
    execFileSync(command, args, {stdio: ['ignore', 'ignore', 'inherit']});
  try {
    run('apt-get', 'update', '-qq');
    run('apt-get', 'install', '-y', '-qq', 'chromium');
  } catch {
    run(process.execPath, join(import.meta.dirname, '..', 'node_modules/playwright/cli.js'), 'install', 'chromium');
  }
  const browser = installed();
  if (!browser) throw new Error('No browser could be installed. Set CHROME_PATH to a Chromium or Chrome.');
  return browser;
}
