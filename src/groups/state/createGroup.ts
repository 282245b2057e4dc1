import { submitCreateGroup } from '@/backend/http/groupsClient';
import { doOnce } from '@/backend/unfinished/doOnce';
import { forViewer } from '@/backend/user/forViewer';
import * as v from '@/core/shapes';
import { sameJson } from '@/core/values/compare';
import { changed } from './changes';
import { getMember, readGroup, updateGroup } from './groupActions';
import * as events from './groupEvents';
import { addGroupMembers, removeGroupMember } from './groupOperations';
import { memberWithGroups, type MemberRow, type Membership } from './membership';

const LOOKS = ['name', 'mission', 'icon', 'color', 'open'] as const;

/**
 * Changes a group that an earlier try has made, so that it matches the current draft. Rejects if
 * that fails, because the group must not be made a second time.
 */
const completeGroup = (
  { groupId, group }: Membership,
  draft: events.NewGroup,
  isSameDraft: boolean,
) =>
  forViewer(async (dispatch, _, user) => {
    const isOther = (look: (typeof LOOKS)[number]) =>
      String(group?.[look] ?? '') !== String(draft[look] ?? '');
    const looks = Object.fromEntries(LOOKS.map((look) => [look, draft[look]]));
    const rows = (await readGroup(groupId, user))?.members.items;
    if (!rows) throw new Error('The new group can’t be read.');
    const missing = draft.members.filter((id) => !rows.some(({ memberId }) => memberId === id));
    const isUnwanted = ({ role, memberId }: MemberRow) =>
      role === 'PENDING' && !draft.members.includes(memberId);
    // Withdraw invitations only if the viewer has removed somebody from the same draft. A new draft
    // begins without members, so a missing one was never removed.
    const unwanted = isSameDraft ? rows.filter(isUnwanted) : [];
    const steps = [
      () => !LOOKS.some(isOther) || dispatch(updateGroup(groupId, looks)),
      () => !missing.length || addGroupMembers(groupId, missing, user),
      ...unwanted.map((row) => () => removeGroupMember(row, user)),
    ];
    for (const step of steps) if (!(await step())) throw new Error('The new group is incomplete.');
  });

interface Before {
  sent: events.NewGroup;
  /** The ids of the groups that the viewer had before. */
  groupIds: string[];
}

/**
 * Creates the new group. Resolves with false if that fails. All choices are then still there, and
 * the next try first looks whether the group exists, even after a restart.
 */
export const createGroup = () =>
  forViewer(async (dispatch, getState, user) => {
    const groupsHeld = () => getState().group.groups ?? [];
    if (getState().group.savingGroup) return false;
    dispatch(events.onSetSavingGroup(true));
    try {
      // Load the viewer's groups first. Otherwise `find` could later take an older one for the new
      // one.
      if (!getState().group.groups) await dispatch(getMember());
      const { wasSent, ...draft } = getState().group.createGroup;
      dispatch(events.setGroupData({ wasSent: true }));
      const form = getState().group.createGroup;
      const creation = doOnce<Before, true>('group', {
        before: () => ({ sent: draft, groupIds: groupsHeld().map(({ groupId }) => groupId) }),
        async find({ sent, groupIds }) {
          const listed = groupsHeld();
          await dispatch(getMember());
          const made = groupsHeld().find(
            (one) =>
              one.role === 'OWNER' &&
              one.group?.name === sent.name &&
              !groupIds.includes(one.groupId),
          );
          if (!made) return undefined;
          // In a new draft, the viewer means a second group if they know of the first one: they
          // have opened it, which has loaded its members, or have seen it in their list and chosen
          // another name.
          const seen = listed.find(({ groupId }) => groupId === made.groupId);
          const isKnown = !!seen && (!!seen.members || draft.name !== sent.name);
          if (isKnown && !wasSent) return undefined;
          if (!sameJson(draft, sent)) await dispatch(completeGroup(made, draft, !!wasSent));
          return true;
        },
        async make() {
          const group = { ...draft, owner: user.userId };
          const reply = await submitCreateGroup(group, user, v.maybe(memberWithGroups));
          if (reply) return changed(dispatch, events.onGetGroups(reply));
          // The group is made, even if the answer can't be read.
          await dispatch(getMember()).catch(() => {});
          return true;
        },
      });
      if (!(await dispatch(creation))) return false;
      // The viewer may have begun another group meanwhile.
      if (sameJson(getState().group.createGroup, form)) dispatch(events.resetCreateGroup());
      return true;
    } catch {
      return false;
    } finally {
      dispatch(events.onSetSavingGroup(false));
    }
  });
