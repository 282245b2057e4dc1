import { errorCheck, type FailureReport } from '@/backend/errorCheck';
import type { Thunk } from '@/core/store/actions';
import { failureCode, membersOf } from '@/core/values/failures';
import { updateUser, type SignInRecord } from './tmpUserActions';

/** What becomes of a failure with a certain code; without a rule the viewer is told as it is. */
export interface Rule {
  /** The code that it goes on with. */
  as?: string;
  /** The screen has an answer of its own. */
  isQuiet?: boolean;
  /** What the sign-in record learns from it. */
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

/** The action module and its operation, and the layout of its prompts. */
export type Where = FailureReport extends [unknown, ...infer Rest] ? Rest : never;

/** Ends a step of the sign-in: tells the viewer, or the sign-in record, and passes the failure on. */
export const failSignIn =
  (failure: unknown, rules: FailureRules, where: Where): Thunk<Promise<never>> =>
  async (dispatch) => {
    const {
      as: type = membersOf(failure).type,
      isQuiet,
      update,
    } = rules[failureCode(failure)] ?? {};
    if (update) dispatch(updateUser(update));
    if (isQuiet) throw { type };
    const told = { ...membersOf(failure), message: membersOf(failure).message, type };
    await dispatch(errorCheck([told, ...where]));
    throw told;
  };
