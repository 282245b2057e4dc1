import type { Request, RequestHandler, Response } from 'express';
import { logEntryOf, pathOf } from './answer';
import { faultsIn, readMembers, type Fault, type Members, type Sparse } from './members';
import { Refusal } from './refusal';

/** What a call and its answer may contain. `Members` explains how it is written. */
interface Agreed {
  query?: string;
  body?: string;
  /** If this is missing, the app reads only the status of the answer. */
  answer?: string;
}

/**
 * By method and path, such as "GET /quiz/games/:id". Several services can add members to the same
 * answer, such as that of "POST /login/login". Each of them names the call, with only the members
 * that it adds.
 */
export type Calls = Record<string, Agreed & { headers: string }>;

/** Adds to each of these calls the headers that the app may send with it. */
export const withHeaders = (headers: string, calls: Record<string, Agreed>): Calls =>
  Object.fromEntries(Object.entries(calls).map(([call, agreed]) => [call, { headers, ...agreed }]));

export const AS_VIEWER = 'Authorization, Content-Type';
export const UNCACHED = `${AS_VIEWER}, Cache-Control, cache, Pragma, Expires`;

/** Any call may have these headers, because browsers, phones and proxies add them by themselves. */
const ANYWHERE =
  /^(accept|if-|sec-|x-forwarded-)|^(cache-control|connection|content-length|dnt|host|keep-alive|origin|pragma|priority|purpose|range|referer|te|transfer-encoding|upgrade-insecure-requests|user-agent)$/;

interface Rule {
  method: string;
  path: RegExp;
  headers: string;
  query: Members;
  body: Members;
  answer?: Members;
}

/** Every call that the services take, with what the call and its answer may contain. */
export class Contract {
  private readonly rules: Rule[];

  constructor(services: { calls?: Calls }[]) {
    const all = new Map<string, Calls[string]>();
    for (const [call, more] of services.flatMap(({ calls = {} }) => Object.entries(calls))) {
      const known = all.get(call);
      all.set(call, {
        ...more,
        ...known,
        answer: known ? `${known.answer}, ${more.answer}` : more.answer,
      });
    }
    this.rules = [...all].map(([call, { headers, query = '', body = '', answer }]) => {
      const [method, path] = call.split(' ');
      return {
        method,
        path: new RegExp(
          `^${path.replaceAll('.', '\\.').replace('*', '.+').replace(/:\w+/g, '[^/]+')}$`,
        ),
        headers,
        query: readMembers(query),
        body: readMembers(body),
        answer: answer === undefined ? undefined : readMembers(answer),
      };
    });
  }

  find = (method: string, path: string) =>
    this.rules.find((rule) => rule.method === method && rule.path.test(path));
}

const SENTENCES = { unknown: 'may not have', missing: 'lacks' };

function faultsOf({ headers, query, body }: Rule, request: Request): Fault[] {
  const known = headers.toLowerCase().split(', ');
  const invented = Object.keys(request.headers).filter(
    (name) => !known.includes(name) && !ANYWHERE.test(name),
  );
  return [
    ...invented.map((name): Fault => ({ kind: 'unknown', name })),
    ...faultsIn(query, request.query),
    ...faultsIn(body, request.body),
  ];
}

/**
 * Refuses a call with anything that the contract doesn't name, and tells what it is. A missing
 * member is only noted in the log: the service decides whether it can do without.
 */
export function keepTo(world: { contract: Contract; sparse?: Sparse }): RequestHandler {
  return (request, response, next) => {
    const call = `${request.method} ${pathOf(request)}`;
    const rule = world.contract.find(request.method, pathOf(request));
    Object.assign(response.locals, { rule, sparse: world.sparse });
    const faults = rule ? faultsOf(rule, request) : [];
    const sentences = faults.map(({ kind, name }) => `${call} ${SENTENCES[kind]} "${name}".`);
    if (!rule) sentences.push(`No service has the call ${call}.`);
    const message = sentences.join(' ');
    if (message) logEntryOf(response)!.breach = message;
    if (!rule) return next(new Refusal(404, 'NOT_FOUND', { message }));
    const isRefused = faults.some(({ kind }) => kind === 'unknown');
    next(isRefused ? new Refusal(400, 'INVALID_REQUEST', { message }) : undefined);
  };
}

/** What `keepTo` has stored for this response. */
export const agreedFor = ({ locals }: Response) => locals as { rule: Rule; sparse?: Sparse };
