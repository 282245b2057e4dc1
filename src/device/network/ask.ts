import { Platform } from 'react-native';

import type { Ask } from './ask.types';

/**
 * An iPhone would give up after a minute of silence. The callers have limits of their own, and some
 * of these are longer.
 */
const LONGEST = 10 * 60_000;

/** Tells Android's client not to repeat the call (`scripts/withConnections.ts`). No service sees it. */
const ONCE = Platform.OS === 'android' ? '#once' : '';

/**
 * Both kinds of `fetch` would lose answers on Android. Expo's takes half an answer for a whole one.
 * React Native's hands over an answer by a timer, which rests while the app isn't in front: new tokens
 * that come just then would never be stored.
 */
export const ask: Ask = (
  address,
  { method = 'GET', headers, body, cache, signal, isSentOnce = false },
) =>
  new Promise((resolve, reject) => {
    const call = new XMLHttpRequest();
    call.open(method, isSentOnce ? `${address}${ONCE}` : address);
    call.timeout = LONGEST;
    // Send no cookies: they would still be there after a sign-out. A browser sends the services
    // none either.
    call.withCredentials = false;
    new Headers(headers).forEach((value, name) => call.setRequestHeader(name, value));
    // Both systems have a cache. `no-cache` asks them not to answer from it, `no-store` not to
    // write to it.
    if (cache === 'no-store') call.setRequestHeader('Cache-Control', 'no-cache, no-store');
    call.onload = () => {
      const { status, responseText: text } = call;
      const date = call.getResponseHeader('date') ?? undefined;
      resolve({ ok: status >= 200 && status < 300, status, text, date });
    };
    call.onerror = call.ontimeout = call.onabort = () => reject(new Error('No whole answer.'));
    signal?.addEventListener('abort', () => call.abort());
    call.send(body as XMLHttpRequestBodyInit | undefined);
  });
