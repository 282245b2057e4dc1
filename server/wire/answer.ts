import type { Request, Response } from 'express';
import type { LoggedRequest } from './requestLog';
import { isSealed, seal } from './sealing';

/**
 * The request's whole path, without the query. Inside a router, `request.path` lacks its beginning.
 */
export const pathOf = (request: Request) => request.originalUrl.replace(/\?.*$/s, '');

/** The address under which the caller reached this backend. */
export const originOf = (request: Pick<Request, 'headers'>) => `http://${request.headers.host}`;

export const logEntryOf = (response: Response): LoggedRequest | undefined => response.locals.logged;

export function answer(request: Request, response: Response, value: unknown, status = 200) {
  const path = pathOf(request);
  const logged = logEntryOf(response);
  if (logged && !path.startsWith('/static/')) logged.answer = structuredClone(value);
  response.status(status).set('Cache-Control', 'no-store').type('json');
  response.send(status < 400 && isSealed(path) ? seal(value) : JSON.stringify(value));
}
