import type { Action, Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import type { TokenPair, TokenRecord } from './user/userEvents';

/** Functions of the features above, which this layer may not import. */
interface HandedDown {
  logout: () => Thunk<unknown>;
  /** Lets the next poll log the viewer in again. */
  oweLogin: () => Thunk<void>;
  /** Resolves when the viewer has accepted the latest terms and has new tokens. */
  revalidateTerms: () => Promise<void>;
  /** Dispatches actions after their result is stored on the device. */
  dispatchKept: (...actions: Action[]) => Promise<void>;
  /** Stores new tokens apart from the state, where no other tab overwrites them. */
  keepTokens: (tokens: TokenRecord) => Promise<unknown>;
  /** The tokens that are on the device for a user. Another tab may have stored them. */
  storedTokens: (userId?: string) => Promise<Partial<TokenPair>[]>;
}

const tooEarly = (name: string) => () => {
  throw new Error(`"${name}" is needed before handDown() has been called with it.`);
};

export const handedDown: HandedDown = {
  logout: tooEarly('logout'),
  revalidateTerms: tooEarly('revalidateTerms'),
  // Enough for tests without the whole app, which can't log in again or store anything.
  oweLogin: () => () => {},
  dispatchKept: async (...actions) => actions.forEach((action) => globalStore.dispatch(action)),
  keepTokens: async () => {},
  storedTokens: async () => [],
};

/** The app calls it once, before the first request. */
export function handDown(functions: Partial<HandedDown>): void {
  Object.assign(handedDown, functions);
}
