import {defineConfig} from '@playwright/test';

// Beside many others a test may wait long for its machine. Whoever runs a few wants to hear soon what is missing.
const patience = process.env.TEST_CHOSEN ? 10_000 : 60_000;

export default defineConfig({
  testDir: 'browser-tests',
  outputDir: '.local/browser-tests',
  // Long enough for a busy machine; only a failing test waits for it
  timeout: 180_000,
  expect: {timeout: Math.min(patience, 30_000)},
  workers: process.env.CI ? 2 : 3,
  retries: 0,
  reporter: [['list'], ['json', {outputFile: process.env.TEST_REPORT ?? '.local/browser-tests.json'}]],
  use: {
    baseURL: process.env.TEST_ADDRESS,
    actionTimeout: patience, // or a click that cannot happen ends without a word of why
    ignoreHTTPSErrors: true,
    viewport: {width: 390, height: 844},
    deviceScaleFactor: 2,
    hasTouch: true,
    locale: 'tr-TR',
    timezoneId: 'Europe/Istanbul',
    screenshot: 'only-on-failure',
    launchOptions: {executablePath: process.env.TEST_BROWSER, args: ['--use-fake-device-for-media-stream']},
  },
});
