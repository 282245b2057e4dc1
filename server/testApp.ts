import nacl from 'tweetnacl';
import type { Service } from './service';
import { startBackend } from './start';

/*
 * Encrypts and decrypts as the app does. The keys are copies of the app's
 * (`src/core/settings/build.ts`), so that tests fail if somebody changes the backend's keys
 * (`wire/sealing.ts`).
 */
const toBytes = (text: string) => new Uint8Array(Buffer.from(text, 'base64url'));
const toText = (bytes: Uint8Array) =>
  Buffer.from(bytes).toString('base64').replaceAll('+', '-').replaceAll('/', '_');

const BACKEND_KEY = toBytes('pOCSkrZRwni5dyxWn1-puxPZBrRqtoyd-dwrRAn4ogk=');
const ANSWER_KEY = toBytes('AgICAgICAgICAgICAgICAgICAgICAgICAgICAgICAgI=');

function seal(value: unknown): string {
  const pair = nacl.box.keyPair();
  const nonce = nacl.randomBytes(24);
  const message = new Uint8Array(Buffer.from(JSON.stringify(value)));
  const box = nacl.box(message, nonce, BACKEND_KEY, pair.secretKey);
  return JSON.stringify({ c: toText(box), e: toText(pair.publicKey), n: toText(nonce) });
}

function open({ c, e, n }: { c: string; e: string; n: string }) {
  const message = nacl.box.open(toBytes(c), toBytes(n), toBytes(e), ANSWER_KEY);
  return message && JSON.parse(Buffer.from(message).toString());
}

export interface Answer {
  status: number;
  body: any;
}

/**
 * The returned functions call the backend's services as the app does, and send orders to
 * `/control`.
 */
export function testApp(options: { page?: string; services?: Service[] } = {}) {
  let backend: Awaited<ReturnType<typeof startBackend>>;
  beforeAll(async () => {
    backend = await startBackend({ port: 0, ...options });
  });
  afterAll(() => backend.close());
  beforeEach(() => control('reset'));

  const address = () => backend.address;
  const call = async (
    method: string,
    path: string,
    { token, body }: { token?: string; body?: unknown } = {},
  ): Promise<Answer> => {
    const response = await fetch(address() + path, {
      method,
      headers: {
        ...(body !== undefined && { 'Content-Type': 'application/json' }),
        ...(token && { Authorization: `Bearer ${token}` }),
      },
      body: body === undefined ? undefined : JSON.stringify(body),
    });
    return { status: response.status, body: await response.json() };
  };

  const control = async (order: string, body: unknown = {}) =>
    (await call('POST', `/control/${order}`, { body })).body;

  /** Makes these changes to a viewer, and returns a token of theirs. */
  const tokenOf = async (userId: string, changes: object = {}): Promise<string> =>
    (await control('user', { userId, ...changes })).accessToken;

  return {
    address,
    call,
    control,
    tokenOf,
    /** Makes a call that needs no token. */
    get: async (path: string) => (await call('GET', path)).body,
    /** Sends a viewer's query or mutation. Returns `data` and `errors`. */
    graphql: async (userId: string, query: string, variables?: object) =>
      (await call('POST', '/graphql', { token: await tokenOf(userId), body: { query, variables } }))
        .body,
    sealed: async (path: string, token: string, payload?: unknown): Promise<Answer> => {
      const answer = await call(payload ? 'POST' : 'GET', path, {
        token,
        ...(payload !== undefined && {
          body: path.startsWith('/quiz/') ? JSON.parse(seal(payload)) : { data: seal(payload) },
        }),
      });
      return answer.status < 400 ? { ...answer, body: open(answer.body) } : answer;
    },
    log: async () => (await call('GET', '/control/log')).body as any[],
  };
}
