/*
 * Orders memberships for the list and puts marker strings between them.
 */
import type { Membership, Role } from '../state/membership';

export type GroupRow = 'create' | 'invites' | 'warning' | 'gap' | 'mine' | 'end' | Membership;

/** Invitations first, then the groups that the viewer owns, then the others. */
export function groupRows(groups: Membership[], isAtLimit: boolean): GroupRow[] {
  const having = (role: Role) => groups.filter((one) => one.role === role);
  const invitations = having('PENDING');
  const joined = [...having('OWNER'), ...having('MEMBER')];
  const rows: GroupRow[] = ['create'];
  if (invitations.length) rows.push('invites');
  if (invitations.length && isAtLimit) rows.push('warning');
  rows.push(...invitations);
  // At the limit, one invitation and one owned group give create, invites, warning, the
  // invitation, gap, mine, the group, end.
  if (!groups.length || (invitations.length && joined.length)) rows.push('gap');
  if (joined.length) rows.push('mine', ...joined);
  return [...rows, 'end'];
}
