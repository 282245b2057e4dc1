import { currentUser } from '@/backend/user/currentUser';
import type { Thunk } from '@/core/store/actions';
import { setAppReady } from '@/core/life/lifeActions';
import { waitBriefly } from '@/core/life/waitBriefly';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { startLogin } from './startLogin';
import { tmpCleanup } from '../tmpUserActions';

/**
 * Signs the stored user in when the app starts. The app is ready when the login has ended, or
 * earlier if that takes long.
 */
export const backgroundLogin = (): Thunk => async (dispatch, getState) => {
  const stored = currentUser(getState());
  if (stored) await waitBriefly(dispatch(requestPalvoProfile(stored)));
  if (currentUser(getState())) dispatch(tmpCleanup());
  void waitBriefly(dispatch(startLogin())).then(() => dispatch(setAppReady(true)));
};

/** No viewer is stored, so the app is ready for a sign-in. */
export const setNotLoggedIn = (): Thunk => async (dispatch) => {
  dispatch(setAppReady(true));
};
