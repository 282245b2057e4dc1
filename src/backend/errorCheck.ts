import { hideLoader, hidePrompt, showPrompt, type PromptButton } from '@/core/life/lifeActions';
import { noScreen, type AskingScreen } from '@/core/life/screenNow';
import { DEFAULTS } from '@/core/settings/defaults';
import type { ErrorEntry } from '@/core/settings/errorTable';
import type { Thunk } from '@/core/store/actions';
import { errorText, type ErrorName } from '@/core/texts/errorText';
import { textsOf } from '@/core/texts/texts';
import { Failure, failureCode, failureMessage, meaningOf } from '@/core/values/failures';
import { handedDown } from './handedDown';
import { viewerId } from './user/currentUser';
import { ViewerLeft } from './user/forViewer';
import { putUserInNether } from './user/userEvents';

/**
 * The failure, and where it happened. From `area` and `operation`, the prompt makes a code that
 * viewers can tell the support. `layout` 2 is the look of the sign-in's prompts.
 */
export type FailureReport = [failure: unknown, area: string, operation: string, layout?: 1 | 2];

const NOTHING: FailureReport = ['', 'blank', 'blank'];

/**
 * The name by which the text for a failure is found. Empty if there is nothing to show, as for a
 * network failure.
 */
export function errorKey(failure: unknown): string {
  if (failure instanceof ViewerLeft || meaningOf(failure) === 'noAnswer') return '';
  const key = failureCode(failure) || failureMessage(failure).replace(/^Error: /, '') || failure;
  return typeof key === 'string' ? key : '';
}

const short = (name: string) => name.slice(0, 4).toUpperCase();

const codeOf = ({ code = 'UN' }: ErrorEntry, area: string, operation: string) =>
  [code, short(area), short(operation.replace(/^get/, ''))].join('-');

const OTHER_DEVICE: string[] = ['UDID_MISMATCH', 'ACCOUNT_IN_USE'];

/**
 * For a viewer who has gone on with another device. Hearts count only from the device of the last
 * login, so to vote from this device, the viewer must sign out and in again.
 */
export const leaveButtons =
  (logout = handedDown.logout): Thunk<PromptButton[]> =>
  (dispatch) => {
    const general = textsOf('messages.general');
    const leave = () => void dispatch(logout());
    const stay = () => void dispatch(hidePrompt());
    return [
      { text: general('btn_logout', 'Logga ut'), call: leave, special: true },
      { text: general('btn_cancel', 'Avbryt'), call: stay, special: true },
    ];
  };

/**
 * Failures that may be over soon, besides those that `Failure` knows by name. `DEFAULT` is any
 * failure that isn't in the error table.
 */
const PASSING: ErrorName[] = ['DEFAULT', 'PHONE_TOO_MANY_REQUESTS', 'EMAIL_TOO_MANY_REQUESTS'];

/**
 * Whether a failure may be over soon, so that the viewer can go on. Only its name decides, because
 * its status may mislead: a service may demand a newer app with a 503, and that demand stays.
 */
const isPassing = (name: ErrorName) =>
  PASSING.includes(name) || new Failure({ type: name }).meaning === 'later';

const LONGEST = 10;

/** For a viewer who can go on: the prompt doesn't hold them up, and leads them nowhere. */
const softened = (entry: ErrorEntry): ErrorEntry => ({
  ...entry,
  cclose: true,
  timed: entry.timed === false ? LONGEST : entry.timed,
  slogout: false,
});

interface Telling {
  prompt: ReturnType<typeof showPrompt>;
  /** Whether the viewer can't go on as before. Then the prompt shows wherever they are. */
  isUrgent: boolean;
}

/** What the viewer reads of a failure. `undefined` if there is nothing to show. */
const tellingOf =
  (report: unknown): Thunk<Telling | undefined> =>
  (dispatch, getState) => {
    const [failure, area, operation, mode = 1] = Array.isArray(report)
      ? (report as FailureReport)
      : NOTHING;
    const key = errorKey(failure);
    if (!key) return undefined;

    const name = Object.hasOwn(DEFAULTS.error, key) ? (key as ErrorName) : 'DEFAULT';
    const isElsewhere = OTHER_DEVICE.includes(name) && !!viewerId(getState());
    const canGoOn = isElsewhere || isPassing(name);
    const entry = canGoOn ? softened(DEFAULTS.error[name]) : DEFAULTS.error[name];
    if (entry.dlogout) dispatch(putUserInNether());
    const { alertLayout = 1, timed = DEFAULTS.timed.messagesDel1, slogout = false } = entry;
    // `staticActions` reads public files. If one can't be read, don't lead the viewer to the error
    // screen (`putUserInNether`).
    const leadsOut = slogout && area !== 'staticActions';
    const prompt = showPrompt(
      errorText(name),
      isElsewhere ? dispatch(leaveButtons()) : (entry.children ?? false),
      entry.type ?? 'error',
      entry.cclose ?? true,
      timed,
      leadsOut,
      codeOf(entry, area, operation),
      entry.title ?? false,
      alertLayout !== 1 || mode !== 1 ? 2 : 1,
    );
    return { prompt, isUrgent: leadsOut || !!entry.prio };
  };

/** Shows a failure in a prompt. Resolves with false if there is nothing to show. */
export const errorCheck =
  (report: unknown): Thunk<Promise<Telling['prompt'] | false>> =>
  async (dispatch) => {
    const telling = dispatch(tellingOf(report));
    if (!telling) return false;
    dispatch(hideLoader());
    return dispatch(telling.prompt);
  };

/**
 * Tells the viewer that something they began on a screen has failed. They see a prompt if they are
 * still there or can't go on as before, and otherwise a banner.
 */
export const errorCheckFor =
  (screen: AskingScreen, report: unknown): Thunk<Promise<boolean>> =>
  async (dispatch) => {
    const telling = dispatch(tellingOf(report));
    if (!telling) return false;
    const { prompt, isUrgent } = telling;
    // If the viewer has left the screen, an open loader belongs to something else. So leave it
    // open, unless the failure is urgent.
    if (isUrgent || screen.isOpen()) dispatch(hideLoader());
    dispatch(isUrgent ? prompt : screen.tell(prompt));
    return true;
  };

const AWHILE = 10 * 60_000;
const toldAt = new Map<string, number>();

/**
 * For calls that the app repeats by itself. Tells the viewer of a failure once, and again only if
 * it has stayed away for ten minutes. `isPressing` makes it a prompt instead of a banner.
 */
export const tellOnce =
  (report: FailureReport, isPressing = false): Thunk =>
  async (dispatch, getState) => {
    const [failure, ...where] = report;
    const key = [viewerId(getState()), errorKey(failure), ...where].join();
    const isOld = Math.abs(Date.now() - (toldAt.get(key) ?? -Infinity)) < AWHILE;
    toldAt.set(key, Date.now());
    if (isOld) return;
    if (isPressing) await dispatch(errorCheck(report));
    else await dispatch(errorCheckFor(noScreen, report));
  };
