import { membersOf } from '@/core/values/failures';
import { wait } from '@/core/values/wait';
import { storedUser } from '../user/currentUser';
import { refreshToken } from './renewal';
import { ResponseError } from './responseError';
import { send, type Reply, type SendOptions } from './send';

export interface ServiceRequest {
  url: string;
  options?: SendOptions;
}

/** The result of each kind of call. */
interface Outcomes {
  fetchWithFetch: Reply;
  fetchWithToken: { response: Reply; body: unknown };
  fetchEncryptedWithToken: { response: Reply; body: string };
  nada: string | undefined;
}

/**
 * Adds the stored user's token. It is read again for each request, and replaces one from the
 * caller.
 */
function withBearer(options: SendOptions = {}): SendOptions {
  const { accessToken } = storedUser();
  if (!accessToken) return options;
  const headers = new Headers(options.headers);
  headers.set('Authorization', `Bearer ${accessToken}`);
  return { ...options, headers };
}

/** Some successful answers have no body, and the errors of a gateway are no JSON. */
function parsed(text: string, isSuccess: boolean): unknown {
  try {
    return text ? JSON.parse(text) : {};
  } catch (error) {
    if (isSuccess) throw error;
    return text;
  }
}

const kinds: { [Kind in keyof Outcomes]: (request: ServiceRequest) => Promise<Outcomes[Kind]> } = {
  async fetchWithFetch({ url, options }) {
    const response = await send(url, options);
    if (!response.ok) throw response;
    return response;
  },
  async fetchWithToken({ url, options }) {
    const response = await send(url, withBearer(options));
    const body = parsed(response.text, response.ok);
    if (!response.ok) throw new ResponseError(response, body);
    const { errors } = membersOf(body);
    if (Array.isArray(errors) && errors.length) throw errors[0];
    return { response, body };
  },
  async fetchEncryptedWithToken({ url, options }) {
    const response = await send(url, withBearer(options));
    const body = response.text;
    if (response.status > 400) throw new ResponseError(response, body);
    return { response, body };
  },
  async nada() {
    const { accessToken } = storedUser();
    if (!accessToken) await wait(1000);
    return accessToken;
  },
};

/** Each service has its error code for an invalid token in another place. */
const isTokenRefused = (failure: unknown): boolean =>
  !!JSON.stringify(failure, (member, value) => (member === 'response' ? undefined : value))
    ?.toLowerCase()
    .includes('invalid_token');

/**
 * Makes a call as the stored user. If the token has expired, it is renewed and the call is
 * repeated, unless somebody else has signed in meanwhile.
 */
export async function refreshFetch<Kind extends keyof Outcomes>(
  kind: Kind,
  request: ServiceRequest = { url: '' },
): Promise<Outcomes[Kind]> {
  const user = storedUser();
  const hasToken = kind !== 'fetchWithFetch' && !!user.accessToken;
  try {
    return await kinds[kind](request);
  } catch (failure) {
    if (!hasToken || !isTokenRefused(failure)) throw failure;
    // Another call may have renewed the token already.
    if (storedUser().accessToken === user.accessToken) await refreshToken();
    const now = storedUser();
    if (!now.accessToken || now.userId !== user.userId) throw failure;
    return kinds[kind](request);
  }
}
