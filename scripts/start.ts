// Pelto with its backend, on one address.
import {join} from 'node:path';
import {giveUp, localFolder, sampleMembers, serve, serverOptions} from './serve.ts';
import {buildWebsite, website} from './website.ts';

const options = await serverOptions();
const folder = join(localFolder, 'web');
await buildWebsite(folder).catch(giveUp);
const {url} = await serve({...options, website: website(folder)});
console.log(`
Pelto runs at ${url}
(The certificate is this machine's own: let the browser accept it once.)
${sampleMembers}

Mails: ${url}/mailbox/   Phone notifications: ${url}/pushes/   Stop with Ctrl+C.`);
