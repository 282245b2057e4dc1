import type { Thunk } from '@/core/actions';
import { login } from '../login';
import { requestPalvoProfile } from '../requestPalvoProfile';
import type { SignInRecord } from '../slice';
import { Step } from '../steps';

/** Where a press in the sign-in sheet has led. Nothing in it means: into the app, or nowhere. */
export interface Turn {
  step?: Step;
  /** Proves that the code which was just sent is redeemed here; false when none was sent. */
  secret?: string | false;
  /** What was typed is wrong. */
  isRefused?: boolean;
}

export type Road = Thunk<Promise<Turn>>;

export const typeOf = (failure: unknown) => (failure as { type?: string } | undefined)?.type;

/** Lets an account into the contest. One that the contest doesn't know tells its birth year first. */
export const enterContest =
  (record: SignInRecord): Road =>
  (dispatch) =>
    dispatch(login(record)).then(
      () => ({}),
      (failure) => (typeOf(failure) === 'USER_NOT_FOUND_KVINTO' ? { step: Step.birthYear } : {}),
    );

/** Goes on with an account that has shown its codes. */
export const enterVerified = (): Road => async (dispatch, getState) => {
  const profile = await dispatch(requestPalvoProfile()).catch(() => null);
  const record = profile ?? getState().tmpUser.user;
  return record.flow === 'register' ? { step: Step.birthYear } : dispatch(enterContest(record));
};
