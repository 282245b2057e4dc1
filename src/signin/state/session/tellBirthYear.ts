import { setGuardianApprovalYear } from '@/backend/accounts/accountClient';
import type { GuardianStatus, UserRecord } from '@/backend/user/userRecord';

type State = GuardianStatus['state'];

/** The account service can't say whether a guardian is needed until it knows the birth year. */
export const lacksBirthYear = (state: State): boolean =>
  state === 'not-found' || state === 'age-needed';

/** Gives the service's verdict; without one a guardian is needed. */
export const tellBirthYear = (user: UserRecord): Promise<State> =>
  setGuardianApprovalYear(user).then(
    ({ state }) => state,
    () => 'needed',
  );
