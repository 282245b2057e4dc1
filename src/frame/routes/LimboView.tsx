/*
 * Shows a dead end with a single button that goes back. Both route tables have it at `/limbo`;
 * during lockdown there is no bar, so the button is the way out that the page itself offers.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors, colorStyles } from '@/ui/colorStyles';
import { H1, H3, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useGoBack } from '@/core/navigation/useGoBack';

/** Says that the viewer can't go on. Only a link leads here, no button of the app. */
export function LimboView() {
  const t = useTexts('placeholders.limbo');
  const goBack = useGoBack();
  return (
    <View style={[shared.root, styles.centred]}>
      <H1 style={styles.headline}>{t('headline', 'Hoppsan!')}</H1>
      <H3>{t('body', 'Här tog det stopp!')}</H3>
      <Theme.Button type="long" onPress={goBack} style={styles.button} notText={styles.centred}>
        <P>{t('btn_go_back', 'Gå tillbaka')}</P>
      </Theme.Button>
    </View>
  );
}

/**
 * In a style array the later entry wins, so `centred` overrides `shared.root` where both set a
 * key.
 */
const shared = colorStyles();
const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  headline: { color: baseColors.midgray },
  button: { marginTop: rel(20) },
});
