// Everything that must hold before a change lands, and one line that counts it.
import {mkdtempSync, readFileSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {runTool} from './runTool.ts';
import {localFolder} from './serve.ts';
import {buildWebsite} from './website.ts';

const reports = mkdtempSync(join(tmpdir(), 'pelto-reports-'));
let passed = 0;
let failed = 0;

function count(good: number, bad: number) {
  passed += good;
  failed += bad;
}

async function check(name: string, script: string, args: string[] = []) {
  const good = await runTool(script, args);
  console.log(`${good ? '✓' : '✗'} ${name}`);
  count(good ? 1 : 0, good ? 0 : 1);
}

/** Adds a test run's own count; a run that ended badly without a failed test counts as one failure. */
async function tests(
  script: string,
  args: string[],
  report: string,
  read: (report: string) => [good: number, bad: number],
) {
  const file = join(reports, report);
  const ended = await runTool(script, args, {TEST_REPORT: file});
  let [good, bad] = [0, 0];
  try {
    [good, bad] = read(readFileSync(file, 'utf8'));
  } catch {
    // no report: the run never came to its tests
  }
  count(good, bad || (ended ? 0 : 1));
}

// The browser tests need the app, whose building leaves room for the checks. Where it fails, they try again and say why.
const built = buildWebsite(join(localFolder, 'web')).catch(() => {});
await check('types', 'typescript/bin/tsc');
await check('lint', '@biomejs/biome/bin/biome', ['check']);
await check('the client knows the schema', 'types.ts', ['--check']);
await built;
await tests('unit.ts', ['--json', `--outputFile=${join(reports, 'unit.json')}`], 'unit.json', report => {
  const {numPassedTests, numFailedTests, numRuntimeErrorTestSuites} = JSON.parse(report);
  return [numPassedTests, numFailedTests + numRuntimeErrorTestSuites];
});
await tests('browser-tests.ts', [], 'browser.json', report => {
  const {expected, unexpected, flaky} = JSON.parse(report).stats;
  return [expected + flaky, unexpected];
});

rmSync(reports, {recursive: true, force: true});
console.log(`\n${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
