import { leaveButtons } from '@/backend/errorCheck';
import type { Thunk } from '@/core/store/actions';
import { DEFAULTS } from '@/core/settings/defaults';
import { getHistory } from '@/core/navigation/globalHistory';
import { showPrompt } from '@/core/life/lifeActions';
import { errorText } from '@/core/texts/errorText';
import { textsOf } from '@/core/texts/texts';
import { logout } from '@/signin/state/session/logout';

/** Votes count only from the device of the last login. */
export const tellOtherDevice = (): Thunk<void> => (dispatch) => {
  dispatch(showPrompt(errorText('UDID_MISMATCH'), dispatch(leaveButtons(logout)), 'error'));
};

/** The viewer no longer has a verified account. The FAQ says what to do. */
export const tellNotVerified =
  (faq = '/faq'): Thunk<void> =>
  (dispatch) => {
    const { timed, code } = DEFAULTS.error.NOT_VERIFIED_ACCOUNT;
    const readMore = {
      text: textsOf('messages.general')('btn_read_more', 'Läs mer'),
      call: () => getHistory().navigate?.(faq),
      special: true,
    };
    const message = errorText('NOT_VERIFIED_ACCOUNT');
    dispatch(showPrompt(message, [readMore], 'error', true, timed, false, code));
  };
