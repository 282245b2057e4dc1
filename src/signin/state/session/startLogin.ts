import { isRefusal } from '@/backend/http/responseError';
import { currentUser } from '@/backend/user/currentUser';
import { userLoggedOut } from '@/backend/user/userEvents';
import { startLoginOver, type PromptRecord } from '@/core/life/lifeActions';
import { isNetworkFailure } from '@/core/life/whenConnected';
import type { Thunk } from '@/core/store/actions';
import { failureCode } from '@/core/values/failures';
import { tmpCleanup } from '../tmpUserActions';
import { login } from './login';
import { logout } from './logout';

/** Somebody with an account who never registered for the contest begins at the sign-in. */
const leave = (): Thunk<void> => (dispatch) => {
  void dispatch(logout());
  dispatch(userLoggedOut());
  dispatch(tmpCleanup());
};

/** Logs the stored user in, and notes what the rest of the start has to wait for. */
export const startLogin = (): Thunk => async (dispatch, getState) => {
  const user = currentUser(getState());
  if (!user) return;
  try {
    const shown = (await dispatch(login(user))) as { data: PromptRecord } | undefined;
    const refusal = shown?.data.logout ? shown.data : null;
    dispatch(startLoginOver({ isOwed: false, isCutOff: false, refusal }));
  } catch (failure) {
    if (failureCode(failure) === 'USER_NOT_FOUND_KVINTO') dispatch(leave());
    const isCutOff = isNetworkFailure(failure);
    dispatch(startLoginOver({ isOwed: !isRefusal(failure), isCutOff, refusal: null }));
  }
};

let isSending = false;

/** Called whenever the services seem to be within reach: asks again if the start got no answer. */
export const sendOwedLogin = (): Thunk => async (dispatch, getState) => {
  if (isSending || !getState().life.startLogin.isOwed) return;
  isSending = true;
  await dispatch(startLogin());
  isSending = false;
};
