/*
 * Lets the viewer invite friends to an existing group, with `AddFriendsView` as the form and the
 * choice in local state.
 */
import { useState } from 'react';

import { closeOverlay } from '@/core/life/lifeActions';
import { notDone } from '@/core/notices/notSaved';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { useGroup } from '../parts/useGroup';
import { addMembers } from '../state/groupActions';
import { AddFriendsView } from './AddFriendsView';

export function InviteFriends({ groupId }: { groupId: string; overlayName: string }) {
  const t = useTexts('create_group.setup_group');
  const dispatch = useDispatch();
  const members = useGroup(groupId)?.members;
  const [chosen, choose] = useState<string[]>([]);

  async function invite() {
    // The request starts first, with the ids still chosen, and is awaited only after the overlay
    // is told to close, so the viewer needn't wait. Emptying the choice also ends its unsaved
    // state in `AddFriendsView`. The notice about a failure goes through the store, so it doesn't
    // depend on this view.
    const invitation = dispatch(addMembers({ groupId }, chosen));
    choose([]);
    dispatch(closeOverlay());
    if ((await invitation) === false)
      dispatch(notDone(t('not_invited', 'Det gick inte att bjuda in alla. Försök igen.')));
  }

  return (
    <AddFriendsView
      {...{ members, chosen }}
      onChoose={choose}
      instruction={t(
        'choose_friends_desc_row1_ver2',
        'Välj vänner i listan nedanför och klicka sedan på Bjud in.',
      )}
      confirm={{ label: t('btn_invite', 'Bjud in'), onPress: () => void invite() }}
    />
  );
}
