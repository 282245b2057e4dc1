import { checkGuardianApproval, setGuardianApprovalEmail } from '@/backend/accounts/accountClient';
import { submitUpdateProfile } from '@/backend/accounts/profileClient';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import { profileUpdated, setGuardianStatus, updateGuardianState } from '@/backend/user/userEvents';
import type { GuardianStatus, UserRecord } from '@/backend/user/userRecord';
import type { Thunk } from '@/core/store/actions';
import { sameJson } from '@/core/values/compare';
import { Failure } from '@/core/values/failures';
import { lacksBirthYear, tellBirthYear } from '../state/session/tellBirthYear';

type State = GuardianStatus['state'];

const tellYear =
  (user: UserRecord): Thunk<Promise<State>> =>
  async (dispatch) => {
    const state = await tellBirthYear(user);
    dispatch(updateGuardianState({ userId: user.userId, state }));
    return state;
  };

/**
 * Reads whether a guardian has approved the signed-in child, and stores a change. If the account
 * service doesn't know the child's birth year yet, this sends it.
 */
export const readApproval = (): Thunk<Promise<State>> => async (dispatch, getState) => {
  const user = currentUser(getState())!;
  const {
    accessToken: _a,
    refreshToken: _r,
    ...status
  }: GuardianStatus = await checkGuardianApproval(user);
  if (lacksBirthYear(status.state)) return dispatch(tellYear(user));
  if (!sameJson(status, user.guardianStatus)) {
    dispatch(setGuardianStatus({ userId: user.userId, status }));
  }
  return status.state;
};

/** Sends a guardian a link by mail. */
export const askGuardian =
  (email: string): Thunk =>
  async (dispatch, getState) => {
    const user = currentUser(getState())!;
    const status = await setGuardianApprovalEmail(user, email);
    if (!status.state) throw new Failure();
    const guardianEmail = status.guardianEmail || email;
    dispatch(setGuardianStatus({ userId: user.userId, status: { ...status, guardianEmail } }));
  };

/** Saves the birth year of somebody who had none. */
export const saveBirthYear = (birthYear: number) =>
  forViewer(async (dispatch, _, user) => {
    const reply = await submitUpdateProfile({ birthYear }, user);
    // If the service knows another year already, that one stays.
    dispatch(profileUpdated({ birthYear, ...reply }));
  });
