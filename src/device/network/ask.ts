import { Platform } from 'react-native';

import type { Ask } from './ask.types';

/**
 * By itself, an iPhone would give up after a minute of silence. That is too short: the callers set
 * limits of their own, and some are longer.
 */
const LONGEST = 10 * 60_000;

/**
 * At the end of an address, this mark tells Android's client not to repeat a call that has a body
 * (`scripts/withConnections.ts`). The mark isn't sent to the service.
 */
const ONCE = Platform.OS === 'android' ? '#once' : '';

/**
 * Makes a call without `fetch`: both kinds of `fetch` would lose answers on Android. Expo's takes
 * half an answer for a whole one. React Native's hands over an answer by a timer, and timers stand
 * still while the app isn't in front. If Android ended the app meanwhile, the answer would be lost,
 * and with it perhaps new tokens.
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
