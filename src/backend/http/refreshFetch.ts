import { healthOf } from '@/core/life/health';
import type { ServiceName } from '@/core/life/reconnections';
import { Failure, failureCode, meaningOf, membersOf } from '@/core/values/failures';
import { fromJson } from '@/core/values/fromJson';
import { wait } from '@/core/values/wait';
import type { Reply } from '@/device/network/ask.types';
import { storedUser } from '../user/currentUser';
import { noteAccepted, renewAfterRefusal } from './renewal';
import { failureIn, send, type SendOptions } from './send';

export interface ServiceRequest {
  /** The service that is called. From the outcome, `healthOf` learns whether this service works. */
  service?: ServiceName;
  url: string;
  options?: SendOptions;
}

/**
 * The result of each kind of call. "nada" makes no call, but returns the stored token. If there is
 * none, it returns `undefined` after a second.
 */
interface Outcomes {
  fetchWithFetch: Reply;
  fetchWithToken: { response: Reply; body: unknown };
  fetchEncryptedWithToken: { response: Reply; body: string };
  nada: string | undefined;
}

/**
 * Adds the stored user's token, because the caller's may be out of date. The answer may be private,
 * so it isn't cached.
 */
function withBearer(options: SendOptions = {}): SendOptions {
  const { accessToken } = storedUser();
  if (!accessToken) return options;
  const headers = new Headers(options.headers);
  headers.set('Authorization', `Bearer ${accessToken}`);
  return { cache: 'no-store', ...options, headers };
}

/**
 * Whether the call reads something that a screen shows. Any other call changes something, or the
 * app repeats it by itself.
 */
export const isForScreen = ({
  method = 'GET',
  isForScreen: isSo = method === 'GET',
}: SendOptions = {}) => isSo;

/**
 * An answer that breaks off on its way can arrive as a success with an empty body. Only the answer
 * to a change may be empty: its status says enough.
 */
function assertWhole({ status, text }: Reply, options?: SendOptions): void {
  if (isForScreen(options) && status === 200 && !text)
    throw new Failure({ message: 'The answer is empty.' });
}

const kinds: { [Kind in keyof Outcomes]: (request: ServiceRequest) => Promise<Outcomes[Kind]> } = {
  async fetchWithFetch({ url, options }) {
    const response = await send(url, options);
    if (!response.ok) throw failureIn(response);
    assertWhole(response, options);
    return response;
  },
  async fetchWithToken({ url, options }) {
    const response = await send(url, withBearer(options));
    if (!response.ok) throw failureIn(response);
    assertWhole(response, options);
    // The answer to a change may be plain text instead of JSON.
    const read = isForScreen(options) ? parsed : ({ text }: Reply) => fromJson(text);
    const body = response.text ? read(response) : {};
    const { errors } = membersOf(body);
    if (Array.isArray(errors) && errors.length) {
      const { status } = response;
      throw new Failure({ type: failureCode(errors[0]), status, body: errors[0] });
    }
    return { response, body };
  },
  async fetchEncryptedWithToken({ url, options }) {
    const response = await send(url, withBearer(options));
    if (response.status > 400) throw failureIn(response);
    return { response, body: response.text };
  },
  async nada() {
    const { accessToken } = storedUser();
    if (!accessToken) await wait(1000);
    return accessToken;
  },
};

/**
 * The content of a successful answer. Throws if the answer isn't JSON: then a proxy has sent it,
 * not the service.
 */
export function parsed({ status, text }: Reply): unknown {
  try {
    return JSON.parse(text);
  } catch (cause) {
    throw new Failure({ status, body: text, message: 'The answer is no JSON.', cause });
  }
}

/**
 * A call's name for `healthOf`. It has the viewer's id, because what is refused to one viewer may
 * be given to the next.
 */
const nameOf = ({ url }: ServiceRequest) => `${url} ${storedUser().userId}`;

async function askAsUser<Kind extends keyof Outcomes>(
  kind: Kind,
  request: ServiceRequest,
): Promise<Outcomes[Kind]> {
  const user = storedUser();
  const hasToken = kind !== 'fetchWithFetch' && !!user.accessToken;
  const health = request.service && healthOf(request.service);
  const ask = async () => {
    const place = health?.leaves() ?? 0;
    try {
      const outcome = await kinds[kind](request);
      noteAccepted(request.url);
      const { response = outcome } = membersOf(outcome);
      health?.answered(membersOf(response).ok ? nameOf(request) : undefined);
      return outcome;
    } catch (failure) {
      health?.failed(failure, place);
      throw failure;
    }
  };
  try {
    return await ask();
  } catch (failure) {
    if (!hasToken || meaningOf(failure) !== 'signIn') throw failure;
    // Another call may have renewed the token already.
    if (storedUser().accessToken === user.accessToken)
      await renewAfterRefusal([request.url], failure, !isForScreen(request.options));
    const now = storedUser();
    if (!now.accessToken || now.userId !== user.userId) throw failure;
    return ask();
  }
}

/** Throws the failure. If an open screen may lack the answer, that screen loads again later. */
export function failCall({ service, url, options }: ServiceRequest, failure: unknown): never {
  const kind = isForScreen(options);
  if (kind && service)
    void healthOf(service).missing(nameOf({ url }), failure, kind === 'untilRefused');
  throw failure;
}

/**
 * Makes a call, with the stored user's token unless `kind` is "fetchWithFetch". If the token has
 * expired, it is renewed and the call is repeated, unless somebody else has signed in meanwhile.
 */
export const refreshFetch = <Kind extends keyof Outcomes>(
  kind: Kind,
  request: ServiceRequest = { url: '' },
): Promise<Outcomes[Kind]> =>
  askAsUser(kind, request).catch((failure) => failCall(request, failure));
