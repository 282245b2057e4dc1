import type { Service, ServiceBases } from '@/core/contest/appFiles';
import { DEFAULTS } from '@/core/settings/defaults';
import { read, type Infer, type Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { late } from '@/device/late/late';
import { refreshFetch } from './refreshFetch';
import { ResponseError } from './responseError';
import { sameWords, type SendOptions } from './send';

const loadEnvelope = late(() => import('./envelope'));

/**
 * The start reads only public files, so the encryption is loaded later. If that fails, it counts as
 * a network failure.
 */
const envelope = () => sameWords(loadEnvelope());

/** The settings file has all other addresses, so its own is part of the build. */
export function addressOf(service: Service, path: string): string {
  const { settings } = globalStore.getState().app;
  const given: ServiceBases = { static: DEFAULTS.API.static };
  const base = (path === 'settings' ? given : (settings ?? given))[service];
  if (!base) throw new Error(`The settings name no address for the service "${service}".`);
  return `${base}/${path}`;
}

/** Reads a public file. */
export async function getStatic<Of extends Shape = Shape>(
  service: Service,
  path = '',
  shape?: Of,
  options?: SendOptions,
): Promise<Infer<Of>> {
  const url = addressOf(service, path);
  const response = await refreshFetch('fetchWithFetch', { url, options }).catch((failure) => {
    throw failure instanceof Error
      ? failure
      : Object.assign(new Error('404_FROM_ENDPOINT'), { status: failure.status });
  });
  return read(shape, JSON.parse(response.text));
}

/** Answers are encrypted, but failures are plain JSON with the error code as `type`. */
function failureIn(body: string): unknown {
  const failure: unknown = JSON.parse(body);
  return failure && typeof failure === 'object'
    ? failure
    : new Error(`Unexpected failure: ${body}`);
}

async function sealedCall<Of extends Shape>(
  service: Service,
  path: string,
  options: SendOptions,
  shape?: Of,
): Promise<Infer<Of>> {
  const url = addressOf(service, path);
  const { decrypt } = loadEnvelope.now() ?? (await envelope());
  const { response, body } = await refreshFetch('fetchEncryptedWithToken', { url, options }).catch(
    (failure) => {
      throw failure instanceof ResponseError ? failureIn(String(failure.body)) : failure;
    },
  );
  if (response.status >= 400) throw failureIn(body);
  return read(shape, decrypt(body));
}

/**
 * For a service whose body is only the encrypted text, and whose callers need the status: a refused
 * call rejects with a `ResponseError`. With a payload it is a POST.
 */
export async function exchangeSealed<Of extends Shape = Shape>(
  service: Service,
  path: string,
  { headers, payload }: { headers: Record<string, string>; payload?: object },
  shape?: Of,
): Promise<Infer<Of>> {
  const url = addressOf(service, path);
  const { encrypt, decrypt } = loadEnvelope.now() ?? (await envelope());
  const options = { headers, ...(payload && { method: 'POST', body: encrypt(payload) }) };
  const { response, body } = await refreshFetch('fetchEncryptedWithToken', { url, options });
  if (!response.ok) throw new ResponseError(response, body);
  return read(shape, decrypt(body));
}

const JSON_BODY = { 'Content-Type': 'application/json' };

/** Reads data of the user from the app's own backend. */
export const get = <Of extends Shape = Shape>(service: Service, path = '', shape?: Of) =>
  sealedCall(service, path, { method: 'GET', headers: JSON_BODY }, shape);

/** Sends an encrypted payload. Only the token says who the user is, so `userId` is removed. */
export async function post<Of extends Shape = Shape>(
  service: Service,
  path = '',
  payload: object = {},
  shape?: Of,
  options: SendOptions = {},
): Promise<Infer<Of>> {
  const { accessToken, userId: _userId, ...sent } = payload as Record<string, unknown>;
  const headers: Record<string, string> = { ...JSON_BODY };
  if (accessToken) headers.Authorization = `Bearer ${accessToken}`;
  const { encrypt } = loadEnvelope.now() ?? (await envelope());
  return sealedCall(
    service,
    path,
    {
      ...options,
      method: 'POST',
      headers,
      body: JSON.stringify({ data: encrypt(sent) }),
    },
    shape,
  );
}
