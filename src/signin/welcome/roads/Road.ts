import type { Thunk } from '@/core/store/actions';
import type { Step } from '../../state/Step';

/** Where a press in the sign-in sheet has led. Nothing in it means: into the app, or nowhere. */
export interface Turn {
  step?: Step;
  /** Proves that the code which was just sent is redeemed here; false when none was sent. */
  secret?: string | false;
  /** What was typed is wrong. */
  isRefused?: boolean;
}

export type Road = Thunk<Promise<Turn>>;

/** The code that something has failed with. */
export const typeOf = (failure: unknown) => (failure as { type?: string } | undefined)?.type;
