import { Step } from '../Step';

const next: Record<string, Step | undefined> = {
  USER_NOT_FOUND_KVINTO: Step.birthYear,
  USER_NOT_FOUND: Step.terms,
  SOCIAL_USER_NOT_FOUND: Step.terms,
  ACCEPTED_TERMS_OUTDATED: Step.terms,
};

/**
 * The step that supplies what a login has found missing, if anything. Some logins resolve with a
 * failure, so it takes their results and their rejections alike.
 */
export const stepAfter = (outcome: unknown): Step | undefined =>
  next[(outcome as { type?: string } | null | undefined)?.type ?? ''];
