import { closeOverlay, showPrompt } from '@/core/life/lifeActions';
import { getHistory, historyEntry } from '@/core/navigation/globalHistory';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { groupPath, OWN_GROUPS } from './groupPath';
import type { Membership } from './membership';

/**
 * Call it after the groups were read, with those that were listed before. If the viewer is inside
 * one that isn't listed any more, it leads to their other groups and says why. The service doesn't
 * tell whether the group was deleted or the viewer removed.
 */
export const leadHomeIfEnded =
  (before: Membership[]): Thunk<void> =>
  (dispatch, getState) => {
    const { navigate } = getHistory();
    const isInside = ({ groupId }: Membership, back = 0) =>
      `${historyEntry(back)?.pathname}/`.startsWith(`${groupPath(groupId)}/`);
    const ended = before.find((one) => isInside(one));
    if (!ended || getState().group.groups?.some((one) => isInside(one))) return;
    dispatch(closeOverlay());
    // The way back must not lead into the group either.
    let pages = 1;
    while (isInside(ended, pages)) pages += 1;
    if (pages > 1) void navigate?.(1 - pages);
    void navigate?.(OWN_GROUPS, { replace: true });
    const text = textsOf('group.modal')(
      'ended',
      'Gruppen {{group_name}} har raderats, eller så har du tagits bort från den.',
      { group_name: ended.group?.name ?? '' },
    );
    dispatch(showPrompt(text));
  };
