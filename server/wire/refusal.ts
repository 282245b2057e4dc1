/** Ends a call with an error status and `{"type": CODE}`, as all services do. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    readonly type: string,
    readonly details: object = {},
  ) {
    super(type);
  }

  get body() {
    return { type: this.type, ...this.details };
  }
}

export const invalidRequest = () => new Refusal(400, 'INVALID_REQUEST');
export const notFound = () => new Refusal(404, 'NOT_FOUND');
export const invalidToken = () => new Refusal(401, 'INVALID_TOKEN');
