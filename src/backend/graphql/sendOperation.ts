import { build } from '@/core/settings/build';
import { read, tryRead, type Infer, type Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { Failure, isThrottled, meaningOf, membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { noteMissing } from '@/core/life/outages';
import { createSharedTries, createTries } from '@/core/life/tries';
import type { Reply } from '@/device/network/ask.types';
import { noteAccepted } from '../http/renewal';
import { send } from '../http/send';
import { ViewerLeft, watchViewer } from '../user/forViewer';
import { errorHandler, GRAPHQL } from './errorHandler';
import { failureOf, serviceErrors } from './serviceErrors';

export type Variables = Record<string, unknown>;

/** Who makes the call: the user of the token in the headers or, without headers, nobody. */
export interface Context {
  headers?: { authorization?: string };
  /** For a call that the service would do twice: without an answer, it may still have done it. */
  isSentOnce?: boolean;
}

const MOST_ATTEMPTS = 50;
const PACE = { first: 100, longest: 2000 };

/** How long a call waits for a service that can't take it. Then its screen must ask again. */
const PATIENCE = 100_000;
/** Nobody knows why a call got no answer, but a gateway's page means that the service is down. */
const outage = createSharedTries();

const NO_DATA = 'The answer holds no data.';

/** The data of an answer, or the failure that it tells. */
function contentOf({ status, text }: Reply): { data?: unknown; refusal?: Failure } {
  const { data, errors } = membersOf(fromJson(text));
  if (data && !membersOf(errors).length) return { data };
  // The service's own answer, even to a failed call, has one of them. A gateway's page has neither.
  if (data === undefined && errors === undefined)
    throw new Failure({ status, message: NO_DATA, meaning: 'later' });
  return { refusal: failureOf(tryRead(serviceErrors, errors) ?? [{ message: NO_DATA }], status) };
}

/** Tries again until there is an answer. A refusal counts as one, but not "too many requests". */
async function answerTo(body: string, attempts: number, assertStaying: () => void, token?: string) {
  const [header, credential] = token ? ['Authorization', token] : ['x-api-key', build.graphqlKey];
  const headers = { 'Content-Type': 'application/json', [header]: credential };
  const tries = createTries(PACE);
  const begun = Date.now();
  let hasRested = false;
  for (let attempt = 1; ; attempt++) {
    try {
      const reply = await send(build.graphqlAddress, { method: 'POST', headers, body });
      const answer = contentOf(reply);
      if (isThrottled(answer.refusal)) throw answer.refusal;
      if (hasRested) outage.succeeded();
      return answer;
    } catch (failure) {
      const isSilence = meaningOf(failure) === 'noAnswer';
      if (attempt === attempts || (!isSilence && Date.now() - begun > PATIENCE)) throw failure;
      await (isSilence ? tries : outage).rest();
      hasRested ||= !isSilence;
      assertStaying();
    }
  }
}

const isQuery = (document: string) => !/^\s*mutation\b/.test(document);

/**
 * Sends a query or a mutation, and returns its data. It uses no client, so it can go on when a new
 * token replaces the client. It stops when its user leaves.
 */
export async function sendOperation<Of extends Shape = Shape>(
  query: string,
  variables: Variables = {},
  { headers, isSentOnce }: Context = {},
  shape?: Of,
): Promise<Infer<Of>> {
  const assertStaying = watchViewer(globalStore.getState);
  const body = JSON.stringify({ query, variables });
  const ask = async (token?: string) => {
    const attempts = isSentOnce ? 1 : MOST_ATTEMPTS;
    const { data, refusal } = await answerTo(body, attempts, assertStaying, token);
    assertStaying();
    if (refusal) throw refusal;
    noteAccepted(query, GRAPHQL);
    return read(shape, data);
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
    if (isQuery(query) && !(failure instanceof ViewerLeft)) noteMissing(failure);
    throw failure;
  }
}
