import { userLoggedIn } from '@/backend/user/userEvents';
import { handDown } from '@/backend/handedDown';
import { createGlobalStore, globalStore, storeOf } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { logout } from '@/signin/state/session/logout';
import { revalidateTerms } from '@/signin/state/terms/revalidateTerms';
import { rootReducer } from '../store/rootReducer';
import { connectToBackend, isAsking } from '../walk/backend';

/*
 * For tests that simulate whole evenings in which services fail: the real store over the local
 * backend, and a clock of the test's own.
 */

interface Call {
  /** The path, and the name of the operation if it is a GraphQL call. */
  place: string;
  at: number;
  isTaken: boolean;
}

export const evening = {
  calls: [] as Call[],
  isDown: (_place: string): boolean => false,
  /** What a service answers while `isDown` says that it is down. */
  answer: (_place: string): Response | Promise<Response> => new Response('', { status: 503 }),
};

function placeOf(url: string, body: unknown): string {
  const { pathname } = new URL(url);
  const { query } = membersOf(fromJson(body));
  return pathname + (query ? ` ${/\w+ (\w+)/.exec(String(query))?.[1]}` : '');
}

const nextTurn = () => new Promise((resolve) => setImmediate(resolve));

/** Moves the clock, and waits for the backend's answers. `step` is in milliseconds. */
export async function letPass(seconds: number, step = 250): Promise<void> {
  for (let passed = 0; passed < seconds * 1000; passed += step) {
    await jest.advanceTimersByTimeAsync(step);
    while (isAsking()) await nextTurn();
    await nextTurn();
  }
}

let address = '';
const control = async (order: string, body: object) => {
  const sent = await fetch(`${address}/control/${order}`, {
    method: 'POST',
    body: JSON.stringify(body),
  });
  return sent.json();
};

/** Starts the backend, and stops the clock. Returns a function that undoes both. */
export async function prepareEvenings(): Promise<() => void> {
  const backend = await connectToBackend();
  ({ address } = backend);
  const ask = fetch;
  /**
   * The backend's answers, by `place`. A call that is repeated gets the same answer again: for the
   * backend, a simulated evening takes only a second, so its answer wouldn't change.
   */
  const answers = new Map<string, string>();
  global.fetch = async (url, options) => {
    const place = placeOf(String(url), options?.body);
    if (place.startsWith('/control')) return ask(url, options);
    const isTaken = !evening.isDown(place);
    evening.calls.push({ place, at: Date.now(), isTaken });
    if (!isTaken) return evening.answer(place);
    const known = answers.get(place);
    if (known) return new Response(known);
    const { pathname, search } = new URL(String(url));
    const response = await ask(address + pathname + search, options);
    if (response.ok && !place.includes('refresh'))
      answers.set(place, await response.clone().text());
    return response;
  };
  handDown({ logout, revalidateTerms });
  // Some pauses depend on chance. Here they are always equally long.
  const { random } = Math;
  Math.random = () => 0.5;
  // Stop the clock once for all evenings of a test file. If each evening began at the real time
  // again, the app's modules would still remember later times, from the evening before.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  return () => {
    jest.useRealTimers();
    Math.random = random;
    backend.stop();
  };
}

/** Gives Lo a phone that has stored nothing but her record. */
export async function takePhone(stored: object = { userId: 'lo', birthYear: 1990 }): Promise<void> {
  evening.calls = [];
  const empty = rootReducer(undefined, { type: 'start' });
  createGlobalStore(storeOf(rootReducer, { ...empty, app: { ...empty.app, deviceID: 'phone' } }));
  const accounts = [{ type: 'phone', value: '0701740001', verified: true }];
  const tokens = await control('user', { userId: 'lo', accounts });
  globalStore.dispatch(userLoggedIn({ ...stored, ...tokens, accounts }));
}
