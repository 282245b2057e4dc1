import { currentUser } from '@/backend/user/currentUser';
import { createDuty } from '@/core/life/tries';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { requestPalvoProfile } from '../requestPalvoProfile';
import { startByAge } from './startByAge';

const owedProfile = createDuty(async () => {
  const { dispatch, getState } = globalStore;
  const { app, life } = getState();
  const user = currentUser(getState());
  if (!user || !life.isProfileOwed || app.lockdown) return true;
  const profile = await dispatch(requestPalvoProfile(user));
  if (!user.birthYear && profile?.userId === user.userId) dispatch(startByAge());
  return !getState().life.isProfileOwed;
});

/**
 * Reads the viewer's profile if the last try has failed: without the birth year in it, an adult
 * would be taken for a child. Called whenever the services seem to be within reach.
 */
export const readOwedProfile = (): Thunk => owedProfile.run;
