import { errorCheck, type FailureReport } from '@/backend/errorCheck';
import type { Thunk } from '@/core/store/actions';
import { failureCode, meaningOf, renamed } from '@/core/values/failures';
import { updateUser, type SignInRecord } from './tmpUserActions';

/** What to do with a failure of a certain code. */
export interface Rule {
  /** The code that the failure gets in place of its own. */
  as?: string;
  /** Shows no prompt. */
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

/**
 * Whether the service no longer accepts an account's tokens, so that its owner must prove again who
 * they are.
 */
export const hasSessionEnded = (failure: unknown, { accessToken }: SignInRecord): boolean =>
  meaningOf(failure) === 'signIn' && accessToken !== undefined;

/** Where a failure has happened: a `FailureReport` without the failure itself. */
export type Where = FailureReport extends [unknown, ...infer Rest] ? Rest : never;

/**
 * Ends a step of the sign-in after a failure: follows the rule for the failure, shows a prompt
 * unless the screen tells the viewer itself, and rejects. New terms and an ended session may come
 * at any step. They get no prompt, because the sheet then leads the viewer on to another step.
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
