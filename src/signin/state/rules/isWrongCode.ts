import { errorTable } from '@/core/settings/errorTable';
import { failureCode, meaningOf } from '@/core/values/failures';
import { stepAfter } from './stepAfter';

const ABOUT_CODES = ['INVALID_CODE', 'INVALID_SECRET', 'INVALID_REQUEST', 'INVALID_INPUT'];

/**
 * Whether a code was refused because it is wrong. Failures with another reason have a text of their
 * own, or lead to another step.
 */
export function isWrongCode(failure: unknown): boolean {
  const type = failureCode(failure);
  const hasOtherText = Object.hasOwn(errorTable, type) && !ABOUT_CODES.includes(type);
  return meaningOf(failure) === 'no' && !hasOtherText && stepAfter(failure) === undefined;
}
