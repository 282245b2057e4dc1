/*
 * Sends changes of members and memberships to the groups service. Each function goes through
 * `mutate`, which adds the user's `authContext` and turns a failure into `undefined`, so callers
 * look at the result instead of catching errors. Nothing here touches the store: whoever calls has
 * to store the answer.
 */
import { authContext } from '@/backend/graphql/authContext';
import { sendOperation, type Variables } from '@/backend/graphql/sendOperation';
import type { UserRecord } from '@/backend/user/userRecord';
import * as v from '@/core/shapes';
import {
  CREATE_MEMBER,
  DELETE_GROUP_MEMBER,
  invitationOf,
  UPDATE_GROUP_MEMBER,
} from './groupDocuments';
import { changedMembership, memberRow, removedMembership, type Role } from './membership';

/* Each of these functions resolves with `undefined` if its call fails. */

const mutate = <Of extends v.Shape>(text: string, given: Variables, user: UserRecord, shape?: Of) =>
  sendOperation(text, given, authContext(user), shape).catch(() => undefined);

/** Registers the user with the groups service, but adds them to no group. */
export const addMember = (user: UserRecord) =>
  mutate(CREATE_MEMBER, { input: { id: user.userId, userName: user.username } }, user);

/**
 * The ids are part of the text, so there are no variables. The shape is a record because the keys
 * are the aliases `member0`, `member1` and so on.
 */
export const addGroupMembers = (groupId: string, members: string[], user: UserRecord) =>
  mutate(invitationOf(groupId, members), {}, user, v.record(v.string(), memberRow));

export async function removeGroupMember({ id }: { id: string }, user: UserRecord) {
  const shape = v.object({ GROUPdeleteGroupMember: removedMembership });
  const data = await mutate(DELETE_GROUP_MEMBER, { input: { id } }, user, shape);
  return data?.GROUPdeleteGroupMember;
}

/**
 * Only the fields given here are sent: `{ muted: true }` becomes the input `{ id, muted: true }`.
 */
export interface MemberChanges {
  role?: Role;
  presence?: number;
  muted?: boolean;
}

export async function changeGroupMember(id: string, changes: MemberChanges, user: UserRecord) {
  const shape = v.object({ GROUPupdateGroupMember: changedMembership });
  const data = await mutate(UPDATE_GROUP_MEMBER, { input: { id, ...changes } }, user, shape);
  return data?.GROUPupdateGroupMember;
}
