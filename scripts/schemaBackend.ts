// The backend that the schema's tests have for themselves: they must not meet what other tests leave behind.
import {addTestMembers} from '../supabase/tests/members.ts';
import {serveParent} from './forkBackend.ts';
import {startTestBackend} from './testBackend.ts';

const backend = await startTestBackend({seed: false});
await addTestMembers(backend.database);
serveParent(backend.database, backend.stop);
