/*
 * Lets the viewer edit the draft of a new group: its looks, and whether all members may invite
 * friends. The draft lives in the store, not here: each edit is dispatched and comes back through
 * the selector into the form. The button to the next step appears once the draft has a name, an
 * icon and a colour.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useNavigate } from 'react-router';

import { useGoBack } from '@/core/navigation/useGoBack';
import { useUnsaved } from '@/core/life/unsaved';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { Theme } from '@/ui/theme/Theme';
import { GroupForm, SwitchRow, type Looks } from '../form/GroupForm';
import { themeOf } from '../parts/groupTheme';
import { setGroupData } from '../state/groupEvents';

const SHORTEST_NAME = 3;

export function SetGroupDetailsView() {
  const t = useTexts('create_group.setup_group');
  const dispatch = useDispatch();
  const navigate = useNavigate();
  const draft = useAppSelector(({ group }) => group.createGroup);
  const { mission, icon } = draft;
  // The form needs a name that is a string and a colour that is a number, while the draft may
  // still lack both.
  const looks: Looks = { name: draft.name ?? '', mission, icon, color: themeOf(draft.color) };
  // Goes from false to true only. Once the button is there it stays, so it doesn't come and go
  // while the viewer retypes the name.
  const [leadsOn, setLeadsOn] = useState(false);
  useUnsaved(true);
  // State may be set while rendering if a condition ends it: React renders again at once, and
  // `!leadsOn` then stops the loop. A template with a name of three letters, an icon and a colour
  // thus has its button from the start, while 'Ab' has to wait for one more letter.
  if (!leadsOn && looks.name.length >= SHORTEST_NAME && looks.icon && looks.color) setLeadsOn(true);

  return (
    <GroupForm
      title={t('btn_create_group', 'Skapa grupp')}
      looks={looks}
      onChange={(edit) => dispatch(setGroupData(edit))}
      onBack={useGoBack()}
      headings={{
        icon: t('choose_icon', 'Välj ikon'),
        color: t('choose_color', 'Välj färg'),
        name: t('group_name', 'Gruppnamn'),
        mission: t('mission', 'Gruppens mission'),
      }}
    >
      <SwitchRow
        label={t('all_can_invite', 'Alla i den här gruppen kan bjuda in sina vänner')}
        jury={looks.color}
        value={draft.open}
        onValueChange={(open) => dispatch(setGroupData({ open }))}
      />
      {leadsOn && (
        <Theme.Button
          type="long"
          jury={looks.color}
          onPress={() => void navigate('/groups/addmembers')}
          style={styles.next}
        >
          {t('btn_continue', 'Fortsätt')}
        </Theme.Button>
      )}
    </GroupForm>
  );
}

const styles = StyleSheet.create({ next: { alignSelf: 'center', marginTop: 16 } });
