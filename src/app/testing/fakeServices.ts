/*
 * Replaces the global `fetch` by one that lists the app's calls and lets the test's own function
 * answer them, so that the real store and reducers run without a network. A body that the app has
 * encrypted is decrypted before the test sees it, and an answer given as `sealed` is encrypted for
 * the app. `startFakeServices` must come before `signIn`, because it creates the store that takes
 * the login.
 */
import nacl from 'tweetnacl';

import { userLoggedIn } from '@/backend/user/userEvents';
import { getSettingsSuccess } from '@/core/contest/appActions';
import { createGlobalStore, globalStore, storeOf } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import { rootReducer } from '../store/rootReducer';

/** For tests: the real store over a fake network. */

export interface SentRequest {
  method: string;
  url: string;
  headers: Headers;
  /** Decrypted, if it was encrypted. */
  body: unknown;
}

export type Answer = { status?: number; body?: unknown; sealed?: unknown } | Error;

const SERVER_SECRET = new Uint8Array(32).fill(1);
const APP_PUBLIC = nacl.box.keyPair.fromSecretKey(new Uint8Array(32).fill(2)).publicKey;

const bytesOf = (text: string) => new Uint8Array(Buffer.from(text, 'base64url'));
/**
 * Keeps the `=` at the end, unlike Node's own `base64url`: the byte 251 becomes `-w==`, not `-w`.
 */
const textOf = (bytes: Uint8Array) =>
  Buffer.from(bytes).toString('base64').replaceAll('+', '-').replaceAll('/', '_');

function opened(text: string): unknown {
  const { c, e, n } = JSON.parse(text);
  // Gives null if the keys or the nonce don't fit. The next line then throws, so the app's `fetch`
  // fails before the call is listed.
  const message = nacl.box.open(bytesOf(c), bytesOf(n), bytesOf(e), SERVER_SECRET);
  return JSON.parse(Buffer.from(message!).toString());
}

export function sealed(value: unknown): string {
  const pair = nacl.box.keyPair();
  const nonce = nacl.randomBytes(24);
  const message = new Uint8Array(Buffer.from(JSON.stringify(value)));
  const box = nacl.box(message, nonce, APP_PUBLIC, pair.secretKey);
  return JSON.stringify({ c: textOf(box), e: textOf(pair.publicKey), n: textOf(nonce) });
}

function bodyOf(text: unknown): unknown {
  if (typeof text !== 'string') return undefined;
  if (!text.startsWith('{')) return text;
  const body = JSON.parse(text);
  if (body.c && body.e && body.n) return opened(text);
  // The encrypted text may also be the member `data` of a plain record. It is recognised only if
  // `c` comes first in it.
  return /^\{"c":/.test(body.data) ? opened(body.data) : body;
}

const SERVICES = [
  'static',
  'vote',
  'login',
  'account',
  'friends',
  'prediction',
  'quiz',
  'groups',
  'tavo',
  'palvo',
  'rezeduzi',
  'rezeduziFiles',
  'avatarList',
  'survey',
];

/**
 * Lets `answer` answer the app's calls, and creates a new store. Returns the list of calls, which
 * grows with each one.
 */
export function startFakeServices(
  answer: (request: SentRequest) => Answer | Promise<Answer>,
  state: Partial<RootState> = {},
) {
  const sent: SentRequest[] = [];
  global.fetch = jest.fn(async (url, options: RequestInit = {}) => {
    const request = {
      method: options.method ?? 'GET',
      url: String(url),
      headers: new Headers(options.headers),
      body: bodyOf(options.body),
    };
    // Listed before the answer is awaited, so a test also sees calls that fail or still wait.
    sent.push(request);
    const given = await answer(request);
    if (given instanceof Error) throw given;
    const { status = 200, body = {} } = given;
    const text = 'sealed' in given ? sealed(given.sealed) : JSON.stringify(body);
    // A text or bytes go out as they are, not as JSON, and win over `sealed` if both are given.
    const isRaw = typeof body === 'string' || body instanceof Uint8Array;
    return new Response(isRaw ? (body as BodyInit) : text, { status });
  }) as typeof fetch;

  createGlobalStore(
    storeOf(rootReducer, { ...rootReducer(undefined, { type: 'start' }), ...state }),
  );
  const settings = Object.fromEntries(SERVICES.map((name) => [name, `https://${name}.example`]));
  globalStore.dispatch(getSettingsSuccess({ settings }));
  return sent;
}

/**
 * Never set back, so a later login in the same test file gets other tokens: `access-1`, then
 * `access-2`.
 */
let pairs = 0;

export function signIn(userId = 'lo', fields: object = {}) {
  pairs += 1;
  const pair = { accessToken: `access-${pairs}`, refreshToken: `refresh-${pairs}` };
  globalStore.dispatch(userLoggedIn({ userId, ...pair, ...fields }));
  return pair;
}
