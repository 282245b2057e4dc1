import type { RequestHandler } from 'express';
import { Refusal } from './refusal';

const LOCAL_NAME = /^(localhost|.+\.localhost|127(\.\d+){3}|\[::1\])$/i;
const LOCAL_CALLER = /^(::1|(::ffff:)?127(\.\d+){3})$/;

function hostName(address: string | undefined): string {
  try {
    return new URL(address ?? '').hostname;
  } catch {
    return '';
  }
}

/**
 * Lets only this computer in, and of the pages that it shows only those that it serves itself:
 * any other page could reach this port from its visitor's browser, also under a name of its own.
 */
export const localOnly: RequestHandler = (request, response, next) => {
  const { origin, host } = request.headers;
  const isAllowed =
    LOCAL_CALLER.test(request.socket.remoteAddress ?? '') &&
    LOCAL_NAME.test(hostName(`http://${host}`)) &&
    (!origin || LOCAL_NAME.test(hostName(origin)));
  if (isAllowed) return next();
  response.removeHeader('Access-Control-Allow-Origin');
  const message = 'Only the computer that runs this backend may direct it.';
  next(new Refusal(403, 'FORBIDDEN', { message }));
};
