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
 * Changes a group that an earlier try has made, so that it matches the current draft. If that
 * fails, this rejects. The next press then tries again, and makes no second group.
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
    // The earlier try may have invited people who are missing in this draft. If this is still the
    // draft of that try (`isSameDraft`), the viewer has removed them since, so withdraw their
    // invitations. But a new draft begins without members, and the viewer may just not have chosen
    // everybody again. Then keep the invitations.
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
  /** The ids of the groups that the viewer had before `sent` went to the service. */
  groupIds: string[];
}

/**
 * Creates the new group. Resolves with false if that fails. The draft then stays, and the next try
 * first looks whether the group exists after all, even after a restart.
 */
export const createGroup = () =>
  forViewer(async (dispatch, getState, user) => {
    const groupsHeld = () => getState().group.groups ?? [];
    if (getState().group.savingGroup) return false;
    dispatch(events.onSetSavingGroup(true));
    try {
      // Read the viewer's older groups first. Otherwise `find` could take one of the same name for
      // the new group.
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
          // A try that seemed to fail has made this group. The viewer may have seen it in their
          // list since.
          const seen = listed.find(({ groupId }) => groupId === made.groupId);
          // If its members are loaded, the viewer has opened the group, so they know of it. If it
          // was only in their list, and this draft has another name, the app assumes the same.
          const isKnown = !!seen && (!!seen.members || draft.name !== sent.name);
          // Whoever knows of the group, and has begun a new draft since (not `wasSent`), wants a
          // second group.
          if (isKnown && !wasSent) return undefined;
          if (!sameJson(draft, sent)) await dispatch(completeGroup(made, draft, !!wasSent));
          return true;
        },
        async make() {
          const group = { ...draft, owner: user.userId };
          const reply = await submitCreateGroup(group, user, v.maybe(memberWithGroups));
          if (reply) return changed(dispatch, events.onGetGroups(reply));
          // An answer that can't be read also means that the group is made, so load it.
          await dispatch(getMember()).catch(() => {});
          return true;
        },
      });
      if (!(await dispatch(creation))) return false;
      // The viewer may have begun another group meanwhile. Then keep its draft.
      if (sameJson(getState().group.createGroup, form)) dispatch(events.resetCreateGroup());
      return true;
    } catch {
      return false;
    } finally {
      dispatch(events.onSetSavingGroup(false));
    }
  });
