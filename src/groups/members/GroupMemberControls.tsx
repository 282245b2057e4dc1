import { StyleSheet } from 'react-native';

import { openProfile } from '@/backend/user/people';
import { openOverlay } from '@/core/life/lifeActions';
import { notDone } from '@/core/notices/notSaved';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { RoundControl } from '@/friends/parts/RoundControl';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { endGroup } from '../state/endGroup';
import { removeMember } from '../state/groupActions';
import { confirmChange } from '../state/lastingChanges';
import type { GroupMember, MatchedGroup } from '../state/matchGroupMembers';
import { ChangeOwner } from './ChangeOwner';

interface Props {
  member: GroupMember;
  group: MatchedGroup;
  /**
   * With "admin", every row except the admin's has a button that removes the member. With
   * "settings", the admin's row has a button to choose the next admin. With "open" and "locked",
   * there is neither button.
   */
  mode?: 'admin' | 'open' | 'locked' | 'settings';
  jury?: number;
  /** Called before the viewer chooses the next admin. Saves what only the admin may change. */
  beforeHandOver?: () => void;
}

/**
 * If a group has fewer members, removing one would leave the admin alone. Then the whole group is
 * deleted instead.
 */
const FEWEST_TO_REMOVE_ONE = 3;
const DARK = { main: '#1f1f1f', light: '#1f1f1f', tx: '#ffffff', dv: '#1f1f1f' };

export function GroupMemberControls({ member, group, mode, jury, beforeHandOver }: Props) {
  const t = useTexts('group');
  const spoken = useTexts('profile.friends');
  const dispatch = useDispatch();
  const former = useTexts('chat.chat_feed')('former', 'Tidigare Medlem');
  const { username, deleted } = member;

  if (member.role === 'OWNER') {
    if (mode !== 'settings') return <B style={styles.admin}>{t('members.admin', 'Admin')}</B>;
    const name = t('change_admin.headline', 'Byt admin till');
    const overlay = <ChangeOwner groupId={group.groupId} overlayName={name} />;
    const handOver = () => {
      beforeHandOver?.();
      dispatch(openOverlay(overlay));
    };
    return (
      <Theme.Button type="slim" jury={jury} onPress={handOver}>
        {t('group_edit.btn_change_admin', 'Ändra')}
      </Theme.Button>
    );
  }

  function askToRemove() {
    if ((group.members?.length ?? 0) < FEWEST_TO_REMOVE_ONE) {
      const question = t(
        'modal.not_alone',
        'En grupp måste innehålla fler än en person. Tar du bort den här medlemmen kommer gruppen att raderas. Är du säker?',
      );
      return dispatch(confirmChange(question, () => void dispatch(endGroup(group))));
    }
    const question = username
      ? t('modal.remove_member_specific', 'Vill du verkligen ta bort {{username}} från gruppen?', {
          username,
        })
      : t('modal.remove_member', 'Vill verkligen du ta bort den här medlemmen?');
    dispatch(confirmChange(question, () => void remove()));
  }
  async function remove() {
    if ((await dispatch(removeMember(member))) === false)
      dispatch(
        notDone(t('modal.not_removed', 'Det gick inte att ta bort medlemmen. Försök igen.')),
      );
  }

  const named = { name: username || (deleted ? former : '') };
  return (
    <>
      {!deleted && (
        <RoundControl
          icon="angle-right"
          aria-label={spoken('open', 'Visa {{name}}', named)}
          onPress={() => openProfile(member.memberId)}
        />
      )}
      {mode === 'admin' && (
        <RoundControl
          icon="cross"
          colors={DARK}
          aria-label={spoken('remove', 'Ta bort {{name}}', named)}
          onPress={askToRemove}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  admin: { marginRight: 7, fontSize: 15, color: baseColors.black },
});
