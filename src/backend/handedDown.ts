import type { Action, Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';

/** What this layer needs of the features above it, which it may not import. */
interface HandedDown {
  logout: () => Thunk<unknown>;
  /** Resolves once the viewer has accepted the latest terms and holds new tokens. */
  revalidateTerms: () => Promise<void>;
  /** Dispatches actions once what they change is on the device. */
  dispatchKept: (...actions: Action[]) => Promise<void>;
}

const tooEarly = (name: string) => () => {
  throw new Error(`"${name}" is needed before handDown() has been called with it.`);
};

export const handedDown: HandedDown = {
  logout: tooEarly('logout'),
  revalidateTerms: tooEarly('revalidateTerms'),
  // A store that is kept nowhere has nothing to wait for.
  dispatchKept: async (...actions) => actions.forEach((action) => globalStore.dispatch(action)),
};

/** Called by the app once, before the first request. */
export function handDown(functions: Partial<HandedDown>): void {
  Object.assign(handedDown, functions);
}
