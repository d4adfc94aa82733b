// The push sender of the hosted project. The schema calls it when notifications are due, which it does once the
// project's vault holds the address: select vault.create_secret('https://<project>.supabase.co', 'project_url');
// Anyone may call it: all that happens is that due notifications go out.
import {send, sendToProject} from '../_shared/service.ts';
import {type AskDelivery, type CallProcedure, sendPushes} from './sendPushes.ts';

declare const Deno: {serve(answer: (request: Request) => Promise<Response>): void};

const callProcedure: CallProcedure = (name, parameters = {}) =>
  sendToProject('POST', `/rest/v1/rpc/${name}`, parameters);

const askDelivery: AskDelivery = async (operation, body) =>
  (await send('POST', `https://exp.host/--/api/v2/push/${operation}`, body)).data;

Deno.serve(async () => {
  await sendPushes(callProcedure, askDelivery);
  return new Response(null, {status: 204});
});
