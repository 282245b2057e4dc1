import type { Thunk } from '@/core/store/actions';
import type { Step } from '../../state/Step';

/**
 * The result of a press in the sign-in sheet. Empty if no other step follows, for example because
 * the viewer is signed in now.
 */
export interface StepResult {
  step?: Step;
  /** Proves that the code was requested on this device. false if no code was sent. */
  secret?: string | false;
  /** Whether the typed text is wrong. */
  isRefused?: boolean;
  /** Whether no answer has come, so that the viewer must try again. */
  isUnanswered?: boolean;
  /** Whether a new code is on its way, because the typed one can't be used again. */
  hasNewCode?: boolean;
}

/** What a press does. If it rejects, `withRecovery` decides how the viewer can go on. */
export type StepAction = Thunk<Promise<StepResult>>;
