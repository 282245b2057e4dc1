import { beneath, hasEnded, isAndroid, part, tellCode } from './phone';

/** Stands in for React Native's `Networking`, through which `XMLHttpRequest` makes its calls. */

interface Call {
  id: number;
  method: string;
  address: string;
  headers: [string, string][];
  body?: string;
  /** "include" if the phone sends its cookies with the call, otherwise "omit". */
  credentials: RequestCredentials;
  /**
   * The call fails after this many milliseconds. With 0, an iPhone takes its own limit, and Android
   * has none.
   */
  limit: number;
}

/**
 * At the end of an address, this tells Android not to repeat the call if its connection breaks
 * (`scripts/withConnections.ts`).
 */
const ONCE = '#once';
/** How long an iPhone waits for an answer if the app sets no limit. */
const USUAL_LIMIT = 60_000;

export const playedCalls = part('calls', () => ({
  /**
   * The app's code may replace the global `fetch` by one that calls through this phone. Then each
   * call would lead back to itself, so the test must first put the original here.
   */
  fetch: ((...order) => fetch(...order)) as typeof fetch,
}));

/**
 * What a test's `fetch` throws when an old connection breaks before the answer. Android then makes
 * the call once more by itself, unless it is told not to.
 */
export class BrokenLine extends Error {}

const tell = (event: string, ...news: unknown[]) => hasEnded() || tellCode(event, news);
const complete = (id: number, fault: string | null, isLate = false) =>
  tell('didCompleteNetworkResponse', id, fault, isLate);

async function ask({ address, method, headers, body, credentials }: Call, signal: AbortSignal) {
  const place = address.replace(ONCE, '');
  const order = { method, headers, body, credentials, signal };
  try {
    return await playedCalls.fetch(place, order);
  } catch (fault) {
    // Android heeds `ONCE` only in a call with a body. It repeats a GET all the same.
    const isOnce = place !== address && method !== 'GET';
    if (!isAndroid() || isOnce || !(fault instanceof BrokenLine)) throw fault;
    return playedCalls.fetch(place, order);
  }
}

async function hear({ id, method }: Call, answer: Response) {
  tell('didReceiveNetworkResponse', id, answer.status, Object.fromEntries(answer.headers));
  let text = '';
  try {
    if (method !== 'HEAD') text = await answer.text();
  } catch (fault) {
    // If an answer breaks off, the error may have no text. Android then reports `null`, and React
    // Native takes the call for a success.
    complete(id, (fault as Error).message || (isAndroid() ? null : 'Unknown error'));
  }
  tell('didReceiveNetworkData', id, text);
  complete(id, null);
}

const underWay = new Map<number, AbortController>();

async function send(call: Call) {
  const { id, headers, body } = call;
  const limit = call.limit || (isAndroid() ? 0 : USUAL_LIMIT);
  const abort = new AbortController();
  underWay.set(id, abort);
  const stop = () => {
    complete(id, 'timeout', !isAndroid());
    abort.abort();
  };
  const timer = limit ? beneath('setTimeout')(stop, limit) : undefined;
  try {
    const isTyped = headers.some(([name]) => name.toLowerCase() === 'content-type');
    if (isAndroid() && body !== undefined && !isTyped)
      throw new Error('Payload is set but no content-type header specified');
    await hear(call, await ask(call, abort.signal));
  } catch (fault) {
    await null;
    complete(id, String(fault));
  }
  clearTimeout(timer);
  underWay.delete(id);
}

let lastId = 0;

interface Order {
  method: string;
  url: string;
  headers: Record<string, string>;
  data: { string?: string };
  timeout: number;
  withCredentials: boolean;
}

const cookies = (are: boolean) => (are ? 'include' : 'omit');

export const Networking = {
  /**
   * On Android, each value is an argument of its own. On iOS, there is one record with all values,
   * and a function that is told the call's id.
   */
  sendRequest(...order: unknown[]) {
    if (isAndroid()) {
      const [method, address, id, headers, data, , , limit, hasCookies] = order as [
        ...[string, string, number, [string, string][], { string?: string }],
        ...[string, boolean, number, boolean],
      ];
      const credentials = cookies(hasCookies);
      void send({ id, method, address, headers, body: data.string, credentials, limit });
      return;
    }
    const [{ method, url: address, data, timeout: limit, ...rest }, tellId] = order as [
      Order,
      (id: number) => void,
    ];
    const id = ++lastId;
    // As on an iPhone, the app gets the id a moment later. Until then it can't abort the call.
    void Promise.resolve().then(() => tellId(id));
    const headers = Object.entries(rest.headers);
    const credentials = cookies(rest.withCredentials);
    void send({ id, method, address, headers, body: data.string, credentials, limit });
  },
  abortRequest: (id: number) => underWay.get(id)?.abort(),
  addListener() {},
  removeListeners() {},
};
