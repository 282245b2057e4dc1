/*
 * Lays out the switches that switchGroups describes, one headed card for each group. A field's id
 * ties its switch to the store: isSwitchOn reads the position and moveSwitch changes it, so a new
 * position shows when the store has it. One field also gets a text about sharing that unfolds
 * below its switch.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { build } from '@/core/settings/build';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { SHARING_TEXT } from '@/signin/parts/sharingText';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { LinkTag } from '@/ui/text/LinkTag';
import { Markup } from '@/ui/text/Markup';
import { B, P } from '@/ui/text/textStyles';
import { lettering } from '../kit/lettering';
import { Card, SettingsPage } from '../kit/SettingsPage';
import { useAccountView } from '../kit/useAccountView';
import { switchGroups, type SwitchField } from '../state/profileFields';
import { isSwitchOn, moveSwitch } from '../state/switches';
import { SwitchRow } from './SwitchRow';

/**
 * Kept outside the component, so that Markup gets the same object at every render.
 */
const tags = { link: LinkTag };

/**
 * Starts as a button, which the full text replaces once it is pressed. Nothing here folds the text
 * again, but the state is local, so it starts folded whenever the component is mounted anew.
 */
function SharingDetails() {
  const t = useTexts('settings.settings');
  const [isUnfolded, setUnfolded] = useState(false);
  return isUnfolded ? (
    <View style={styles.details}>
      <P style={lettering.body}>
        <Markup tags={tags}>
          {t('pulse_long_desc', SHARING_TEXT, { address: build.accountPage })}
        </Markup>
      </P>
    </View>
  ) : (
    <Pressable role="button" hitSlop={10} onPress={() => setUnfolded(true)}>
      <B style={lettering.link}>{t('pulse_read_more', 'Läs mer om information som delas')}</B>
    </Pressable>
  );
}

/**
 * One key serves both texts: with the titleKey "abc", the title is looked up as "abc" and the
 * label as "abc_desc". The title and label of the field are the fallbacks. Renaming a key
 * therefore affects two entries in the language files.
 */
function Setting({ id, titleKey, title, label }: SwitchField) {
  const t = useTexts('settings.settings');
  const dispatch = useDispatch();
  const isOn = useAppSelector((state) => isSwitchOn(state, id));
  return (
    <>
      <SwitchRow
        title={t(titleKey, title)}
        label={t(`${titleKey}_desc`, label)}
        isOn={isOn}
        onMove={(next) => dispatch(moveSwitch(id, next))}
      />
      {id === 'shareVidora' && <SharingDetails />}
    </>
  );
}

/**
 * Switches, for example for what friends may see and for how videos start. Each change is saved at
 * once.
 */
export function AccountProfileTogglesView() {
  // Groups and fields come from a constant list, so their keys and order stay the same while the
  // page is open. The result of useAccountView isn't used here.
  const t = useTexts('settings.settings');
  useAccountView();

  return (
    <SettingsPage title={t('headline', 'Mina inställningar')}>
      {switchGroups.map(({ groupKey, groupLabel, fields }) => (
        <View key={groupKey} style={styles.group}>
          <B role="heading" style={[lettering.heading, styles.heading]}>
            {t(groupKey, groupLabel)}
          </B>
          <Card>
            {fields.map((field) => (
              <Setting key={field.id} {...field} />
            ))}
          </Card>
        </View>
      ))}
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  group: { gap: rel(6) },
  heading: { fontSize: rel(20) },
  details: { paddingTop: rel(14), borderTopWidth: 1, borderTopColor: baseColors.lightgray },
});
