import type { Action, Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import type { TokenPair, TokenRecord } from './user/userEvents';

/** Functions of the layers above, which this layer may not import. */
interface HandedDown {
  logout: () => Thunk<unknown>;
  /** Makes the main loop log the viewer in again, at its next turn. */
  oweLogin: () => Thunk<void>;
  /** Resolves when the viewer has accepted the latest terms and has new tokens. */
  revalidateTerms: () => Promise<void>;
  /**
   * Stores on the device what these actions will change, and then dispatches them, even if storing
   * fails or takes too long. Without actions, stores what has changed so far.
   */
  dispatchKept: (...actions: Action[]) => Promise<void>;
  /**
   * Stores renewed tokens on the device, in a row of their own. In the row with the viewer's other
   * data, another tab could replace them with older tokens.
   */
  keepTokens: (tokens: TokenRecord) => Promise<unknown>;
  /**
   * The pairs of tokens that are on the device for a user: from the latest renewal, and from the
   * user's record. Another tab may have stored newer tokens than this tab has.
   */
  storedTokens: (userId?: string) => Promise<Partial<TokenPair>[]>;
}

const tooEarly = (name: string) => () => {
  throw new Error(`"${name}" is needed before handDown() has been called with it.`);
};

export const handedDown: HandedDown = {
  logout: tooEarly('logout'),
  revalidateTerms: tooEarly('revalidateTerms'),
  // These are enough for tests without the whole app.
  oweLogin: () => () => {},
  dispatchKept: async (...actions) => actions.forEach((action) => globalStore.dispatch(action)),
  keepTokens: async () => {},
  storedTokens: async () => [],
};

/** The app calls this once, before the first request. */
export function handDown(functions: Partial<HandedDown>): void {
  Object.assign(handedDown, functions);
}
