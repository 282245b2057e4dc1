import { closeOverlay, showPrompt } from '@/core/life/lifeActions';
import { screensBelow } from '@/core/life/screenNow';
import { getHistory } from '@/core/navigation/globalHistory';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { groupPath, leadToOwnGroups } from './groupPath';
import type { Membership } from './membership';

/**
 * Call it after the groups were read, with those that were listed before. If the viewer is inside
 * one that isn't listed any more, it leads to their other groups and says why. The service doesn't
 * tell whether the group was deleted or the viewer removed.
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
    // Over the live TV, the text shows as a banner, so that the viewer can go on watching. Decide
    // that now, because the next line changes the page.
    const news = screensBelow(groupPath(ended.groupId)).tell(showPrompt(text));
    leadToOwnGroups();
    dispatch(news);
  };
