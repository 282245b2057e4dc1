import { createTries } from '@/core/life/tries';
import { build } from '@/core/settings/build';
import * as v from '@/core/shapes';
import type { Failure } from '@/core/values/failures';
import { network } from '@/device/network/network';
import { foreground } from '@/device/system/foreground';
import { noteAccepted } from '../http/renewal';
import { errorHandler, GRAPHQL } from './errorHandler';
import type { Variables } from './sendOperation';
import { failureOf, serviceErrors } from './serviceErrors';

export interface Listener<Data = unknown> {
  /** An event that can't be read is skipped. */
  next(data: Data): void;
  /** Called when the subscription works again after a gap. Then load what was missed. */
  back?: () => void;
  /**
   * If true, `back` is also called when the subscription starts for the first time. Set it if
   * something may have been missed before that.
   */
  hasGap?: boolean;
}

interface Subscription extends Listener {
  data: string;
  shape: v.Shape;
  tries: ReturnType<typeof createTries>;
}

const frame = v.json(
  v.object({
    type: v.string(),
    id: v.maybe(v.text),
    payload: v.maybe(
      v.object({
        data: v.optional(v.unknown()),
        errors: v.maybe(serviceErrors),
        connectionTimeoutMs: v.maybe(v.numeric),
      }),
    ),
  }),
);

const CONNECT_TIME = 15_000;
/**
 * How a subscription that has failed is tried again: after pauses that grow. They get short again
 * once the subscription has worked for `steady`.
 */
const PACE = { first: 100, steady: 30_000 };
/**
 * The service may close all sockets at once. So each phone waits for a random time before it
 * connects again, at first up to ten seconds.
 */
const SOCKET_PACE = { ...PACE, first: 10_000, spread: 1 };
/**
 * An iPhone may close the socket while the app is in the background, and report it only a little
 * after the viewer is back. So if the socket closes within this time after the return, the app
 * connects again at once.
 */
const TIME_TO_HEAR = 2000;

const encoded = (part: object) => encodeURIComponent(btoa(JSON.stringify(part)));

const SOCKET = 'socket';

/**
 * Returns `subscribe`, which subscribes to live events. All its subscriptions share one socket,
 * which is open only while there are any.
 */
