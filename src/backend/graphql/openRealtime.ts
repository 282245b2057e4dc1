import { build } from '@/core/settings/build';
import { tryRead, unknown, type Infer, type Shape } from '@/core/shapes';
import { errorHandler } from './errorHandler';
import { GraphqlFailure } from './GraphqlFailure';
import { retryWait } from './retryWait';
import type { Variables } from './sendOperation';

export interface Listener<Data = unknown> {
  /** An event that can't be read is left out. */
  next(data: Data): void;
  /** It listens again after a gap: the time to ask for what was missed. */
  back?: () => void;
  /** It begins after a gap, as the heir of a subscription on an older token. */
  hasGap?: boolean;
  /** The subscription has ended; a refused token is being renewed already. */
  error?: (failure: GraphqlFailure) => void;
}

interface Subscription extends Listener {
  data: string;
  shape: Shape;
}

interface Message {
  type: string;
  id: string;
  payload?: { data?: unknown; errors?: []; connectionTimeoutMs?: number };
}

const LONGEST_WAIT = 30_000;
const CONNECT_TIME = 15_000;

const encoded = (part: object) => encodeURIComponent(btoa(JSON.stringify(part)));

/** Live events: one socket for all subscriptions of a token, open only while there are any. */
export function openRealtime(token: string) {
  const running = new Map<string, Subscription>();
  const authorization = { host: build.graphqlAddress.split('/')[2], Authorization: token };
  let socket: WebSocket | undefined;
  let isAccepted = false;
  let lastId = 0;
  let silentAttempts = 0;
  let longestSilence = CONNECT_TIME;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const tell = (message: object) => socket?.send(JSON.stringify(message));

  const start = (id: string, { data }: Subscription) =>
    tell({ id, type: 'start', payload: { data, extensions: { authorization } } });

  function disconnect() {
    clearTimeout(timer);
    const left = socket;
    socket = undefined;
    isAccepted = false;
    left?.close();
  }

  function end(id: string) {
    running.delete(id);
    if (!running.size) disconnect();
  }

  function fail(ids: Iterable<string>, payload: { errors?: [] } = {}) {
    const failure = new GraphqlFailure(payload.errors ?? [], token);
    for (const id of [...ids]) {
      const listener = running.get(id);
      end(id);
      listener?.error?.(failure);
    }
    void errorHandler(failure);
  }

  /** A network that is gone tells nobody: the service's regular sign of life stays away. */
  function expectLife() {
    clearTimeout(timer);
    timer = setTimeout(reconnect, longestSilence);
  }

  function reconnect() {
    disconnect();
    running.forEach((subscription) => (subscription.hasGap = true));
    if (running.size) timer = setTimeout(connect, retryWait(++silentAttempts, LONGEST_WAIT));
  }

  function receive({ type, id, payload }: Message) {
    expectLife();
    if (type === 'connection_ack') {
      isAccepted = true;
      silentAttempts = 0;
      longestSilence = payload?.connectionTimeoutMs ?? longestSilence;
      running.forEach((subscription, startId) => start(startId, subscription));
    }
    if (type === 'connection_error') fail(running.keys(), payload);
    const subscription = running.get(id);
    if (type === 'start_ack' && subscription?.hasGap) {
      subscription.hasGap = false;
      subscription.back?.();
    }
    if (type === 'data' && subscription) {
      const event = tryRead(subscription.shape, payload?.data);
      if (event) subscription.next(event);
    }
    if (type === 'error') fail([id], payload);
  }

  function connect() {
    const address = `${build.graphqlRealtime}?header=${encoded(authorization)}&payload=${encoded({})}`;
    const opened = new WebSocket(address, 'graphql-ws');
    socket = opened;
    expectLife();
    // A socket that was given up may still have something to say.
    const whileInUse =
      <Event>(react: (event: Event) => void) =>
      (event: Event) => {
        if (socket === opened) react(event);
      };
    opened.onopen = whileInUse(() => tell({ type: 'connection_init' }));
    opened.onmessage = whileInUse(({ data }: MessageEvent) => receive(JSON.parse(data)));
    opened.onclose = whileInUse(reconnect);
  }

  return {
    subscribe<Of extends Shape = Shape>(
      query: string,
      variables: Variables,
      listener: Listener<Infer<Of>>,
      shape?: Of,
    ): () => void {
      const id = String(++lastId);
      const subscription = {
        ...listener,
        shape: shape ?? unknown(),
        data: JSON.stringify({ query, variables }),
      };
      running.set(id, subscription);
      if (isAccepted) start(id, subscription);
      else if (running.size === 1) connect();
      return () => {
        if (!running.has(id)) return;
        if (isAccepted) tell({ id, type: 'stop' });
        end(id);
      };
    },
    close() {
      running.clear();
      disconnect();
    },
  };
}
