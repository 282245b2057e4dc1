import { NativeModules } from 'react-native';

import { beneath, hasEnded, isAndroid, part, tellCode, turn } from './phone';
import { WebSocketModule } from './sockets';

/** React Native's `Networking`, which is below `XMLHttpRequest`. */

interface Call {
  id: number;
  method: string;
  address: string;
  headers: [string, string][];
  body?: string;
  /** Whether the phone adds the cookies of this service. */
  credentials: RequestCredentials;
  /** Milliseconds, or 0. */
  limit: number;
  abort: AbortController;
}

/** Of calls to one host, Android sends so many at a time. By itself it would be five. */
const MOST = 64;
/** Both are the work of `scripts/withConnections.ts`. */
const ONCE = '#once';

export const playedCalls = part('calls', () => ({
  /** The way to the services: the `fetch` of the test, which the app's code may replace. */
  fetch: ((...order) => fetch(...order)) as typeof fetch,
  underWay: [] as Call[],
  waiting: [] as Call[],
  /**
   * Whether the connection breaks before the answer. Android then makes the call once more by
   * itself, unless it is told not to.
   */
  breaks: (_address: string): boolean => false,
}));

const tell = (event: string, ...news: unknown[]) => hasEnded() || tellCode(event, news);
const hostOf = ({ address }: Call) => new URL(address).host;

async function ask({ method, address, headers, body, credentials }: Call) {
  const order = { method, headers, body, credentials };
  const answer = await playedCalls.fetch(address, order);
  if (!playedCalls.breaks(address)) return answer;
  if (isAndroid() && !address.endsWith(ONCE)) return playedCalls.fetch(address, order);
  throw new Error('The network connection was lost.');
}

async function perform(call: Call) {
  const { id, method, abort } = call;
  playedCalls.underWay.push(call);
  try {
    const answer = await ask(call);
    const text = method === 'HEAD' ? '' : await answer.text();
    if (abort.signal.aborted) return;
    const { status, url } = answer;
    tell('didReceiveNetworkResponse', id, status, Object.fromEntries(answer.headers), url);
    tell('didReceiveNetworkData', id, text);
    tell('didCompleteNetworkResponse', id, null, false);
  } catch (failure) {
    if (!abort.signal.aborted) tell('didCompleteNetworkResponse', id, String(failure), false);
  } finally {
    end(call);
  }
}

function end(call: Call) {
  playedCalls.underWay = playedCalls.underWay.filter((one) => one !== call);
  playedCalls.waiting = playedCalls.waiting.filter((one) => one !== call);
  const next = playedCalls.waiting.find(mayGo);
  if (!next) return;
  playedCalls.waiting = playedCalls.waiting.filter((one) => one !== next);
  void perform(next);
}

const mayGo = (call: Call) =>
  !isAndroid() || playedCalls.underWay.filter((one) => hostOf(one) === hostOf(call)).length < MOST;

async function send(call: Call) {
  await turn();
  if (call.abort.signal.aborted) return;
  const isTyped = call.headers.some(([name]) => name.toLowerCase() === 'content-type');
  if (isAndroid() && call.body !== undefined && !isTyped) {
    const fault = 'Payload is set but no content-type header specified';
    return void tell('didCompleteNetworkResponse', call.id, fault, false);
  }
  // It runs also while the call waits for others.
  const stop = () => {
    tell('didCompleteNetworkResponse', call.id, 'timeout', true);
    abortRequest(call.id);
  };
  if (call.limit) {
    const timer = beneath('setTimeout')(stop, call.limit);
    call.abort.signal.addEventListener('abort', () => clearTimeout(timer));
  }
  if (mayGo(call)) void perform(call);
  else playedCalls.waiting.push(call);
}

function abortRequest(id: number) {
  const call = [...playedCalls.underWay, ...playedCalls.waiting].find((one) => one.id === id);
  call?.abort.abort();
  if (call) end(call);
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

const Networking = {
  /** Both systems have their own order of what JavaScript hands over. */
  sendRequest(...order: unknown[]) {
    const abort = new AbortController();
    if (isAndroid()) {
      const [method, address, id, headers, data, , , limit, hasCookies] = order as [
        ...[string, string, number, [string, string][], { string?: string }],
        ...[string, boolean, number, boolean],
      ];
      const credentials = cookies(hasCookies);
      void send({ id, method, address, headers, body: data.string, credentials, limit, abort });
      return;
    }
    const [{ method, url: address, data, timeout: limit, ...rest }, tellId] = order as [
      Order,
      (id: number) => void,
    ];
    const id = ++lastId;
    void turn().then(() => tellId(id));
    const headers = Object.entries(rest.headers);
    const credentials = cookies(rest.withCredentials);
    void send({ id, method, address, headers, body: data.string, credentials, limit, abort });
  },
  abortRequest,
  addListener() {},
  removeListeners() {},
};

/** Gives the app's code the phone's own calls and sockets, in place of the test's. */
export function playCalls(): void {
  for (const [name, value] of Object.entries({ Networking, WebSocketModule }))
    Object.defineProperty(NativeModules, name, { value, configurable: true });
  const own = (name: string) => jest.requireActual(`react-native/Libraries/${name}`).default;
  Object.assign(globalThis, {
    XMLHttpRequest: own('Network/XMLHttpRequest'),
    WebSocket: own('WebSocket/WebSocket'),
  });
}
