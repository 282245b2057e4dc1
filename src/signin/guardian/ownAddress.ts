import { TYPE_EMAIL } from '@/core/contest/appActions';
import type { UserRecord } from '@/backend/user/userRecord';

/** The child's own address, which can't be the guardian's. */
export function ownAddress({ email = '', accounts = [] }: Partial<UserRecord>): string {
  if (email.length > 5) return email.toLowerCase();
  const account = accounts.findLast(({ type }) => type === TYPE_EMAIL);
  return account?.value.toLowerCase() ?? '';
}
