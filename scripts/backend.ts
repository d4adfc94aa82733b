import {join} from 'node:path';
import {parseArgs} from 'node:util';
import {startBackend} from '../local-backend/start.ts';

const {values} = parseArgs({
  options: {port: {type: 'string', default: '8443'}, fresh: {type: 'boolean'}, database: {type: 'string'}},
});
const backend = await startBackend({
  port: Number(values.port),
  folder: join(import.meta.dirname, '..', '.local'),
  fresh: values.fresh,
  database: values.database,
});
console.log('ready');
for (const signal of ['SIGINT', 'SIGTERM'] as const)
  process.on(signal, () => backend.stop().then(() => process.exit(0)));
