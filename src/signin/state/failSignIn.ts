import { errorCheck, type FailureReport } from '@/backend/errorCheck';
import type { Thunk } from '@/core/store/actions';
import { failureCode, meaningOf, renamed } from '@/core/values/failures';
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
const outdatedTerms: FailureRules = {
  ACCEPTED_TERMS_OUTDATED: needTerms,
  NOT_ACCEPTED_TERMS: needTerms,
};

export const asksForTerms = (failure: unknown): boolean =>
  Object.hasOwn(outdatedTerms, failureCode(failure));

/** Whether the tokens of an account have ended, so that its owner must prove again who they are. */
export const hasSessionEnded = (failure: unknown, { accessToken }: SignInRecord): boolean =>
  meaningOf(failure) === 'signIn' && accessToken !== undefined;

/** The action module, its operation, and the layout of its prompts. */
export type Where = FailureReport extends [unknown, ...infer Rest] ? Rest : never;

/**
 * Ends a step of the sign-in after a failure: shows the failure or changes the sign-in record, and
 * rejects with the failure. New terms and an ended session may come at any step. They aren't shown,
 * because the sheet goes on to another step.
 */
export const failSignIn =
  (failure: unknown, rules: FailureRules, where: Where): Thunk<Promise<never>> =>
  async (dispatch, getState) => {
    const { as, isQuiet, update } = { ...outdatedTerms, ...rules }[failureCode(failure)] ?? {};
    if (update) dispatch(updateUser(update));
    const told = as ? renamed(failure, as) : failure;
    if (!isQuiet && !hasSessionEnded(failure, getState().tmpUser.user)) {
      await dispatch(errorCheck([told, ...where]));
    }
    throw told;
  };
