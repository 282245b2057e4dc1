import type { Thunk } from '@/core/store/actions';
import type { Step } from '../../state/Step';

/**
 * The result of a press in the sign-in sheet. If it is empty, the viewer is in the app, or has read
 * in a prompt why not.
 */
export interface Turn {
  step?: Step;
  /** Proves that the code was requested on this device. false if no code was sent. */
  secret?: string | false;
  /** Whether the typed text is wrong. */
  isRefused?: boolean;
  /** Whether nobody has judged it, so that the viewer must try again. */
  isUnanswered?: boolean;
  /** Whether a new code is on its way, because the typed one can't be used again. */
  hasNewCode?: boolean;
}

/** It rejects with what means the same at every step: `toItsEnd` knows it. */
export type Road = Thunk<Promise<Turn>>;
