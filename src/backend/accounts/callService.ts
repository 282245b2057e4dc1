import { DEFAULTS } from '@/core/settings/defaults';
import { globalStore } from '@/core/store/globalStore';
import { Failure, failureCode } from '@/core/values/failures';
import { handedDown } from '../handedDown';
import { refreshFetch } from '../http/refreshFetch';
import { currentUser, storedUser } from '../user/currentUser';
import type { UserRecord } from '../user/userRecord';

/** The names of the account service and the profile service in the settings. */
type Service = 'tavo' | 'palvo';

/** Throws if the user has no token, because the service would refuse the call anyway. */
export function bearerOf({ accessToken = storedUser().accessToken }: Partial<UserRecord>): string {
  if (!accessToken) throw new Failure({ type: 'INVALID_TOKEN' });
  return `Bearer ${accessToken}`;
}

const bases: Partial<Record<Service, string>> = {};

/** Reads a service's address from the settings only at the first call to that service. */
export function addressOf(service: Service, path: string): string {
  if (/^https?:\/\//.test(path)) return path;
  bases[service] ??= globalStore.getState().app.settings?.[service];
  if (!bases[service]) throw new Error(`The settings name no address for "${service}".`);
  return bases[service] + path;
}

async function send(service: Service, path: string, options: RequestInit): Promise<unknown> {
  const url = addressOf(service, path);
  return (await refreshFetch('fetchWithToken', { service, url, options })).body;
}

const OUTDATED = 'ACCEPTED_TERMS_OUTDATED';

const { termsLatest, termsStatus, termsAccepted } = DEFAULTS.UAEndPoints;
/** These calls are needed to accept new terms, so they can't wait until the terms are accepted. */
const NEVER_WAIT: string[] = [termsLatest, termsStatus, termsAccepted];

/**
 * Makes a call. If the service refuses it because of new terms, repeats it when the viewer has
 * accepted them.
 */
export async function callService(
  service: Service,
  path: string,
  options: RequestInit,
): Promise<unknown> {
  const viewer = () => currentUser(globalStore.getState());
  const asker = viewer();
  try {
    return await send(service, path, options);
  } catch (failure) {
    if (failureCode(failure) !== OUTDATED) throw failure;
    const hasLeft = () => viewer()?.userId !== asker?.userId;
    if (!asker || NEVER_WAIT.includes(path) || hasLeft()) throw failure;
    // Let the viewer accept the new terms, unless they did so while this call was under way.
    if (viewer()?.termsVersion === asker.termsVersion) await handedDown.revalidateTerms();
    if (hasLeft()) throw failure;
    return send(service, path, options);
  }
}
