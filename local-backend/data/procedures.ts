import type {Request} from '../service.ts';
import type {Catalogue, Procedure} from './catalogue.ts';
import {Refusal} from './errors.ts';
import {isFilter} from './parseQuery.ts';
import {quote, tableName} from './rows.ts';
import type {Statement} from './statement.ts';
import {readBody, type Sent} from './writing.ts';

/** A procedure's values stand in the body, or in the address of a read beside the filters on what it answers. */
export function argumentsOf({method, query, body}: Request): {values: Sent; filters: URLSearchParams} {
  if (method === 'POST') return {values: readBody(body.length ? body : Buffer.from('{}')), filters: query};
  if (method !== 'GET' && method !== 'HEAD')
    throw new Refusal(405, 'PGRST101', `Cannot use the ${method} method on RPC`);
  const isArgument = ([key, value]: [string, string]) =>
    !/^(select|order|limit|offset|and|or)$|\./.test(key) && !isFilter(value);
  const values = Object.fromEntries([...query].filter(isArgument));
  return {
    values: {text: JSON.stringify([values]), fields: Object.keys(values)},
    filters: new URLSearchParams([...query].filter(parameter => !isArgument(parameter))),
  };
}

/** The procedure of this name that takes exactly these parameters, and may have defaults for others. */
export function findProcedure({procedures}: Catalogue, name: string, given: string[]): Procedure {
  const [found, ...others] = (procedures.get(name) ?? []).filter(
    ({parameters}) =>
      given.every(field => parameters.some(parameter => parameter.name === field)) &&
      parameters.every(parameter => parameter.optional || given.includes(parameter.name)),
  );
  const names = [...given].sort().join(', ');
  if (!found) {
    const called = given.length ? `${name}(${names})` : `${name} without parameters`;
    throw new Refusal(
      404,
      'PGRST202',
      `Could not find the function public.${called} in the schema cache`,
      `Searched for the function public.${name} ${given.length ? `with parameters ${names}` : 'without parameters'}, but no matches were found in the schema cache.`,
    );
  }
  if (others.length) {
    const choices = [found, ...others].map(
      ({parameters}) => `public.${name}(${parameters.map(({name, type}) => `${name} => ${type}`).join(', ')})`,
    );
    throw new Refusal(
      300,
      'PGRST203',
      `Could not choose the best candidate function between: ${choices.join(', ')}`,
      null,
      'Try renaming the parameters or the function itself in the database so function overloading can be resolved',
    );
  }
  return found;
}

/** Calls it with the fields of a JSON object; what it answers stands under the name `_called`. */
export function call(statement: Statement, {name, parameters}: Procedure, {text, fields}: Sent): string {
  const sent = parameters.filter(parameter => fields.includes(parameter.name));
  const types = sent.map(({name, type}) => `${quote(name)} ${type}`);
  const from = sent.length ? `json_to_record(${statement.bind(text)}::json -> 0) as _sent(${types}), ` : '';
  const passed = sent.map(({name}) => `${quote(name)} := _sent.${quote(name)}`);
  return `select _called.* from ${from}${tableName(name)}(${passed}) as _called`;
}
