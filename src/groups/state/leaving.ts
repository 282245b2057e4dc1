import { createSelector } from 'reselect';

import { forViewer } from '@/backend/user/forViewer';
import { isUnderWay, underWay } from '@/core/life/underWay';
import { notDone } from '@/core/notices/notSaved';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { textsOf } from '@/core/texts/texts';
import { removeMember } from './groupActions';
import { changeAndClose } from './lastingChanges';
import type { Membership } from './membership';

const wayOf = (groupId: string) => `leaving ${groupId}`;

/** Whether the viewer is leaving a group: it can't be opened any more. */
export const isLeaving = (state: RootState, groupId = ''): boolean =>
  isUnderWay(state, wayOf(groupId));

/** The viewer's groups and invitations, without those that they are leaving. */
export const groupsHeld = createSelector(
  [({ group }: RootState) => group.groups, ({ life }: RootState) => life.underWay],
  (groups, ways) => groups && groups.filter(({ groupId }) => !ways.includes(wayOf(groupId))),
);

/** Takes a group out of the viewer's lists while `change` ends their membership. */
export const whileLeaving = (groupId: string, change: Thunk<Promise<boolean | undefined>>) =>
  underWay([wayOf(groupId)], change);

export const leaveGroup = (group: Membership) =>
  forViewer(async (dispatch) => {
    const leaving = whileLeaving(group.groupId, removeMember(group));
    if ((await dispatch(changeAndClose(leaving, 'at once'))) !== false) return;
    const t = textsOf('group.modal');
    const named = { group_name: group.group?.name ?? '' };
    dispatch(
      notDone(t('not_left', 'Det gick inte att lämna gruppen {{group_name}}. Försök igen.', named)),
    );
  });
