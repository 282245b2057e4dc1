/*
 * Lists the members who can take over a group and hands it to the chosen one. The choice is local
 * until `save` asks for confirmation; only then does `handOver` dispatch the change, and it shows
 * a notice if the result is `false`. Cancel dispatches nothing and just closes the overlay.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { notDone } from '@/core/notices/notSaved';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { FriendItem } from '@/friends/parts/FriendItem';
import type { InOverlay } from '@/ui/modal/BoxDialog';
import { H2 } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useGroup } from '../parts/useGroup';
import { changeGroupOwner } from '../state/groupActions';
import { confirmChange, changeAndClose } from '../state/lastingChanges';
import { isJoined } from '../state/membership';

interface Props extends InOverlay {
  groupId: string;
  overlayName: string;
}

/** The admin chooses the next admin. */
export function ChangeOwner({ groupId, overlayName, closeOverlay }: Props) {
  const t = useTexts('group');
  const dispatch = useDispatch();
  const group = useGroup(groupId);
  const [chosenId, choose] = useState<string>();
  // Leaves out people who are only invited, deleted members and the viewer: `group.id` is the id
  // of the viewer's own membership, not of the group. An unknown group gives an empty list.
  const candidates = (group?.members ?? []).filter(
    (row) => isJoined(row) && row.id !== group?.id && !row.deleted,
  );
  // Looked up anew on each render. If the chosen member leaves the group meanwhile, this becomes
  // undefined and the save button is disabled.
  const chosen = candidates.find(({ id }) => id === chosenId);

  // Without a group name the general question is used, even if the username is known. Otherwise
  // the username wins, and the group name appears in the text only when the username is missing or
  // empty.
  function question(group_name?: string, username?: string | null) {
    if (!group_name) return t('modal.change_admin', 'Är du säker på att du vill byta gruppadmin?');
    return username
      ? t(
          'modal.change_admin_user',
          'Är du säker på att du vill lämna över gruppadmin till {{username}}?',
          { username },
        )
      : t(
          'modal.change_admin_specific',
          'Är du säker på att du vill byta gruppadmin för {{group_name}}?',
          { group_name },
        );
  }

  function save() {
    if (!group || !chosen) return;
    // Both ids are membership ids, not user ids. Nothing is sent yet: the change is only prepared
    // here, and `handOver` dispatches it after the confirmation.
    const change = changeAndClose(changeGroupOwner(group.id, chosen.id), 'on closing');
    async function handOver() {
      // Only a result of exactly `false` counts as a failure; `undefined` doesn't bring up the
      // notice.
      if ((await dispatch(change)) === false)
        dispatch(notDone(t('modal.same_admin', 'Det gick inte att byta gruppadmin. Försök igen.')));
    }
    dispatch(confirmChange(question(group.group?.name, chosen.username), () => void handOver()));
  }

  return (
    <View style={styles.page}>
      <View style={styles.buttons}>
        <Theme.Button type="slim" jury={0} onPress={() => closeOverlay?.()}>
          {t('change_admin.btn_cancel', 'Avbryt')}
        </Theme.Button>
        <Theme.Button type="slim" disabled={!chosen} onPress={save}>
          {t('change_admin.btn_save', 'Spara')}
        </Theme.Button>
      </View>
      <H2 role="heading">{overlayName}</H2>
      <ScrollView contentContainerStyle={styles.list}>
        {/*
         * Leave out the `id`. With an `id`, `FriendItem` would show `name`, but a member's name is
         * in `username`.
         */}
        {candidates.map(({ id, ...person }) => (
          <FriendItem
            key={id}
            friend={person}
            isCardShare
            isSelected={id === chosenId}
            setSelected={() => choose(id === chosenId ? undefined : id)}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: rel(60) },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: 14,
    marginTop: 7,
    marginBottom: 40,
  },
  list: { padding: 10, paddingBottom: 80 },
});
