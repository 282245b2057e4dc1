import { currentUser } from '@/backend/user/currentUser';
import { userLoggedOut } from '@/backend/user/userEvents';
import { startLoginOver, type PromptRecord } from '@/core/life/lifeActions';
import { createDuty } from '@/core/life/tries';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { failureCode, meaningOf } from '@/core/values/failures';
import { tmpCleanup } from '../tmpUserActions';
import { login } from './login';
import { logout } from './logout';

/** Leads somebody who has an account, but never registered for the contest, back to the sign-in. */
const leave = (): Thunk<void> => (dispatch) => {
  void dispatch(logout());
  dispatch(userLoggedOut());
  dispatch(tmpCleanup());
};

/** Logs the stored user in, and stores the outcome, for which the rest of the start waits. */
export const startLogin = (): Thunk => async (dispatch, getState) => {
  const user = currentUser(getState());
  if (!user) return;
  try {
    const shown = (await dispatch(login(user))) as { data: PromptRecord } | undefined;
    const refusal = shown?.data.logout ? shown.data : null;
    dispatch(startLoginOver({ isOwed: false, isCutOff: false, refusal }));
  } catch (failure) {
    const isNobody = failureCode(failure) === 'USER_NOT_FOUND_KVINTO';
    if (isNobody) dispatch(leave());
    // Only a login brings the viewer's hearts. So log in again later, even if the service has
    // refused this login. But not if `isNobody`: `leave` has just signed that user out.
    dispatch(
      startLoginOver({
        isOwed: !isNobody,
        isCutOff: meaningOf(failure) === 'noAnswer',
        refusal: null,
      }),
    );
  }
};

/**
 * Call it if the app lacks something that only a login brings, such as the viewer's hearts. The
 * main loop then logs the viewer in again.
 */
export const oweLogin = (): Thunk<void> => (dispatch, getState) => {
  dispatch(startLoginOver({ ...getState().life.startLogin, isOwed: true }));
};

const isSettled = () => !globalStore.getState().life.startLogin.isOwed;

const owedLogin = createDuty(async () => {
  if (!isSettled()) await globalStore.dispatch(startLogin());
  return isSettled();
});

/**
 * Called whenever the services seem to be within reach: logs the viewer in again if that is due.
 */
export const sendOwedLogin = (): Thunk => owedLogin.run;
