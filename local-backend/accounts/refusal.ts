import {type Answer, json} from '../service.ts';

/** Thrown to end a request with the platform's error answer. The texts are the platform's own: the app knows them. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly code: string,
    message: string,
    readonly details: Record<string, unknown> = {},
  ) {
    super(message);
  }

  answer(): Answer {
    return json(this.status, {code: this.status, error_code: this.code, msg: this.message, ...this.details});
  }
}
