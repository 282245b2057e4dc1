import { currentUser } from '@/backend/currentUser';
import type { Thunk } from '@/core/actions';
import { setAppReady } from '@/core/lifeActions';
import { login } from './login';
import { requestPalvoProfile } from './requestPalvoProfile';
import { tmpCleanup } from './tmpUserActions';

/**
 * Signs the stored user in at the start, without a question. Resolves when the login has begun; the
 * app gets ready whatever comes of it.
 */
export const backgroundLogin = (): Thunk => async (dispatch, getState) => {
  const stored = currentUser(getState());
  if (stored) await dispatch(requestPalvoProfile(stored)).catch(() => {});
  const user = currentUser(getState());
  if (user) dispatch(tmpCleanup());
  const loggedIn = user ? dispatch(login(user)).catch(() => {}) : Promise.resolve();
  void loggedIn.then(() => dispatch(setAppReady(true)));
};
