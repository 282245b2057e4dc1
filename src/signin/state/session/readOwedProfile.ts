import { currentUser } from '@/backend/user/currentUser';
import type { Thunk } from '@/core/store/actions';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { startByAge } from './startByAge';

let isReading = false;

/**
 * Called whenever the services seem to be within reach: reads the viewer's profile if that has
 * failed. Without its birth year an adult would be taken for a child.
 */
export const readOwedProfile = (): Thunk => async (dispatch, getState) => {
  const { app, life } = getState();
  const user = currentUser(getState());
  if (isReading || !user || !life.isProfileOwed || app.lockdown) return;
  isReading = true;
  const profile = await dispatch(requestPalvoProfile(user));
  isReading = false;
  if (!user.birthYear && profile?.userId === user.userId) dispatch(startByAge());
};
