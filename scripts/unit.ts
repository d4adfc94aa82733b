// The unit and backend tests, on an empty backend with a few members. Takes jest's own arguments.
import {addTestMembers} from '../supabase/tests/members.ts';
import {runTool} from './runTool.ts';
import {startTestBackend} from './testBackend.ts';

const backend = await startTestBackend({seed: false});
await addTestMembers(backend.database);
const passed = await runTool('jest/bin/jest.js', process.argv.slice(2), {
  NODE_EXTRA_CA_CERTS: backend.ca,
  TEST_BACKEND: backend.settingsFile,
});
await backend.stop();
process.exit(passed ? 0 : 1);
