// How fast Pelto is: `npm run bench`. A report, not a test; each part prints one line per thing that a member waits for.
import {benchMatches} from './bench/benchMatches.ts';

await benchMatches();
