import { errorCheck, type FailureReport } from '@/backend/errorCheck';
import type { Thunk } from '@/core/store/actions';
import { failureCode, renamed } from '@/core/values/failures';
import { updateUser, type SignInRecord } from './tmpUserActions';

/**
 * What to do with a failure of a certain code. Without a rule the viewer sees the failure itself.
 */
export interface Rule {
  /** The code to use instead. */
  as?: string;
  /** Shows no prompt, because the screen shows the failure itself. */
  isQuiet?: boolean;
  /** What to change in the sign-in record. */
  update?: SignInRecord;
}

export type FailureRules = Record<string, Rule>;

const needTerms: Rule = {
  as: 'ACCEPTED_TERMS_OUTDATED',
  isQuiet: true,
  update: { needTerms: 1 },
};
export const outdatedTerms: FailureRules = {
  ACCEPTED_TERMS_OUTDATED: needTerms,
  NOT_ACCEPTED_TERMS: needTerms,
};

/** The action module, its operation, and the layout of its prompts. */
export type Where = FailureReport extends [unknown, ...infer Rest] ? Rest : never;

/**
 * Ends a step of the sign-in after a failure: shows it or changes the sign-in record, and rejects
 * with it.
 */
export const failSignIn =
  (failure: unknown, rules: FailureRules, where: Where): Thunk<Promise<never>> =>
  async (dispatch) => {
    const { as, isQuiet, update } = rules[failureCode(failure)] ?? {};
    if (update) dispatch(updateUser(update));
    const told = as ? renamed(failure, as) : failure;
    if (!isQuiet) await dispatch(errorCheck([told, ...where]));
    throw told;
  };
