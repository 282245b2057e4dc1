import { forViewer } from '@/backend/user/forViewer';
import { isUnderWay, underWay } from '@/core/life/underWay';
import { notDone } from '@/core/notices/notSaved';
import type { RootState } from '@/core/store/RootState';
import { textsOf } from '@/core/texts/texts';
import { joinGroup, removeInvitation } from './groupActions';
import type { Membership } from './membership';

const answerTo = (id: string) => `answer to ${id}`;

export const isBeingAnswered = (state: RootState, { id }: Membership): boolean =>
  isUnderWay(state, answerTo(id));

/** Accepts or declines an invitation. Meanwhile the list hides it (`isBeingAnswered`). */
export const answerInvitation = (invitation: Membership, accepts: boolean) =>
  forViewer(async (dispatch) => {
    const change = (accepts ? joinGroup : removeInvitation)(invitation);
    const isDone = await dispatch(underWay([answerTo(invitation.id)], change));
    if (!accepts || isDone !== false) return;
    const t = textsOf('profile.groups');
    const named = { group_name: invitation.group?.name ?? '' };
    // The invitation may have been withdrawn, so the text doesn't ask for another try.
    dispatch(notDone(t('not_joined', 'Det gick inte att gå med i gruppen {{group_name}}.', named)));
  });
