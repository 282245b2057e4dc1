import { isNetworkFailure } from '@/core/life/whenConnected';
import { DEFAULTS } from '@/core/settings/defaults';
import { globalStore } from '@/core/store/globalStore';
import { failureCode, failureMessage, membersOf } from '@/core/values/failures';
import { handedDown } from '../handedDown';
import { refreshFetch } from '../http/refreshFetch';
import { failureType } from '../http/responseError';
import { currentUser } from '../user/currentUser';

/** The account service and the profile service, as the settings call them. */
type Service = 'tavo' | 'palvo';

const bases: Partial<Record<Service, string>> = {};

/** Read once: a service stays where it was when the app first asked it. */
function addressOf(service: Service, path: string): string {
  if (/^https?:\/\//.test(path)) return path;
  bases[service] ??= globalStore.getState().app.settings?.[service];
  if (!bases[service]) throw new Error(`The settings name no address for "${service}".`);
  return bases[service] + path;
}

async function send(service: Service, path: string, options: RequestInit): Promise<unknown> {
  try {
    const url = addressOf(service, path);
    return (await refreshFetch('fetchWithToken', { url, options })).body;
  } catch (failure) {
    // A copy of an error has no words, and the start knows a dead network by them.
    if (isNetworkFailure(failure)) throw { type: '', message: failureMessage(failure) };
    throw { ...membersOf(failure), type: failureType(failure) };
  }
}

const OUTDATED = 'ACCEPTED_TERMS_OUTDATED';

const { termsLatest, termsStatus, termsAccepted, revokeToken } = DEFAULTS.UAEndPoints;
/** With these somebody accepts new terms, or leaves: they can't wait until that is done. */
const NEVER_WAIT: string[] = [termsLatest, termsStatus, termsAccepted, revokeToken];

/**
 * Makes a call and gives its answer, or fails with the service's error code as `type`, empty when
 * there was no answer. A viewer's call that is refused because of new terms waits until they are
 * accepted, and is made once more.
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
    if (!asker || NEVER_WAIT.includes(path)) throw { type: OUTDATED };
    // They may have been accepted while this call was under way.
    if (viewer()?.termsVersion === asker.termsVersion) await handedDown.revalidateTerms();
    if (viewer()?.userId !== asker.userId) throw { type: OUTDATED };
    return send(service, path, options);
  }
}
