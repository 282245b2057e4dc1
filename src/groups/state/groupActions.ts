import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import {
  requestGroupSettings,
  submitChatAnnouncement,
  submitRemoveGroup,
  submitUpdateGroup,
} from '@/backend/http/groupsClient';
import { requestGroupPredictionTable } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import type { UserRecord } from '@/backend/user/userRecord';
import * as v from '@/core/shapes';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { createTurnsById } from '@/core/values/lateAnswers';
import { meaningOf } from '@/core/values/failures';
import { inOrder } from '@/core/values/inOrder';
import { succeeds } from '@/core/values/succeeds';
import { getPalvoUser } from '@/friends/state/getPalvoUser';
import { groupRankings } from '@/predictions/state/records';
import { changed, unovertaken } from './changes';
import { chatOf } from './chat/chatSlice';
import { leadHomeIfEnded } from './leadHome';
import { membershipOf } from './matchGroupMembers';
import { GET_GROUP, GET_MEMBER } from './groupDocuments';
import * as events from './groupEvents';
import {
  addGroupMembers,
  addMember,
  changeGroupMember,
  removeGroupMember,
  type MemberChanges,
} from './groupOperations';
import {
  groupDetails,
  member as memberShape,
  type Group,
  type GroupDetails,
  type Member,
  type Membership,
} from './membership';

/*
 * A function that reads something rejects if that fails, except `getGroupSettings`. A function that
 * makes a change resolves with whether the service has made it, and changes the store only then.
 */

const memberAnswer = v.object({ GROUPgetMember: v.nullable(memberShape) });
const groupAnswer = v.object({ GROUPgetGroup: v.nullable(groupDetails) });

/**
 * If some rows of the answer can't be read, their groups are missing in `member`. So this asks the
 * service about each known group that is missing there, and adds the group unless the service says
 * that it is gone.
 */
async function withUnreadable(member: Member, known: Membership[], user: UserRecord) {
  const { items, hasUnreadable } = member.groups ?? {};
  if (!items || !hasUnreadable) return member;
  const missing = known.filter((one) => !items.some(({ groupId }) => groupId === one.groupId));
  const asked = missing.map(({ groupId }) =>
    readGroup(groupId, user).catch((failure) => meaningOf(failure) !== 'no'),
  );
  const areThere = await Promise.all(asked);
  return { ...member, groups: { items: [...items, ...missing.filter((_, at) => areThere[at])] } };
}

/**
 * Reads the user's groups. If the groups service doesn't know the user yet, they are registered
 * there first.
 */
export const getMember = () =>
  forViewer(async (dispatch, getState, user) => {
    const read = () =>
      unovertaken(async () => {
        const context = authContext(user);
        const { GROUPgetMember: told } = await sendOperation(GET_MEMBER, {}, context, memberAnswer);
        return told && withUnreadable(told, getState().group.groups ?? [], user);
      });
    let member = await read();
    if (!member) {
      await addMember(user);
      member = await read();
    }
    const before = getState().group.groups ?? [];
    dispatch(events.onGetGroups(member ?? { groups: { items: [] } }));
    dispatch(leadHomeIfEnded(before));
  });

export const readGroup = async (id: string, user: UserRecord) =>
  (await sendOperation(GET_GROUP, { id }, authContext(user), groupAnswer)).GROUPgetGroup;

/**
 * Of a large group, the service lists only the first members. If the viewer isn't among them, this
 * adds their row, because the group's settings look there to see whether the viewer is the admin.
 */
function withOwnRow({ group, user }: RootState, { id, members }: GroupDetails) {
  const own = group.groups?.find(({ groupId }) => groupId === id);
  const isListed = members.items.some((row) => row.id === own?.id);
  if (!own || isListed || !members.nextToken) return members;
  const { groupId, role, muted } = own;
  const row = { id: own.id, memberId: user.currentUserId ?? '', groupId, role, muted };
  return { ...members, items: [...members.items, row] };
}

const readings = createTurnsById();

/**
 * Reads the members and the look of a group, and the profiles of members whom the device doesn't
 * know. Resolves with the members.
 */
export const readMembers = (id: string) =>
  forViewer(async (dispatch, getState, user) => {
    const turn = readings(id).draw();
    const details = await unovertaken(async () => {
      const membersAsOf = chatOf(getState(), id).messages.at(-1)?.createdAt;
      const answer = await readGroup(id, user);
      const { palvoUsers } = getState();
      const strangers = (answer?.members.items ?? [])
        .map(({ memberId }) => memberId)
        // Ask again for a profile that was missing. A child's profile is hidden until a guardian
        // approves, which may have happened by now.
        .filter((one) => !user.friends?.[one] && (!palvoUsers[one] || palvoUsers[one].missing));
      if (strangers.length) await dispatch(getPalvoUser(strangers));
      return answer && { ...answer, members: withOwnRow(getState(), answer), membersAsOf };
    });
    if (turn.claim()) dispatch(events.onGetGroup(details));
    return details?.members.items;
  });

export const getGroup = (id: string) =>
  forViewer(async (dispatch, getState) => {
    const { savingGroup, groups } = getState().group;
    if (savingGroup) return;
    // The store keeps members only for the groups in the viewer's list, so read that list first.
    if (groups?.length && !groups.some(({ groupId }) => groupId === id)) {
      await dispatch(getMember());
    }
    await dispatch(readMembers(id));
  });

const updateInOrder = inOrder();

/**
 * Every update sends the whole record, so updates wait for each other. Otherwise a slow one could
 * undo a later one.
 */
