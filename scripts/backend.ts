// The backend alone, for tools and tests.
import {serve, serverOptions} from './serve.ts';

await serve(await serverOptions());
console.log('ready');
