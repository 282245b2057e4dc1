import { build } from '@/core/settings/build';
import { read, tryRead, type Infer, type Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { Failure, isThrottled, meaningOf, membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { healthOf } from '@/core/life/health';
import { onReturn, waitedSince } from '@/core/life/reconnections';
import { createTries } from '@/core/life/tries';
import type { Reply } from '@/device/network/ask.types';
import { noteAccepted } from '../http/renewal';
import { send } from '../http/send';
import { viewerId } from '../user/currentUser';
import { ViewerLeft, watchViewer } from '../user/forViewer';
import { errorHandler, GRAPHQL, isQuery } from './errorHandler';
import { failureOf, serviceErrors } from './serviceErrors';

export type Variables = Record<string, unknown>;

/** Who makes the call: the user of the token in the headers or, without headers, nobody. */
export interface Context {
  headers?: { authorization?: string };
  /** For a call that mustn't be repeated: without an answer, the service may still have done it. */
  isSentOnce?: boolean;
}

/** For a call that may only have been lost on the network: it is repeated almost at once. */
const QUICK_PACE = { first: 100 };

/** How long a call waits for a service that is down. Then its screen must ask again. */
const PATIENCE = 100_000;
const health = () => healthOf(GRAPHQL);

const NO_DATA = 'The answer holds no data.';

/** The data of an answer, the failure that it tells, or both. */
function contentOf({ status, text }: Reply): { data?: unknown; refusal?: Failure } {
  const { data, errors } = membersOf(fromJson(text));
  if (data && !membersOf(errors).length) return { data };
  // The service always sends `data` or `errors`. An answer without both comes from the gateway in
  // front of it, so a later try may work.
  if (data === undefined && errors === undefined)
    throw new Failure({ status, body: text, message: NO_DATA, meaning: 'later' });
  const told = tryRead(serviceErrors, errors) ?? [{ message: NO_DATA }];
  return { data, refusal: failureOf(told, status) };
}

const hasList = (value: unknown): boolean =>
  Array.isArray(value) || Object.values(membersOf(value)).some(hasList);

/**
 * Whether the screens can use the answer to a query although it reports an error. They can if each
 * field of `data` has a list, even if the list lacks some items. Otherwise the call fails, and the
 * screens keep what they had. If the token was refused, the call is repeated with a new one.
 */
const isUsable = ({ data, refusal }: Answer): boolean =>
  meaningOf(refusal) !== 'signIn' && !!data && Object.values(membersOf(data)).every(hasList);

interface Answer extends ReturnType<typeof contentOf> {
  /** The number of the try that got this answer (see `lastNumber`). */
  leftAt: number;
}

/**
 * Numbers all queries and tries in the order in which they begin. Two of them may begin in the same
 * millisecond, so the time wouldn't do.
 */
let lastNumber = 0;

interface Call {
  body: string;
  token?: string;
  isSentOnce?: boolean;
  /** Whether a try is on its way. If not, the call is pausing before its next try. */
  isOut?: boolean;
  /** The number of the latest try (see `lastNumber`). */
  leftAt?: number;
}

/**
 * Sends a call until the service answers, the viewer signs in or out, or `PATIENCE` is over. A
 * refusal is an answer too, except "too many requests".
 */
async function answerTo(call: Call): Promise<Answer> {
  const { body, token, isSentOnce } = call;
  const [header, credential] = token ? ['Authorization', token] : ['x-api-key', build.graphqlKey];
  const headers = { 'Content-Type': 'application/json', [header]: credential };
  const tries = createTries(QUICK_PACE);
  const begun = Date.now();
  const viewer = () => viewerId(globalStore.getState());
  const asker = viewer();
  const isStaying = () => viewer() === asker;
  let hasRested = false;
  for (;;) {
    const place = health().leaves();
    try {
      const leftAt = ++lastNumber;
      Object.assign(call, { isOut: true, leftAt });
      const reply = await send(build.graphqlAddress, { method: 'POST', headers, body, isSentOnce });
      const answer = contentOf(reply);
      if (isThrottled(answer.refusal)) throw answer.refusal;
      health().answered(answer.refusal ? undefined : asker + body, hasRested);
      return { ...answer, leftAt };
    } catch (failure) {
      call.isOut = false;
      // Only two kinds of answers are thrown above: "too many requests", and those of the gateway
      // in front of the service. Both mean that the service is too busy.
      health().failed(failure, place, meaningOf(failure) !== 'noAnswer');
      if (isSentOnce || waitedSince(begun) > PATIENCE) throw failure;
      hasRested = await health().rest(tries, isStaying);
      if (!isStaying()) throw new ViewerLeft();
    }
  }
}

/** The queries that have no answer yet, by viewer, token and content. */
const asking = new Map<string, { call: Call; answer: Promise<Answer> }>();

function begin(key: string, call: Call) {
  const answer = answerTo(call).finally(() => {
    stop();
    forget();
  });
  const own = { call, answer };
  const forget = () => asking.get(key) === own && asking.delete(key);
  // When the connection or the viewer is back, forget a query that is still on its way. It may
  // never be answered, and equal queries would wait for it.
  const stop = onReturn(() => call.isOut && forget());
  asking.set(key, own);
  return own;
}

/**
 * Gets the answer to a query. After a failure, and while the service is in trouble, equal queries
 * share one call, so that they don't flood the service.
 *
 * An answer counts only if its try began after this function was called. An earlier answer may lack
 * what the viewer has just changed.
 */
async function sharedAnswerTo(call: Call): Promise<Answer> {
  const key = JSON.stringify([viewerId(globalStore.getState()), call.token, call.body]);
  const askedAt = ++lastNumber;
  const begun = Date.now();
  for (;;) {
    const running = asking.get(key);
    const { isOut, leftAt = 0 } = running?.call ?? {};
    const isShared = running && (health().isInTrouble() || !isOut || leftAt > askedAt);
    const { answer } = isShared ? running : begin(key, call);
    try {
      const given = await answer;
      if (given.leftAt > askedAt) return given;
    } catch (failure) {
      // The shared call gives up when the query that began it has waited too long. This query may
      // have begun later, so it asks again.
      if (!isShared || failure instanceof ViewerLeft || waitedSince(begun) > PATIENCE)
        throw failure;
    }
  }
}

/**
 * Sends a query or a mutation. A new token doesn't stop the call, but signing in or out does.
 */
export async function sendOperation<Of extends Shape = Shape>(
  query: string,
  variables: Variables = {},
  { headers, isSentOnce }: Context = {},
  shape?: Of,
): Promise<Infer<Of>> {
  const assertStaying = watchViewer(globalStore.getState);
  const body = JSON.stringify({ query, variables });
  const isShared = isQuery(query) && !isSentOnce;
  const ask = async (token?: string) => {
    const call = { body, token, isSentOnce };
    const answer = await (isShared ? sharedAnswerTo : answerTo)(call);
    assertStaying();
    if (answer.refusal && !(isQuery(query) && isUsable(answer))) throw answer.refusal;
    noteAccepted(query, GRAPHQL);
    return read(shape, answer.data);
  };
  const askAgain = async (failure: unknown) => {
    const token = await errorHandler(failure, headers?.authorization, query);
    assertStaying();
    if (!token) throw failure;
    return ask(token);
  };
  try {
    return await ask(headers?.authorization).catch(askAgain);
  } catch (failure) {
    if (isQuery(query) && !(failure instanceof ViewerLeft))
      void health().missing(viewerId(globalStore.getState()) + body, failure);
    throw failure;
  }
}
