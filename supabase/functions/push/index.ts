// The push sender of the hosted project. The schema calls it when notifications are due.
// Anyone may call it: all that happens is that due notifications go out.
import {send, sendToProject, serveInBackground} from '../_shared/service.ts';
import {type AskDelivery, type CallProcedure, RefusedRequest, sendPushes} from './sendPushes.ts';

const callProcedure: CallProcedure = (name, parameters = {}) =>
  sendToProject('POST', `/rest/v1/rpc/${name}`, parameters);

const askDelivery: AskDelivery = async (operation, body) => {
  try {
    return (await send('POST', `https://exp.host/--/api/v2/push/${operation}`, body)).data;
  } catch (error) {
    const {message, cause} = error as Error & {cause?: {status: number; text: string}};
    throw cause?.status === 400 ? new RefusedRequest(message, appsIn(cause.text)) : error;
  }
};

/** The delivery service takes messages to one app at a time. It refuses others with a list of each app's tokens. */
function appsIn(answer: string): Record<string, string[]> {
  const [refusal] = JSON.parse(answer).errors ?? [];
  return refusal?.code === 'PUSH_TOO_MANY_EXPERIENCE_IDS' ? refusal.details : {};
}

serveInBackground(() => sendPushes(callProcedure, askDelivery));
