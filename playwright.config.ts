import {defineConfig} from '@playwright/test';

export default defineConfig({
  testDir: 'browser-tests',
  outputDir: '.local/browser-tests',
  // Long enough for a busy machine; only a failing test waits for it
  timeout: 180_000,
  expect: {timeout: 30_000},
  workers: process.env.CI ? 2 : 3,
  retries: 0,
  reporter: [['list'], ['json', {outputFile: process.env.TEST_REPORT ?? '.local/browser-tests.json'}]],
  use: {
    baseURL: process.env.TEST_ADDRESS,
    actionTimeout: 60_000, // or a click that cannot happen ends without a word of why
    ignoreHTTPSErrors: true,
    viewport: {width: 390, height: 844},
    deviceScaleFactor: 2,
    hasTouch: true,
    locale: 'tr-TR',
    timezoneId: 'Europe/Istanbul',
    screenshot: 'only-on-failure',
    launchOptions: {executablePath: process.env.TEST_BROWSER},
  },
});
