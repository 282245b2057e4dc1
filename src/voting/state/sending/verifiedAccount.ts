import type { UserRecord } from '@/backend/user/userRecord';

/** The value of the last verified account. The vote service counts one vote for each. */
export const verifiedAccount = (
  { accounts = [] }: Pick<UserRecord, 'accounts'>,
  ...alsoProving: string[]
): string | null =>
  accounts
    .filter(({ verified }) => verified)
    .filter(({ type }) => ['google', 'apple', 'phone', ...alsoProving].includes(type))
    .at(-1)?.value ?? null;
