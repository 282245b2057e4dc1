import type { UserRecord } from '@/backend/user/userRecord';

/**
 * The value, such as a phone number, of a verified account. Without one, the vote service accepts
 * no votes. `alsoProving` are further types that count.
 */
export const verifiedAccount = (
  { accounts = [] }: Pick<UserRecord, 'accounts'>,
  ...alsoProving: string[]
): string | null =>
  accounts
    .filter(({ verified }) => verified)
    .filter(({ type }) => ['google', 'apple', 'phone', ...alsoProving].includes(type))
    .at(-1)?.value ?? null;
