import type {Answer, Backend, Request, Service} from '../service.ts';
import {CatalogueCache} from './catalogue.ts';
import {errorAnswer, Refusal} from './errors.ts';
import {prepareTask, type Task, type Wishes} from './prepareTask.ts';

/** What a statement answers about the rows it read or changed. */
interface Result {
  /** The rows as a JSON list; null where nobody asked for them. */
  body: string | null;
  rows: number;
  /** How many match without the page's limits, where that was asked. */
  total: number | null;
}

/** Tables and procedures over HTTP. */
export function dataService({database}: Backend): Service {
  const cache = new CatalogueCache(database);

  async function answer(request: Request): Promise<Answer> {
    const wishes = wishesOf(request);
    return cache.use(async catalogue => {
      const task = prepareTask(request, wishes, catalogue);
      const result = await database.transaction(request.caller, async client => {
        const {rows} = await client.query<Result>(task.sql, task.values);
        const found = rows[0] as Result;
        // Inside the transaction, so that what the request changed is undone
        refuseUnfit(task, wishes, found);
        return found;
      });
      return answerWith(task, wishes, result);
    });
  }

  return request => answer(request).catch(error => errorAnswer(error, request.caller));
}

function wishesOf({method, headers}: Request): Wishes {
  const preferred = String(headers.prefer).split(/\s*[,;]\s*/);
  return {
    nothing: method === 'HEAD' || preferred.includes('return=minimal'),
    single: String(headers.accept).includes('application/vnd.pgrst.object+json'),
    count: preferred.some(wish => /^count=(exact|planned|estimated)$/.test(wish)),
    changedRows: preferred.includes('return=representation'),
    duplicates: preferred.find(wish => wish.startsWith('resolution='))?.replace('resolution=', '') ?? null,
  };
}

/** One row was asked for and there are none or more, or the page begins behind the last row. */
function refuseUnfit({offset}: Task, {single}: Wishes, {rows, total}: Result) {
  if (single && rows !== 1) {
    const message = 'Cannot coerce the result to a single JSON object';
    throw new Refusal(406, 'PGRST116', message, `The result contains ${rows} rows`);
  }
  if (total !== null && offset > total) {
    const details = `An offset of ${offset} was requested, but there are only ${total} rows.`;
    throw new Refusal(416, 'PGRST103', 'Requested range not satisfiable', details);
  }
}

function answerWith({status, offset, alone}: Task, {single}: Wishes, {body, rows, total}: Result): Answer {
  const range = rows ? `${offset}-${offset + rows - 1}` : '*';
  const headers = {'content-type': 'application/json; charset=utf-8', 'content-range': `${range}/${total ?? '*'}`};
  // A list of one without its brackets is that one
  return {status, headers, body: (single || alone ? body?.slice(1, -1) : body) ?? undefined};
}
