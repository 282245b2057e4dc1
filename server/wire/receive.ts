import express, { type RequestHandler } from 'express';
import type { World } from '../world';
import { answer, logEntryOf, pathOf } from './answer';
import { keepTo } from './contract';
import { isRecord } from './json';
import { invalidRequest } from './refusal';
import { isSealed, open } from './sealing';

/**
 * Sent when a planned failure breaks the connection (`drop`). No browser accepts this answer,
 * because it tells two lengths. If nothing came at all, the browser would repeat the call by
 * itself, and the app would see no failure.
 */
const BROKEN_HEAD = 'HTTP/1.1 200 OK\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n';

/**
 * What happens to every call before its service gets it. It is logged, its body is read, and it is
 * checked against the contract. Then it may fail, if a test or a director has planned that.
 */
export function receive(world: World): RequestHandler[] {
  const log: RequestHandler = (request, response, next) => {
    const logged = world.log.begin({
      method: request.method,
      path: request.originalUrl,
      user: world.tokens.holder(request.headers.authorization),
    });
    response.locals.logged = logged;
    response.on('finish', () => (logged.status = response.statusCode));
    next();
  };

  const body: RequestHandler = (request, response, next) => {
    const text: string = request.body ?? '';
    const read = readBody(text, pathOf(request));
    request.body = read.value;
    const logged = logEntryOf(response);
    if (logged && text) logged.body = read.isForm ? text : read.value;
    next();
  };

  const failures: RequestHandler = async (request, response, next) => {
    const plan = world.failures.next(request.method, pathOf(request), String(request.body?.query));
    if (!plan) return next();
    const isDue = await world.failures.delay(plan);
    // Nobody waits for an answer if the caller has given up, or if the backend was reset meanwhile.
    if (response.closed || !isDue) return void request.socket.destroy();
    const hangUp = () => void request.socket.end(BROKEN_HEAD);
    if (plan.drop === true) return hangUp();
    if (plan.drop) response.send = () => (hangUp(), response);
    if (plan.status === undefined) return next();
    answer(request, response, plan.body === undefined ? {} : plan.body, plan.status);
  };

  return [log, express.text({ type: () => true, limit: '1mb' }), body, keepTo(world), failures];
}

/**
 * Reads a body of JSON or of a form, whatever its content type says. On a path whose calls are
 * sealed, a body must be sealed too.
 */
function readBody(text: string, path: string): { value: unknown; isForm?: boolean } {
  const sealed = isSealed(path);
  if (!text) return { value: {} };
  try {
    const value: unknown = JSON.parse(text);
    if (!sealed) return { value };
    // A sealed call to the quiz is just the sealed text. All others have that text in `data`.
    if (path.startsWith('/quiz/')) return { value: open(text) };
    if (isRecord(value) && typeof value.data === 'string') return { value: open(value.data) };
  } catch {
    if (!sealed && /^[^={}[\]"]+=/.test(text)) {
      return { value: Object.fromEntries(new URLSearchParams(text)), isForm: true };
    }
  }
  throw invalidRequest();
}
