import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import { screenNow } from '@/core/life/screenNow';
import { underLoader } from '@/core/life/underLoader';
import { leadUp } from '@/core/navigation/leadUp';
import { useUnsaved } from '@/core/life/unsaved';
import { notSaved } from '@/core/notices/notSaved';
import { globalStore } from '@/core/store/globalStore';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { sameJson } from '@/core/values/compare';
import { integer } from '@/core/values/numbers';
import { Theme } from '@/ui/theme/Theme';
import { useIsShown } from '@/ui/useIsShown';
import { GroupForm, Heading, Note, SwitchRow, type Looks } from '../form/GroupForm';
import { GroupMemberControls } from '../members/GroupMemberControls';
import { themeOf } from '../parts/groupTheme';
import { useGroup } from '../parts/useGroup';
import { useGroupRefresh } from '../parts/useGroupRefresh';
import { useProfiles } from '../parts/useProfiles';
import { UserListItem } from '../parts/UserListItem';
import { endGroup, learnMembers } from '../state/endGroup';
import { updateGroup, updateGroupMember } from '../state/groupActions';
import { groupPath } from '../state/groupPath';
import { confirmChange } from '../state/lastingChanges';
import { isLeaving, leaveGroup } from '../state/leaving';
import type { MatchedGroup } from '../state/matchGroupMembers';
import { isJoined, type Group } from '../state/membership';
import { useSwitch } from './useSwitch';

const looksOf = ({ name, mission = '', icon, color }: Group): Looks => ({
  name,
  mission,
  icon: integer(icon) || null,
  color: themeOf(color),
});

/** If nobody else is in the group, leaving deletes it. */
function Leaving({
  group,
  isAdmin,
  jury,
  beforeHandOver,
}: {
  group: MatchedGroup;
  isAdmin: boolean;
  jury: number;
  beforeHandOver: () => void;
}) {
  const t = useTexts('group');
  const dispatch = useDispatch();
  const { members = [] } = group;
  const owners = members.filter(({ role }) => role === 'OWNER');
  const admin = owners.find(({ id }) => id === group.id) ?? owners[0];
  const isUnsure = group.role === 'OWNER' && !members.length;
  // Nobody can hand a group over to an account that is gone.
  const others = members.filter((row) => row !== admin && isJoined(row) && !row.deleted);
  const mustHandOver = isAdmin && others.some(({ role }) => role === 'MEMBER');
  // If a change of admin has failed halfway, the group has two admins. The second one is in
  // `others`. So if one of them leaves, the group isn't deleted.
  const isAlone = isAdmin && !others.length;
  const named = { group_name: group.group?.name };

  function question() {
    if (isAlone) {
      return named.group_name
        ? t(
            'modal.delete_group_name',
            'Är du säker på att du vill radera gruppen {{group_name}}?',
            named,
          )
        : t('modal.delete_group', 'Vill verkligen radera den här gruppen?');
    }
    return named.group_name
      ? t('modal.leave_group_name', 'Vill du verkligen lämna gruppen {{group_name}}?', named)
      : t('modal.leave_group', 'Vill verkligen lämna den här gruppen?');
  }
  function leave() {
    if (isAlone) void dispatch(endGroup(group));
    else void dispatch(leaveGroup(group));
  }
  function onLeave() {
    if (isUnsure) void dispatch(learnMembers(group.groupId));
    else dispatch(confirmChange(question(), leave));
  }

  return (
    <>
      {admin && (
        <>
          <Heading>{t('group_edit.group_admin', 'Gruppadmin')}</Heading>
          <View style={styles.admin}>
            <UserListItem friend={admin}>
              <GroupMemberControls
                {...{ group, jury, beforeHandOver }}
                member={admin}
                mode={mustHandOver ? 'settings' : undefined}
              />
            </UserListItem>
          </View>
        </>
      )}
      {mustHandOver && (
        <Note>
          {t(
            'group_edit.desc_leave_as_admin',
            'Du måste lämna över gruppen till någon annan innan du själv kan lämna gruppen.',
          )}
        </Note>
      )}
      {isAlone && (
        <Note>
          {t(
            'group_edit.warning_leave',
            'Du är den enda medlemmen i gruppen. Om du väljer att lämna gruppen så kommer den att tas bort.',
          )}
        </Note>
      )}
      <Theme.Button
        type="long"
        jury={mustHandOver ? 0 : jury}
        disabled={mustHandOver}
        onPress={onLeave}
        style={styles.leave}
      >
        {t('group_edit.btn_leave', 'Lämna grupp')}
      </Theme.Button>
    </>
  );
}

