import { currentUser } from '@/backend/user/currentUser';
import type { Thunk } from '@/core/store/actions';
import { setAppReady } from '@/core/life/lifeActions';
import { wait } from '@/core/values/wait';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { startLogin } from './startLogin';
import { tmpCleanup } from '../tmpUserActions';

/** The app can start with what is stored, if a service doesn't answer soon. */
const SILENCE = 5000;

/**
 * Signs the stored user in when the app starts. Resolves when the login has begun, because the app
 * can start even if it fails.
 */
export const backgroundLogin = (): Thunk => async (dispatch, getState) => {
  const stored = currentUser(getState());
  if (stored) await Promise.race([dispatch(requestPalvoProfile(stored)), wait(SILENCE)]);
  if (currentUser(getState())) dispatch(tmpCleanup());
  void Promise.race([dispatch(startLogin()), wait(SILENCE)]).then(() =>
    dispatch(setAppReady(true)),
  );
};

/** Nobody is stored, so the app is ready for a sign-in. */
export const setNotLoggedIn = (): Thunk => async (dispatch) => {
  dispatch(setAppReady(true));
};
