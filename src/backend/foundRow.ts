import {type BackendError, isNoId} from './refusal';

/** What a link names isn't there (any more), and no other try will find it. */
export class GoneError extends Error {}

/** The one row that was asked for by its id; null stands for none. `failure` says why it could not be read. */
export function foundRow<Row>(
  {data, error}: {data: Row | null; error: BackendError | null},
  gone: string,
  failure: (error: BackendError) => string,
): Row {
  if (error && !isNoId(error)) throw new Error(failure(error));
  if (!data) throw new GoneError(gone);
  return data;
}
