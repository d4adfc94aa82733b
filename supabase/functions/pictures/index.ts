// Deletes the pictures that nothing shows any more. The schema calls it every hour, on the hosted project.
// Anyone may call it: all that happens is that such pictures go.
import {sendToProject, serveInBackground} from '../_shared/service.ts';
import {removeUnusedPictures} from './removeUnusedPictures.ts';

serveInBackground(() =>
  removeUnusedPictures(
    () => sendToProject('POST', '/rest/v1/rpc/unused_pictures', {}),
    (bucket, names) => sendToProject('DELETE', `/storage/v1/object/${bucket}`, {prefixes: names}),
  ),
);
