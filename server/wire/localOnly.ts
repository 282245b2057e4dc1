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
 * Protects the director's orders (`/control`): takes them only from this computer, and only from
 * its own pages. Otherwise any website that is open in a browser here could give orders. The
 * address that was called must be a local one too, because a website can let its own domain name
 * lead to this computer.
 */
export const localOnly: RequestHandler = (request, response, next) => {
  const { origin, host } = request.headers;
  const isAllowed =
    LOCAL_CALLER.test(request.ip ?? '') &&
    LOCAL_NAME.test(hostName(`http://${host}`)) &&
    (!origin || LOCAL_NAME.test(hostName(origin)));
  if (isAllowed) return next();
  response.removeHeader('Access-Control-Allow-Origin');
  const message = 'Only the computer that runs this backend may direct it.';
  next(new Refusal(403, 'FORBIDDEN', { message }));
};
