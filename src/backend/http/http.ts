import type { Service, ServiceBases } from '@/core/contest/appFiles';
import { DEFAULTS } from '@/core/settings/defaults';
import { is, read, type Infer, type Shape } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { Failure } from '@/core/values/failures';
import { late } from '@/device/late/late';
import type { Reply } from '@/device/network/ask.types';
import { checkClock } from './checkClock';
import { failCall, isForScreen, parsed, refreshFetch } from './refreshFetch';
import { failureIn, orNoAnswer, type SendOptions } from './send';

const loadEnvelope = late(() => import('./envelope'));

/**
 * The start reads only public files, so the encryption is loaded later. If that fails, it counts as
 * a call without an answer.
 */
const envelope = () => orNoAnswer(loadEnvelope());

/** The settings file has all other addresses, so its own is part of the build. */
function addressOf(service: Service, path: string): string {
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
  const response = await refreshFetch('fetchWithFetch', { service, url, options }).catch(
    (failure) => {
      const { status } = failure as Failure;
      throw status ? new Failure({ status, message: '404_FROM_ENDPOINT' }) : failure;
    },
  );
  return read(shape, parsed(response));
}

/** Calls a service that speaks plain JSON, with the viewer's token. */
export async function callJson<Of extends Shape = Shape>(
  service: Service,
  path: string,
  options: SendOptions,
  shape?: Of,
): Promise<Infer<Of>> {
  const url = addressOf(service, path);
  return read(shape, (await refreshFetch('fetchWithToken', { service, url, options })).body);
}

async function opened(response: Reply, body: string): Promise<unknown> {
  const { decrypt } = loadEnvelope.now() ?? (await envelope());
  try {
    return decrypt(body);
  } catch (cause) {
    const message = 'The answer was not sealed for this app.';
    throw new Failure({ status: response.status, body, message, cause });
  }
}

/**
 * Calls a service whose answers are encrypted, with the viewer's token. A `payload` makes the call
 * a POST, and is encrypted too. If the call changes something and the shape allows `undefined`, an
 * answer that can't be decrypted is no failure: the change was made all the same.
 */
export async function callSealed<Of extends Shape = Shape>(
  service: Service,
  path: string,
  { payload, wrap = (sealed) => sealed, ...options }: SealedOptions,
  shape?: Of,
): Promise<Infer<Of>> {
  const url = addressOf(service, path);
  // Don't wait if the encryption is loaded: while a page closes, the browser only sends calls that
  // begin at once.
  const { encrypt } = loadEnvelope.now() ?? (await envelope());
  if (payload) Object.assign(options, { method: 'POST', body: wrap(encrypt(payload)) });
  const request = { service, url, options };
  const begun = Date.now();
  const { response, body } = await refreshFetch('fetchEncryptedWithToken', request);
  checkClock(service, response.date, begun);
  if (!response.ok) return failCall(request, failureIn(response));
  if (!shape) return undefined;
  const needsNothing = !isForScreen(options) && is(shape, undefined);
  return read(
    shape,
    await opened(response, body).catch((failure) =>
      needsNothing ? undefined : failCall(request, failure),
    ),
  );
}

interface SealedOptions extends Omit<SendOptions, 'method' | 'body'> {
  payload?: object;
  wrap?: (sealed: string) => string;
}

const JSON_BODY = { 'Content-Type': 'application/json' };

/** Makes a GET call to one of the contest's own services. The answer is encrypted. */
export const get = <Of extends Shape = Shape>(service: Service, path = '', shape?: Of) =>
  callSealed(service, path, { headers: JSON_BODY }, shape);

/** Sends an encrypted payload. Only the token says who the user is, so `userId` is removed. */
export function post<Of extends Shape = Shape>(
  service: Service,
  path = '',
  payload: object = {},
  shape?: Of,
  options: SendOptions = {},
): Promise<Infer<Of>> {
  const { accessToken, userId: _userId, ...sent } = payload as Record<string, unknown>;
  const headers: Record<string, string> = { ...JSON_BODY };
  if (accessToken) headers.Authorization = `Bearer ${accessToken}`;
  const wrap = (data: string) => JSON.stringify({ data });
  return callSealed(service, path, { ...options, headers, payload: sent, wrap }, shape);
}
