import { StyleSheet, View } from 'react-native';

import { isMinor } from '@/backend/user/isMinor';
import { headRoom } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useTexts } from '@/core/texts/texts';
import { LeavePill, SavePill } from './editButtons';
import { HeaderAvatar, type HeaderProps } from './HeaderAvatar';
import { editingHeight } from './headerSizes';

interface Props extends HeaderProps {
  /** Without `save`, the header has no button to leave either, so the screen needs its own. */
  save?: () => void;
  dirty: boolean;
}

/** The header of the screens where viewers change their own profile and settings. */
export function EditingHeader({ user, profileStyle, save, dirty }: Props) {
  const t = useTexts();
  const goBack = useGoBack();
  const leave = dirty
    ? t('settings.style.btn_cancel', 'Avbryt')
    : t('settings.style.btn_close', 'Stäng');

  return (
    <View style={styles.header}>
      <HeaderAvatar user={user} profileStyle={profileStyle} opensEditor={!isMinor(user)} />
      {save && (
        <>
          <LeavePill onPress={goBack}>{leave}</LeavePill>
          <SavePill dirty={dirty} onPress={save}>
            {t('settings.style.btn_save', 'Spara')}
          </SavePill>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: editingHeight, paddingTop: headRoom },
});