function Settings({ group, record }: { group: MatchedGroup; record: Group }) {
  const t = useTexts('group');
  const dispatch = useDispatch();
  const goBack = useGoBack();
  useGroupRefresh(group);
  useProfiles(group.members?.filter(({ state }) => !state));
  const isAdmin = !!group.members?.some(({ id, role }) => id === group.id && role === 'OWNER');

  // Only what the viewer has changed here. The rest comes from the store.
  const [typed, setEdits] = useState<Partial<Looks>>({});
  const stored = looksOf(record);
  // A group must have a name, so an empty one isn't saved.
  const { name, ...others } = typed;
  const edits = name?.trim() ? typed : others;
  const looks = isAdmin ? { ...stored, ...edits } : stored;
  const isChanged = !sameJson(looks, stored);
  useUnsaved(isChanged);
  const open = useSwitch(!!(group.open ?? record.open), (isOpen) =>
    dispatch(updateGroup(group.groupId, { open: isOpen })),
  );
  const notifies = useSwitch(!group.muted, (isOn) =>
    dispatch(updateGroupMember(group.id, { muted: !isOn })),
  );

  /** The changes that `onBack` is saving or has saved. `keepEdits` doesn't save them again. */
  const sent = useRef<Partial<Looks>>(undefined);
  const hasFailed = useRef(false);
  const latest = useRef(edits);
  useEffect(() => void (latest.current = edits));
  const isShown = useIsShown();
  const save = () => updateGroup(group.groupId, { ...edits, open: open.value });

  const keepEdits = async () => {
    const isKept = sent.current ? sameJson(sent.current, edits) : !isChanged;
    // A viewer who is leaving or deleting the group shouldn't hear that saving has failed.
    if (isKept || isLeaving(globalStore.getState(), group.groupId)) return;
    if ((await dispatch(save())) === false) dispatch(notSaved());
  };
  // Save the changes also if a banner, a link or the phone's back button leads away.
  const onLeft = useEffectEvent(keepEdits);
  useEffect(() => () => void onLeft(), []);

  async function onBack() {
    // If the viewer presses again while the changes are being saved, the page closes at once.
    if (!isChanged || sent.current) return goBack();
    sent.current = edits;
    const screen = screenNow();
    const saved = await dispatch(underLoader(save()));
    // `isShown` is false if the viewer has left this page, even if they have opened it anew since.
    // `screen.isOpen` is false if something covers the page.
    const isOpen = isShown() && screen.isOpen();
    const isLatest = sameJson(latest.current, edits);
    // If saving has failed, or the viewer has made further changes meanwhile, the next press on the
    // close button must save again, and so must `keepEdits` when the page closes.
    if (saved === false || !isLatest) sent.current = undefined;
    // `keepEdits` saves the further changes when the page closes, and tells the viewer if that
    // fails.
    if (!isLatest && !isOpen) return;
    // After the first failure, the page stays open with the changes. The next press on the close
    // button leaves it, even if saving fails again.
    if (saved === false && !(hasFailed.current && isLatest && isOpen)) {
      hasFailed.current = true;
      return void dispatch(notSaved());
    }
    if (saved !== undefined && isLatest && isOpen) leadUp(groupPath(group.groupId));
  }

  return (
    <GroupForm
      title={t('menu.settings', 'Gruppens inställningar')}
      looks={isAdmin ? { ...stored, ...typed } : stored}
      onChange={isAdmin ? (change) => setEdits((before) => ({ ...before, ...change })) : undefined}
      onBack={() => void onBack()}
      headings={{
        icon: t('group_edit.choose_icon', 'Välj ikon'),
        color: t('group_edit.choose_color', 'Välj färg'),
        name: t('group_edit.group_name', 'Gruppnamn'),
        mission: t('group_edit.mission', 'Gruppens mission'),
      }}
      note={
        isAdmin
          ? t(
              'group_edit.warning',
              'Tänk på att det blir svårt för dina vänner att veta vilken grupp detta är om namnet byts för ofta.',
            )
          : undefined
      }
    >
      <SwitchRow
        {...notifies}
        jury={looks.color}
        label={t('group_edit.btn_messages', 'Visa notiser för meddelanden i den här gruppen')}
      />
      {isAdmin && (
        <SwitchRow
          {...open}
          jury={looks.color}
          label={t('group_edit.btn_invite', 'Alla i den här gruppen kan bjuda in sina vänner')}
        />
      )}
      <Leaving {...{ group, isAdmin }} jury={looks.color} beforeHandOver={() => void keepEdits()} />
    </GroupForm>
  );
}

/**
 * Name, mission, icon and colour are saved when the viewer leaves the page. The switches act at
 * once.
 */
export function GroupSettingsView() {
  const { groupId } = useParams();
  const goBack = useGoBack();
  const current = useGroup(groupId);
  // A group that was just left stays visible until the page closes.
  const [last, setLast] = useState(current);
  if (current && current !== last) setLast(current);
  if (!last?.group || last.groupId !== groupId) return <Theme.CloseButton onClickClose={goBack} />;
  return <Settings key={groupId} group={last} record={last.group} />;
}

const styles = StyleSheet.create({
  admin: { paddingBottom: 4, borderRadius: 14, backgroundColor: 'white' },
  leave: { alignSelf: 'center', marginTop: 10 },
});