export function openRealtime(token: string) {
  const running = new Map<string, Subscription>();
  const authorization = { host: build.graphqlAddress.split('/')[2], Authorization: token };
  const tries = createTries(SOCKET_PACE);
  let socket: WebSocket | undefined;
  let isAccepted = false;
  let lastId = 0;
  let longestSilence = CONNECT_TIME;
  let silence: ReturnType<typeof setTimeout> | undefined;
  let silenceEnds = 0;
  let returnedAt = -Infinity;
  let stopWatching: (() => void) | undefined;

  const tell = (message: object) => socket?.send(JSON.stringify(message));

  function start(id: string, subscription: Subscription) {
    subscription.tries.cancel();
    const payload = { data: subscription.data, extensions: { authorization } };
    tell({ id, type: 'start', payload });
  }

  function disconnect() {
    clearTimeout(silence);
    tries.cancel();
    for (const subscription of running.values()) {
      subscription.tries.cancel();
      subscription.hasGap = true;
    }
    const left = socket;
    socket = undefined;
    isAccepted = false;
    left?.close();
  }

  function end(id: string) {
    running.get(id)?.tries.cancel();
    running.delete(id);
    if (running.size) return;
    disconnect();
    stopWatching?.();
    stopWatching = undefined;
  }

  function reconnect() {
    disconnect();
    if (running.size) tries.again(connect);
  }

  function restart(id: string) {
    const subscription = running.get(id);
    if (!subscription || !isAccepted) return;
    subscription.hasGap = true;
    subscription.tries.again(() => start(id, subscription));
  }

  /**
   * Calls `tryAgain` after a failure. If the token was refused and there is a new one, this first
   * ends the subscriptions in `ids`, so that `tryAgain` doesn't start them again. Their screens
   * subscribe anew with the new token.
   */
  async function fail(what: string, ids: string[], failure: Failure, tryAgain: () => void) {
    if (await errorHandler(failure, token, what)) ids.forEach(end);
    tryAgain();
  }

  /**
   * Connects again if the service sends nothing for `within` milliseconds. Its regular sign of life
   * shows that the connection still works: a socket doesn't report that it has lost the network.
   */
  function expectLife(within: number) {
    clearTimeout(silence);
    silence = setTimeout(reconnect, within);
    silenceEnds = Date.now() + within;
  }

  function receive({ type, id = '', payload }: v.Infer<typeof frame>) {
    const failure = () => failureOf(payload?.errors ?? []);
    const subscription = running.get(id);
    if (type === 'connection_ack' && !isAccepted) {
      isAccepted = true;
      noteAccepted(SOCKET);
      tries.succeeded();
      longestSilence = payload?.connectionTimeoutMs || longestSilence;
      running.forEach((one, startId) => start(startId, one));
    }
    if (isAccepted) expectLife(longestSilence);
    if (type === 'connection_error') {
      disconnect();
      void fail(SOCKET, [...running.keys()], failure(), () => socket || reconnect());
    }
    if (!subscription) return;
    if (type === 'error') void fail(subscription.data, [id], failure(), () => restart(id));
    if (type === 'start_ack') {
      const { hasGap } = subscription;
      subscription.hasGap = false;
      subscription.tries.succeeded();
      noteAccepted(subscription.data, GRAPHQL);
      if (hasGap) subscription.back?.();
    }
    if (type === 'data') {
      const event = v.tryRead(subscription.shape, payload?.data);
      if (event) subscription.next(event);
    }
  }

  function connect() {
    tries.cancel();
    returnedAt = -Infinity;
    const address = `${build.graphqlRealtime}?header=${encoded(authorization)}&payload=${encoded({})}`;
    const opened = new WebSocket(address, 'graphql-ws');
    socket = opened;
    expectLife(CONNECT_TIME);
    const whileInUse =
      <Event>(react: (event: Event) => void) =>
      (event: Event) => {
        if (socket === opened) react(event);
      };
    opened.onopen = () => {
      if (socket === opened) tell({ type: 'connection_init' });
      // This socket is no longer used. Android can't close one that is still connecting, so close
      // it now.
      else opened.close();
    };
    opened.onmessage = whileInUse(({ data }: MessageEvent) => {
      const message = v.tryRead(frame, data);
      if (message) receive(message);
    });
    opened.onclose = whileInUse(() =>
      Date.now() - returnedAt < TIME_TO_HEAR ? replace() : reconnect(),
    );
  }

  /**
   * Connects at once, for a viewer who is back. `reconnect` would pause, in case many phones have
   * lost their sockets.
   */
  function replace() {
    disconnect();
    connect();
  }

  /**
   * When the viewer comes back, replaces a socket that has died in the background. A dead socket
   * may report nothing, and `expectLife` notices it late: in the background, Android even stops its
   * timer.
   */
  function watch() {
    const ends = [
      network.subscribe((isConnected) => isConnected || reconnect()),
      foreground.subscribe((state) => {
        if (state !== 'active' || !socket) return;
        if (Date.now() > silenceEnds) replace();
        else returnedAt = Date.now();
      }),
    ];
    return () => ends.forEach((end) => end());
  }

  return {
    subscribe<Of extends v.Shape = v.Shape>(
      query: string,
      variables: Variables,
      listener: Listener<v.Infer<Of>>,
      shape?: Of,
    ): () => void {
      const id = String(++lastId);
      const data = JSON.stringify({ query, variables });
      const subscription = {
        ...listener,
        shape: shape ?? v.unknown(),
        data,
        tries: createTries(PACE),
      };
      running.set(id, subscription);
      stopWatching ??= watch();
      if (isAccepted) start(id, subscription);
      else if (running.size === 1) connect();
      return () => {
        if (!running.has(id)) return;
        if (isAccepted) tell({ id, type: 'stop' });
        end(id);
      };
    },
    close: () => [...running.keys()].forEach(end),
  };
}
