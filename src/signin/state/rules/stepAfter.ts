import { Step } from '../Step';

const next: Record<string, Step | undefined> = {
  USER_NOT_FOUND_KVINTO: Step.birthYear,
  USER_NOT_FOUND: Step.terms,
  SOCIAL_USER_NOT_FOUND: Step.terms,
  ACCEPTED_TERMS_OUTDATED: Step.terms,
};

/**
 * The step that asks for what a login still needs. `undefined` if the login has succeeded, or has
 * failed for another reason. Some logins resolve with a failure, so pass in both results and
 * rejections.
 */
export const stepAfter = (outcome: unknown): Step | undefined =>
  next[(outcome as { type?: string } | null | undefined)?.type ?? ''];
