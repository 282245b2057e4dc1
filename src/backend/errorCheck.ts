import { hideLoader, showPrompt } from '@/core/life/lifeActions';
import { DEFAULTS } from '@/core/settings/defaults';
import type { ErrorEntry } from '@/core/settings/errorTable';
import type { Thunk } from '@/core/store/actions';
import { errorText, type ErrorName } from '@/core/texts/errorText';
import { failureCode, failureMessage, meaningOf } from '@/core/values/failures';
import { ViewerLeft } from './user/forViewer';
import { putUserInNether } from './user/userEvents';

/**
 * The failure, and where it happened: an action module and its operation. Viewers can read both out
 * as a code.
 */
export type FailureReport = [failure: unknown, area: string, operation: string, layout?: 1 | 2];

const NOTHING: FailureReport = ['', 'blank', 'blank'];

/** What finds the text for a failure. Empty if there is nothing to show, as for a network failure. */
export function errorKey(failure: unknown): string {
  if (failure instanceof ViewerLeft || meaningOf(failure) === 'noAnswer') return '';
  const key = failureCode(failure) || failureMessage(failure).replace(/^Error: /, '') || failure;
  return typeof key === 'string' ? key : '';
}

const short = (name: string) => name.slice(0, 4).toUpperCase();

const codeOf = ({ code = 'UN' }: ErrorEntry, area: string, operation: string) =>
  [code, short(area), short(operation.replace(/^get/, ''))].join('-');

/**
 * The only place that shows failures to the viewer. Resolves with false if there is nothing to
 * show.
 */
export const errorCheck =
  (report: unknown): Thunk<Promise<ReturnType<typeof showPrompt> | false>> =>
  async (dispatch) => {
    const [failure, area, operation, mode = 1] = Array.isArray(report)
      ? (report as FailureReport)
      : NOTHING;
    const key = errorKey(failure);
    if (!key) return false;

    const name = Object.hasOwn(DEFAULTS.error, key) ? (key as ErrorName) : 'DEFAULT';
    const entry = DEFAULTS.error[name];

    dispatch(hideLoader());
    if (entry.dlogout) dispatch(putUserInNether());
    const { alertLayout = 1, timed = DEFAULTS.timed.messagesDel1, slogout = false } = entry;
    // If a file or a prediction can't be read, the viewer has done nothing wrong and isn't moved.
    const isOutage = name === 'DEFAULT' || name === 'INTERNAL_SERVER_ERROR';
    const stays = area === 'staticActions' || (area === 'predictionsActions' && isOutage);
    const setsAside = slogout && !stays;
    return dispatch(
      showPrompt(
        errorText(name),
        entry.children ?? false,
        entry.type ?? 'error',
        entry.cclose ?? true,
        timed,
        setsAside,
        codeOf(entry, area, operation),
        entry.title ?? false,
        alertLayout !== 1 || mode !== 1 ? 2 : 1,
      ),
    );
  };
