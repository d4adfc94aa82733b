// The browser tests, on the built app with its sample members. Takes the test tool's own arguments.
import {join} from 'node:path';
import {findBrowser} from './browser.ts';
import {runTool} from './runTool.ts';
import {localFolder} from './serve.ts';
import {startTestBackend} from './testBackend.ts';
import {buildWebsite, website} from './website.ts';

const browser = findBrowser();
const folder = join(localFolder, 'web');
await buildWebsite(folder);
const backend = await startTestBackend({website: website(folder)});
const chosen = process.argv.slice(2);
const passed = await runTool('@playwright/test/cli.js', ['test', ...chosen], {
  NODE_EXTRA_CA_CERTS: backend.ca,
  TEST_ADDRESS: backend.url,
  TEST_DATABASE: backend.database,
  TEST_BROWSER: browser,
  TEST_CHOSEN: chosen.join(' '),
});
await backend.stop();
process.exit(passed ? 0 : 1);
