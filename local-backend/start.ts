import {randomBytes} from 'node:crypto';
import {existsSync, mkdirSync, readFileSync, rmSync, writeFileSync} from 'node:fs';
import type {Server} from 'node:http';
import {join} from 'node:path';
import {accountsService} from './accounts/accountsService.ts';
import {confirmationPage} from './accounts/confirmationPage.ts';
import {mailboxService} from './accounts/mailboxService.ts';
import type {Keys} from './callers.ts';
import {certificateIn} from './certificate.ts';
import {dataService} from './data/dataService.ts';
import {Database, migrate} from './database.ts';
import {startClearingPictures} from './files/clearPictures.ts';
import {filesService} from './files/filesService.ts';
import {prepareFiles} from './files/prepareFiles.ts';
import {expired} from './files/refusal.ts';
import {holdPort} from './holdPort.ts';
import {openLiveFeeds} from './live/liveFeeds.ts';
import {lockFolder} from './lock.ts';
import {startPostgres} from './postgres.ts';
import {openPushes} from './pushes/pushesService.ts';
import {startScheduler} from './scheduler.ts';
import {createBackendServer} from './server.ts';
import type {Backend, Service} from './service.ts';

export interface Options {
  /** Any free one for 0. */
  port: number;
  /** Where the data, files, keys and mails lie; kept between starts. */
  folder: string;
  /** Begin with an empty database and the sample members; another server's database is not emptied. */
  fresh?: boolean;
  /** Whether an empty database receives the sample members; it does unless told otherwise. */
  seed?: boolean;
  /** Another PostgreSQL server to run on instead of the embedded one. */
  database?: string;
  /** What answers every address outside the backend, such as the app itself. */
  website?: Service;
}

const nothingHere: Service = async () => ({status: 404, headers: {'content-type': 'text/plain'}, body: 'Not found'});

/** Starts the whole backend and resolves once it answers. */
export async function startBackend(options: Options) {
  const {folder, fresh, seed = true, database: address, website = nothingHere} = options;
  mkdirSync(folder, {recursive: true});
  const lock = await lockFolder(folder);
  const {port, release} = await holdPort(options.port);
  // Files that one database doesn't know are swept away, so another one keeps its own elsewhere
  const home = address ? join(folder, 'other-database') : folder;
  const complete = join(home, 'data', 'complete');
  if (fresh || !(address || existsSync(complete))) {
    // A first start that was cut short left half a database, and nobody has written to it yet
    for (const part of ['data', 'files', 'mails']) rmSync(join(home, part), {recursive: true, force: true});
  }
  const certificate = await certificateIn(folder);
  const postgres = address ? null : await startPostgres(join(home, 'data'));
  const database = new Database(address ?? (postgres?.address as string));
  const backend: Backend = {database, keys: keysIn(folder), url: `https://localhost:${port}`, folder: home};
  await migrate(database, {seed, url: backend.url});
  if (postgres) writeFileSync(complete, '');
  await prepareFiles(backend);
  const pushes = openPushes(backend);
  const files = filesService(backend);
  const server = createBackendServer(
    certificate,
    backend,
    [
      {prefix: '/rest/v1/', service: dataService(backend)},
      {prefix: '/auth/v1/', service: accountsService(backend), open: path => path === '/verify'},
      {prefix: '/storage/v1/', service: files, open: path => path.startsWith('/object/public/'), expired},
      {prefix: '/realtime/v1/api/', service: request => liveFeeds.broadcasts(request)},
      {prefix: '/mailbox/', service: mailboxService(backend), open: true},
      {prefix: '/pushes/', service: pushes.service, open: true},
      {prefix: '/dogrula/', service: confirmationPage, open: true},
    ],
    website,
  );
  const liveFeeds = openLiveFeeds(server, backend);
  const scheduler = startScheduler(database);
  const pictures = startClearingPictures(backend, files);
  await release();
  await listen(server, port);

  const settings = {
    url: backend.url,
    publishableKey: backend.keys.publishableKey,
    serviceKey: backend.keys.serviceKey,
    database: address ?? (postgres?.address as string),
    ca: join(folder, 'certificate.pem'),
  };
  writeFileSync(join(folder, 'backend.json'), `${JSON.stringify(settings, null, 2)}\n`, {mode: 0o600});
  return {
    ...settings,
    async stop() {
      scheduler.stop();
      await pushes.close();
      await pictures.stop();
      liveFeeds.close();
      server.closeAllConnections();
      await new Promise(done => server.close(done));
      await database.close();
      await postgres?.stop();
      lock.close();
    },
  };
}

function listen(server: Server, port: number): Promise<void> {
  return new Promise((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
}

/** The keys of this folder's backend. The publishable one is fixed: the app is built with it. */
function keysIn(folder: string): Keys {
  const file = join(folder, 'keys.json');
  if (!existsSync(file)) {
    const secrets = {
      serviceKey: `sb_secret_${randomBytes(24).toString('base64url')}`,
      tokenSecret: randomBytes(32).toString('base64url'),
    };
    writeFileSync(file, JSON.stringify(secrets), {mode: 0o600});
  }
  return {publishableKey: LOCAL_PUBLISHABLE_KEY, ...JSON.parse(readFileSync(file, 'utf8'))};
}

export const LOCAL_PUBLISHABLE_KEY = 'sb_publishable_pelto-runs-on-your-own-machine1';
