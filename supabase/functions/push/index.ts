// The push sender of the hosted project. The schema calls it when notifications are due, which it does once the
// project's vault holds the address: select vault.create_secret('https://<project>.supabase.co', 'project_url');
// Anyone may call it: all that happens is that due notifications go out.
import {type AskDelivery, type CallProcedure, sendPushes} from './sendPushes.ts';

declare const Deno: {env: {get(name: string): string}; serve(answer: (request: Request) => Promise<Response>): void};

const serviceKey = Deno.env.get('SUPABASE_SERVICE_ROLE_KEY');

async function post(address: string, body: unknown, headers: Record<string, string> = {}) {
  const answer = await fetch(address, {
    method: 'POST',
    headers: {'content-type': 'application/json', ...headers},
    body: JSON.stringify(body),
  });
  if (!answer.ok) throw new Error(`${address} answered ${answer.status}: ${await answer.text()}`);
  return answer.status === 204 ? null : answer.json();
}

const callProcedure: CallProcedure = (name, parameters = {}) =>
  post(`${Deno.env.get('SUPABASE_URL')}/rest/v1/rpc/${name}`, parameters, {
    apikey: serviceKey,
    authorization: `Bearer ${serviceKey}`,
  });

const askDelivery: AskDelivery = async (operation, body) =>
  (await post(`https://exp.host/--/api/v2/push/${operation}`, body)).data;

Deno.serve(async () => {
  await sendPushes(callProcedure, askDelivery);
  return new Response(null, {status: 204});
});
