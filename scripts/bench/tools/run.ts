import {readdirSync} from 'node:fs';
import {join} from 'node:path';
import type {Context, Measure} from './measure.ts';

const context = JSON.parse(process.env.BENCH_CONTEXT as string) as Context;
const chosen = process.argv.slice(2);
const folder = join(import.meta.dirname, '..');
const files = readdirSync(folder).filter(file => file.endsWith('.ts'));

const lines: string[][] = [];
for (const file of files) {
  if (chosen.length > 0 && !chosen.includes(file.replace('.ts', ''))) continue;
  const measures: Measure | Measure[] = (await import(join(folder, file))).default;
  for (const {name, goal, run} of [measures].flat()) {
    process.stdout.write(`${name} … `);
    const start = performance.now();
    const {result, reached} = await run(context).catch((error: Error) => ({
      result: `not measured: ${error.message.split('\n', 3).join(' ')}`,
      reached: false,
    }));
    console.log(`${((performance.now() - start) / 1000).toFixed(0)} s`);
    lines.push([goal && (reached ? '✓' : '✗'), name, result, goal]);
  }
}

const table = [['', 'Measure', 'Result', 'Goal'], ...lines];
const widths = [0, 1, 2].map(column => Math.max(...table.map(line => line[column]?.length ?? 0)));
console.log(
  `\n${table.map(line => line.map((cell, column) => cell.padEnd(widths[column] ?? 0)).join('  ')).join('\n')}\n`,
);
process.exit(); // the client library keeps timers for closed sockets
