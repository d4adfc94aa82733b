// The unit and backend tests. Takes jest's own arguments.
import {addTestMembers} from '../supabase/tests/members.ts';
import {runTool} from './runTool.ts';
import {startTestBackend} from './testBackend.ts';

// Two backends, empty but for a few members: the schema's tests must not meet what the others leave behind.
const [schema, backend] = [await startTestBackend({seed: false}), await startTestBackend({seed: false})];
await addTestMembers(schema.database);
await addTestMembers(backend.database);
const passed = await runTool('jest/bin/jest.js', ['--testTimeout=30000', ...process.argv.slice(2)], {
  NODE_EXTRA_CA_CERTS: backend.ca,
  TEST_BACKEND: backend.settingsFile,
  TEST_SCHEMA: schema.database,
});
await Promise.all([schema.stop(), backend.stop()]);
process.exit(passed ? 0 : 1);
