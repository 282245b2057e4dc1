import type { Action, Dispatch, Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import type { RootState } from '@/core/store/RootState';
import type { UserRecord } from './user/userRecord';

/** A call that was refused because its user has not agreed to the latest terms. */
export interface TermsCallback {
  /** Repeats the call, with a new token in the options and in the user's record. */
  fn: (options: RequestInit, user?: Partial<UserRecord>) => Promise<unknown>;
  headers: RequestInit;
  usr?: Partial<UserRecord>;
}

/** What this layer needs of the features above it, which it may not import. */
interface HandedDown {
  logout: () => Thunk<unknown>;
  revalidateTerms: (call: TermsCallback) => Promise<unknown>;
  /** Leaves the login to the maker's other apps on the device. */
  saveUserData: (user: Partial<UserRecord>) => unknown;
  /** Dispatches actions once what they change is on the device. */
  dispatchKept: (...actions: Action[]) => Promise<void>;
  handleNotifications: (dispatch: Dispatch, state: RootState) => Promise<boolean>;
  checkForAchievements: (context: object, event: string) => Thunk<Promise<unknown>>;
  unlockRewards: (trophy: number) => Thunk<Promise<unknown>>;
  addRank: (rank: { rank: number }) => Action;
}

const tooEarly = (name: string) => () => {
  throw new Error(`"${name}" is needed before handDown() has been called with it.`);
};

export const handedDown: HandedDown = {
  logout: tooEarly('logout'),
  revalidateTerms: tooEarly('revalidateTerms'),
  saveUserData: tooEarly('saveUserData'),
  // A store that is kept nowhere has nothing to wait for.
  dispatchKept: async (...actions) => actions.forEach((action) => globalStore.dispatch(action)),
  handleNotifications: tooEarly('handleNotifications'),
  checkForAchievements: tooEarly('checkForAchievements'),
  unlockRewards: tooEarly('unlockRewards'),
  addRank: tooEarly('addRank'),
};

/** Called by the app once, before the first request. */
export function handDown(functions: Partial<HandedDown>): void {
  Object.assign(handedDown, functions);
}
