import type { Thunk } from '@/core/store/actions';
import type { Step } from '../../state/Step';

/**
 * The result of a press in the sign-in sheet. If it is empty, the viewer is in the app, or nothing
 * happens.
 */
export interface Turn {
  step?: Step;
  /** Proves that the code was requested on this device. false if no code was sent. */
  secret?: string | false;
  /** Whether the typed text is wrong. */
  isRefused?: boolean;
  /** Whether a call got no answer, so that nobody knows whether the typed text is wrong. */
  hasNoAnswer?: boolean;
  /** Whether a new code is on its way, because the typed one can't be used again. */
  hasNewCode?: boolean;
}

export type Road = Thunk<Promise<Turn>>;

/** The error code of a failure. */
export const typeOf = (failure: unknown) => (failure as { type?: string } | undefined)?.type;
