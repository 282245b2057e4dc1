import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { isMinor } from '@/backend/user/isMinor';
import { headRoom } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useTexts } from '@/core/texts/texts';
import { ThemeCloseButton } from '@/ui/theme/widgets/ThemeCloseButton';
import { LeavePill, SavePill } from './editButtons';
import { HeaderAvatar, type HeaderProps } from './HeaderAvatar';
import { editingHeight } from './headerSizes';

interface Props extends HeaderProps {
  save?: () => void;
  dirty: boolean;
}

/**
 * The header of a screen on which the viewers edit something of theirs: their avatar, and the ways
 * out.
 */
export function EditingHeader({ user, profileStyle, save, dirty }: Props) {
  const t = useTexts();
  const navigate = useNavigate();
  const goBack = useGoBack();
  const isChild = isMinor(user);
  const leave = dirty
    ? t('settings.style.btn_cancel', 'Avbryt')
    : t('settings.style.btn_close', 'Stäng');

  return (
    <View style={styles.header}>
      <HeaderAvatar user={user} profileStyle={profileStyle} opensEditor={!isChild} />
      {save ? (
        <>
          <LeavePill onPress={goBack}>{leave}</LeavePill>
          <SavePill dirty={dirty} onPress={save}>
            {t('settings.style.btn_save', 'Spara')}
          </SavePill>
        </>
      ) : (
        <ThemeCloseButton onClickClose={isChild ? () => void navigate('/') : goBack} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: editingHeight, paddingTop: headRoom },
});
