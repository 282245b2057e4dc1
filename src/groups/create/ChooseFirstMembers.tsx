import { forViewer } from '@/backend/user/forViewer';
import { showPrompt } from '@/core/life/lifeActions';
import { useUnsaved } from '@/core/life/unsaved';
import { screenNow } from '@/core/life/screenNow';
import { LONGEST_LOADER, underLoader } from '@/core/life/underLoader';
import { getHistory } from '@/core/navigation/globalHistory';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useAppSelector } from '@/core/store/useAppSelector';
import { addNotice } from '@/core/notices/notices';
import { useDispatch } from '@/core/store/useDispatch';
import { textsOf, useTexts } from '@/core/texts/texts';
import { getFriends } from '@/friends/state/getFriends';
import { checkForAchievements } from '@/rewards/state/achievements';
import { Theme } from '@/ui/theme/Theme';
import { AddFriendsView } from '../members/AddFriendsView';
import { createGroup } from '../state/createGroup';
import { setMembers } from '../state/groupEvents';
import { leadToOwnGroups, OWN_GROUPS } from '../state/groupPath';

function tellFailure() {
  const t = textsOf('create_group.setup_group');
  const text = t('failed', 'Gruppen kunde inte skapas. Försök igen.');
  return showPrompt(text, [{ text: t('btn_ok', 'OK'), special: true }], 'error');
}

function tellSlowness() {
  const t = textsOf('create_group.setup_group');
  const text = t(
    'slow',
    'Det tar längre tid än vanligt. Gruppen dyker upp bland dina grupper när den är klar.',
  );
  return showPrompt(text, [{ text: t('btn_ok', 'OK'), special: true }]);
}

const tellSuccess = (group_name: string) =>
  addNotice({
    body: textsOf('create_group.setup_group')('made', 'Gruppen {{group_name}} är klar.', {
      group_name,
    }),
    link: `app:/${OWN_GROUPS}`,
  });

/** Creates the group with the chosen members. */
const finish = () =>
  forViewer(async (dispatch, getState, user) => {
    const { savingGroup, createGroup: draft } = getState().group;
    if (savingGroup || !draft.members.length) return;
    // A link or the way back may have led here past the step for the name. Then go to that step.
    if (!draft.name) return void getHistory().navigate?.('/groups/details');
    const screen = screenNow();
    const slowness = setTimeout(() => screen.isOpen() && dispatch(tellSlowness()), LONGEST_LOADER);
    const isMade = await dispatch(underLoader(createGroup()));
    clearTimeout(slowness);
    if (!isMade) {
      // Somebody who was chosen may have ended the friendship. The next try is then without them.
      void dispatch(getFriends(user, true));
      return void dispatch(screen.tell(tellFailure()));
    }
    // By now the viewer may have left this page, and come back to it to create another group. Then
    // don't lead them away.
    const { name } = getState().group.createGroup;
    const isOnNext = !!name && name !== draft.name;
    if (screen.isOpen() && !isOnNext) leadToOwnGroups();
    else dispatch(tellSuccess(draft.name));
    await dispatch(checkForAchievements({}, 'created_group'));
  });

/** The last step to create a group. */
export function ChooseFirstMembers() {
  const t = useTexts('create_group.setup_group');
  const dispatch = useDispatch();
  const chosen = useAppSelector(({ group }) => group.createGroup.members);
  // The viewer has already chosen a name and more in the steps before, so don't lead them away, to
  // a survey for example.
  useUnsaved(true);
  return (
    <>
      <AddFriendsView
        chosen={chosen}
        onChoose={(ids) => dispatch(setMembers(ids))}
        instruction={t(
          'choose_friends_desc_row1',
          'Välj vänner i listan nedanför och klicka sedan på Nästa steg.',
        )}
        confirm={{
          label: t('btn_create_group', 'Skapa grupp'),
          onPress: () => void dispatch(finish()),
        }}
      />
      <Theme.CloseButton onClickClose={useGoBack()} />
    </>
  );
}
