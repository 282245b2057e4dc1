import type { Request, RequestHandler, Response } from 'express';
import type { Viewer } from '../contest/viewers';
import type { World } from '../world';
import { answer, originOf, pathOf } from './answer';
import { agreedFor } from './contract';
import { isRecord, type JsonRecord } from './json';
import { agreedPart } from './members';
import { invalidToken } from './refusal';
import { isSealed } from './sealing';

export interface Call {
  /** The decrypted body, or an empty record. */
  body: JsonRecord;
  /** The body, if it is a list. */
  list?: unknown[];
  /** The body, if it is a single text. */
  text?: string;
  params: Record<string, string>;
  query: Record<string, string>;
  origin: string;
  /** The time of the sign-in that this call's token comes from. */
  signedInAt?: number;
}

/**
 * Answers with the members that the contract names for this call. If it names none, the app reads
 * only the status, so the body is an empty record. With `sparse` (see `Sparse`), a test proves
 * that: the body is then missing, null or a text.
 */
function tell(request: Request, response: Response, value: unknown) {
  const { rule, sparse } = agreedFor(response);
  if (rule.answer) answer(request, response, agreedPart(rule.answer, value ?? {}, sparse));
  else if (!sparse) answer(request, response, {});
  else if (sparse === 'gaps') response.end();
  else if (isSealed(pathOf(request))) answer(request, response, null);
  else response.type('text').send('OK');
}

/** A call that anybody may make. A token doesn't matter, not even an invalid one. */
export function openCall(give: (call: Call) => unknown): RequestHandler {
  return async (request, response) => {
    tell(request, response, await give(readCall(request)));
  };
}

/** A call of a signed-in viewer. Only the token says who that is, whatever the body names. */
export function viewerCall(
  world: World,
  give: (viewer: Viewer, call: Call) => unknown,
): RequestHandler {
  return async (request, response) => {
    const session = world.tokens.session(request.headers.authorization);
    const viewer = session && world.viewers.find(session.userId);
    if (!viewer) throw invalidToken();
    const call = { ...readCall(request), signedInAt: session.began };
    tell(request, response, await give(viewer, call));
  };
}

function readCall(request: Request): Call {
  const query = Object.entries(request.query).map(([key, value]) => [key, String(value)]);
  return {
    body: isRecord(request.body) ? request.body : {},
    list: Array.isArray(request.body) ? request.body : undefined,
    text: typeof request.body === 'string' ? request.body : undefined,
    params: request.params as Record<string, string>,
    query: Object.fromEntries(query),
    origin: originOf(request),
  };
}
