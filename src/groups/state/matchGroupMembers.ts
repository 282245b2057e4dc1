import { lruMemoize } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { personOf, type Person } from '@/friends/state/selectors';
import type { MemberRow, Membership } from './membership';

/** A member's row with what the device knows of them. Without `userId` that is nothing yet. */
export type GroupMember = MemberRow & Partial<Omit<Person, keyof MemberRow>>;

export interface MatchedGroup extends Membership {
  members?: GroupMember[];
}

export const membershipOf = ({ group }: RootState, groupId?: string): Membership | undefined =>
  group.groups?.find((one) => one.groupId === groupId);

/** The viewer's own record holds their tokens, and has no relation to itself. */
function asMember(user: Person) {
  const { userId, firstName, lastName, jury, profileColor, profileImage, username } = user;
  const shown = { userId, firstName, lastName, jury, profileColor, profileImage, username };
  return { ...shown, state: 'FRIENDS', type: 'palvo' };
}

/** The viewer's membership of a group, its members with names and pictures; nothing without one. */
export function makeMatchGroupMembers() {
  const completed = lruMemoize((rows: MemberRow[], ownId: unknown, ...people: (Person | null)[]) =>
    rows.map((row, index): GroupMember => {
      const person = people[index];
      // The row comes last: a friend's record may have an `id` of its own.
      return { ...(person && row.memberId === ownId ? asMember(person) : person), ...row };
    }),
  );
  const joined = lruMemoize((membership: Membership, members: GroupMember[]): MatchedGroup => ({
    ...membership,
    members,
  }));
  return (state: RootState, groupId?: string): MatchedGroup | undefined => {
    const membership = membershipOf(state, groupId);
    if (!membership?.members) return membership;
    const people = membership.members.map(({ memberId }) => personOf(state, memberId));
    return joined(membership, completed(membership.members, state.user.currentUserId, ...people));
  };
}
