import { leaveButtons, tellOnce } from '@/backend/errorCheck';
import { isLastMinute } from '@/core/contest/heartsCloseIn';
import type { Thunk } from '@/core/store/actions';
import { DEFAULTS } from '@/core/settings/defaults';
import { getHistory } from '@/core/navigation/globalHistory';
import { hidePrompt, showPrompt } from '@/core/life/lifeActions';
import { errorText } from '@/core/texts/errorText';
import { textsOf } from '@/core/texts/texts';
import { logout } from '@/signin/state/session/logout';

/** Tells the viewer that votes count only from the device of the last login. */
export const tellOtherDevice = (): Thunk<void> => (dispatch) => {
  dispatch(showPrompt(errorText('UDID_MISMATCH'), dispatch(leaveButtons(logout)), 'error'));
};

/** Tells the viewer that they have no verified account any more. The FAQ says what to do. */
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

/**
 * Tells the viewer that the service takes no more hearts for now. The hearts wait on the device,
 * often only for a second. Shortly before the voting may end (`isLastMinute`), this is a banner,
 * because a prompt would cover the heart.
 */
export const tellWait =
  (code: string): Thunk<void> =>
  (dispatch, getState) => {
    const mayCover = !isLastMinute(getState());
    void dispatch(tellOnce([code, 'votesActions', 'sendVotes'], mayCover));
  };

/**
 * Closes the prompt that `tellWait` shows for `TOO_MANY_REQUESTS`. Call it when the service has
 * accepted the hearts, or has refused them for good.
 */
export const endWait = (): Thunk<void> => (dispatch, getState) => {
  if (getState().life.prompt?.code === 'TMR-VOTE-SEND') dispatch(hidePrompt());
};