export const updateGroup = (groupId: string, changes: Partial<Omit<Group, 'id'>>) =>
  forViewer((dispatch, getState, user) =>
    updateInOrder(async () => {
      const record = getState().group.groups?.find((one) => one.groupId === groupId)?.group;
      if (!record) return false;
      const group = { ...record, ...changes };
      const isMade = await succeeds(submitUpdateGroup(group, user));
      return isMade && changed(dispatch, events.onSaveGroup(group));
    }),
  );

/**
 * The call must name all members, or the service refuses it. Somebody may have just joined, so
 * screens call `endGroup`, which reads the members first.
 */
export const deleteGroup = (membership: Membership) =>
  forViewer(
    async (dispatch, _, user) =>
      (await succeeds(submitRemoveGroup(membership, user))) &&
      changed(dispatch, events.onRemoveGroup({ groupId: membership.groupId })),
  );

export const addMembers = ({ groupId }: Pick<Membership, 'groupId'>, userIds: string[]) =>
  forViewer(async (dispatch, getState, user) => {
    if (!userIds.length) return false;
    const data = await addGroupMembers(groupId, userIds, user);
    if (data) return changed(dispatch, events.onAddMembers({ groupId, data }));
    // If the service refuses one member, the answer is a failure, although the others are invited.
    // So read the group again, to see whether all are in it.
    await dispatch(getGroup(groupId)).catch(() => {});
    const { members = [] } = membershipOf(getState(), groupId) ?? {};
    return userIds.every((userId) => members.some(({ memberId }) => memberId === userId));
  });

const announce = (type: 'join' | 'leave', groupId: string, { username }: UserRecord) =>
  succeeds(submitChatAnnouncement({ type, userName: username, groupId }));

/**
 * Call it when a change has failed: the member or the invitation may be gone, and should then
 * disappear from the screen.
 */
const lookAgain =
  (groupId?: string): Thunk =>
  (dispatch) =>
    dispatch(groupId ? getGroup(groupId) : getMember()).catch(() => {});

export const joinGroup = ({ id, groupId }: Pick<Membership, 'id' | 'groupId'>) =>
  forViewer(async (dispatch, getState, user) => {
    const accepted = { role: 'MEMBER', presence: Date.now() + 1000 } as const;
    const reply = await changeGroupMember(id, accepted, user);
    if (reply) changed(dispatch, events.onChangeMember(reply));
    else await dispatch(lookAgain());
    const isMember = !!reply || membershipOf(getState(), groupId)?.role === 'MEMBER';
    if (isMember) await announce('join', groupId, user);
    return isMember;
  });

export const removeInvitation = (invitation: Pick<Membership, 'id' | 'groupId'>) =>
  forViewer(async (dispatch, getState, user) => {
    const reply = await removeGroupMember(invitation, user);
    if (reply) changed(dispatch, events.onRemoveGroup(reply));
    else await dispatch(lookAgain());
    return !membershipOf(getState(), invitation.groupId);
  });

export const updateGroupMember = (id: string, changes: MemberChanges) =>
  forViewer(async (dispatch, _, user) => {
    const reply = await changeGroupMember(id, changes, user);
    if (!reply) return false;
    // Take over only the changed fields. If the answer comes late, its other fields may be
    // outdated.
    const change = events.onChangeMember({ id: reply.id, groupId: reply.groupId, ...changes });
    // If groups are just being read, the answer may lack this change, so `changed` has them read
    // again. A new `presence` doesn't need that: the store never replaces it by an older one.
    if (changes.role || changes.muted !== undefined) return changed(dispatch, change);
    dispatch(change);
    return true;
  });

/**
 * The other member becomes admin first, so that the group is never without one. Both ids are those
 * of memberships.
 */
export const changeGroupOwner = (ownId: string, newOwnerId: string) =>
  forViewer(
    async (dispatch) =>
      (await dispatch(updateGroupMember(newOwnerId, { role: 'OWNER' }))) &&
      dispatch(updateGroupMember(ownId, { role: 'MEMBER' })),
  );

/**
 * Removes somebody from a group. If it is the viewer, they leave the group and the chat is told.
 */
export const removeMember = (row: { id: string }) =>
  forViewer(async (dispatch, getState, user) => {
    const isIn = ({ id, members = [] }: Membership) =>
      id === row.id || members.some((member) => member.id === row.id);
    const groupOfRow = () => getState().group.groups?.find(isIn);
    const group = groupOfRow();
    const reply = await removeGroupMember(row, user);
    const isOwn = reply ? reply.memberId === user.userId : group?.id === row.id;
    if (!reply) {
      await dispatch(lookAgain(isOwn ? undefined : group?.groupId));
      if (!group || groupOfRow()) return false;
    }
    const groupId = reply?.groupId ?? group?.groupId;
    if (isOwn && groupId) await announce('leave', groupId, user);
    return !reply || changed(dispatch, events.onRemoveMember(reply));
  });

const settingsAnswer = v.pipe(
  v.tableOf(v.text),
  v.check((texts) => Object.keys(texts).length > 0),
);

/**
 * Reads the settings for all groups, such as how many members they may have, and which icons there
 * are. If that fails, the stored settings stay.
 */
export const getGroupSettings = () =>
  forViewer(async (dispatch) => {
    const settings = await requestGroupSettings(settingsAnswer).catch(() => null);
    if (settings) dispatch(events.onGroupSettings(settings));
  });

const tables = createTurnsById();

export const getGroupPredictionsTable = (groupId: string, userIds: string[]) =>
  forViewer(async (dispatch) => {
    const turn = tables(groupId).draw();
    const table = await requestGroupPredictionTable(
      { groupId, userIds },
      v.nullable(groupRankings),
    );
    if (table && turn.claim()) dispatch(events.onPredictionTable({ groupId, table }));
  });
