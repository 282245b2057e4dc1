import { lruMemoize } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { personOf, type Person } from '@/friends/state/selectors';
import type { MemberRow, Membership } from './membership';

/**
 * A group's member, with what the device knows about the person. Without `userId`, it knows nothing
 * yet.
 */
export type GroupMember = MemberRow & Partial<Omit<Person, keyof MemberRow>>;

export interface MatchedGroup extends Membership {
  members?: GroupMember[];
}

export const membershipOf = ({ group }: RootState, groupId?: string): Membership | undefined =>
  group.groups?.find((one) => one.groupId === groupId);

/** Copies only what is known about every member: the viewer's own record also has their tokens. */
function asMember(user: Person) {
  const { userId, firstName, lastName, jury, profileColor, profileImage, username } = user;
  const shown = { userId, firstName, lastName, jury, profileColor, profileImage, username };
  return { ...shown, state: 'FRIENDS', type: 'palvo' };
}

/**
 * Returns a selector for the viewer's membership of a group, with the members' names and pictures.
 */
export function makeMatchGroupMembers() {
  const completed = lruMemoize((rows: MemberRow[], ownId: unknown, ...people: (Person | null)[]) =>
    rows.map((row, index): GroupMember => {
      const person = people[index];
      // Spread the row last. A friend's record may have an `id` too, but that of the row must
      // count.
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
