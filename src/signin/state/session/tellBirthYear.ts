import { setGuardianApprovalYear } from '@/backend/accounts/accountClient';
import { isChild } from '@/backend/user/isMinor';
import type { GuardianStatus, UserRecord } from '@/backend/user/userRecord';

type State = GuardianStatus['state'];

/** The account service must know the birth year before it can say whether a guardian is needed. */
export const lacksBirthYear = (state: State): boolean =>
  state === 'not-found' || state === 'age-needed';

/** Sends the birth year. Resolves with the state of the guardian's approval. */
export const tellBirthYear = (user: UserRecord): Promise<State> =>
  setGuardianApprovalYear(user).then(
    ({ state }) => state,
    () => (isChild(user.birthYear) ? 'needed' : 'not-needed'),
  );
