// node --import tsx supabase/tests/prepareDatabase.ts ADDRESS: gives a server's empty database the schema and the test members.
import {Database, migrate} from '../../local-backend/database.ts';
import {addTestMembers} from './members.ts';

const [address = ''] = process.argv.slice(2);
const database = new Database(address);
await migrate(database, {seed: false, url: 'https://localhost'});
await database.close();
await addTestMembers(address);
