import { currentUser } from '@/backend/user/currentUser';
import type { Thunk } from '@/core/store/actions';
import { setAppReady } from '@/core/life/lifeActions';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { startLogin } from './startLogin';
import { tmpCleanup } from '../tmpUserActions';

/**
 * Signs the stored user in at the start, without a question. Resolves when the login has begun; the
 * app gets ready whatever comes of it.
 */
export const backgroundLogin = (): Thunk => async (dispatch, getState) => {
  const stored = currentUser(getState());
  if (stored) await dispatch(requestPalvoProfile(stored));
  if (currentUser(getState())) dispatch(tmpCleanup());
  void dispatch(startLogin()).then(() => dispatch(setAppReady(true)));
};

/** Nobody is stored: the app is ready for somebody to sign in. */
export const setNotLoggedIn = (): Thunk => async (dispatch) => {
  dispatch(setAppReady(true));
};
