import { Pressable, StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { isMinor } from '@/backend/user/isMinor';
import { isiPhoneX, isPhone, rel } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { ThemeCloseButton } from '@/ui/theme/widgets/ThemeCloseButton';
import { ThemeWidgetBackground } from '@/ui/theme/widgets/ThemeWidgetBackground';
import { HeaderAvatar, type HeaderProps } from './HeaderAvatar';
import { editingHeight, notchRoom } from './headerSizes';
import { Pill } from './Pill';

interface Props extends HeaderProps {
  save?: () => void;
  dirty: boolean;
}

/** The viewer's avatar over a screen that changes something, and the ways out of it. */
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
          <Pill
            aria-label={`${leave}: ${t('general.go_back', 'Gå tillbaka')}`}
            onPress={goBack}
            style={styles.leave}
            textStyle={styles.text}
          >
            {leave}
          </Pill>
          <Pressable
            role="button"
            disabled={!dirty}
            onPress={() => save()}
            style={[styles.save, !dirty && styles.idle]}
          >
            <ThemeWidgetBackground paint="border" style={styles.saveFace}>
              <B style={styles.text}>{t('settings.style.btn_save', 'Spara')}</B>
            </ThemeWidgetBackground>
          </Pressable>
        </>
      ) : (
        <ThemeCloseButton onClickClose={isChild ? () => void navigate('/') : goBack} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // "Spara" may hang out below, over whatever follows.
  header: { height: editingHeight, marginTop: notchRoom, zIndex: 1 },
  leave: { position: 'absolute', top: rel(25), left: rel(20) },
  save: { position: 'absolute', right: rel(15), bottom: isPhone && isiPhoneX ? -rel(10) : rel(50) },
  saveFace: { paddingVertical: rel(9), paddingHorizontal: rel(20), borderRadius: 999 },
  idle: { opacity: 0.5 },
  text: { fontSize: rel(16), color: baseColors.black },
});
