// The unit and backend tests. Takes jest's own arguments.
import {addTestMembers} from '../supabase/tests/members.ts';
import {forkBackend} from './forkBackend.ts';
import {runTool} from './runTool.ts';
import {startTestBackend} from './testBackend.ts';

// Two backends, empty but for a few members
const [schema, backend] = await Promise.all([
  forkBackend<string>('schemaBackend.ts'),
  startTestBackend({seed: false}).then(async started => {
    await addTestMembers(started.database);
    return started;
  }),
]);
// Only what hangs may run into this: on a fresh and busy machine a first test waits minutes for its modules
const timeout = '--testTimeout=300000';
const passed = await runTool('jest/bin/jest.js', [timeout, ...process.argv.slice(2)], {
  NODE_EXTRA_CA_CERTS: backend.ca,
  TEST_BACKEND: backend.settingsFile,
  TEST_SCHEMA: schema.settings,
});
await Promise.all([schema.stop(), backend.stop()]);
process.exit(passed ? 0 : 1);
