import { closeOverlay, showPrompt } from '@/core/life/lifeActions';
import { screensBelow } from '@/core/life/screenNow';
import { getHistory } from '@/core/navigation/globalHistory';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { groupPath, leadToOwnGroups } from './groupPath';
import type { Membership } from './membership';

/**
 * Call it when the viewer's groups have been read again; `before` is the earlier list. If the open
 * page belongs to a group that is no longer in the list, this leads to the viewer's other groups
 * and says why. The text names two reasons, because the service doesn't tell whether the group was
 * deleted or the viewer removed.
 */
export const leadHomeIfEnded =
  (before: Membership[]): Thunk<void> =>
  (dispatch, getState) => {
    const isInside = ({ groupId }: Membership) =>
      `${getHistory().location?.pathname}/`.startsWith(`${groupPath(groupId)}/`);
    const ended = before.find(isInside);
    if (!ended || getState().group.groups?.some(isInside)) return;
    dispatch(closeOverlay());
    const text = textsOf('group.modal')(
      'ended',
      'Gruppen {{group_name}} har raderats, eller så har du tagits bort från den.',
      { group_name: ended.group?.name ?? '' },
    );
    // Over the live TV, `tell` makes a banner of the text, so that the viewer can go on watching.
    // Call it now: it looks at the open page, which the next line changes.
    const news = screensBelow(groupPath(ended.groupId)).tell(showPrompt(text));
    leadToOwnGroups();
    dispatch(news);
  };
