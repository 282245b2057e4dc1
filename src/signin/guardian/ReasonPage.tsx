/*
 * Shows a picture, the reason for the approval and one button. The page keeps no state: the press
 * goes to `onContinue`, with which `MinorView` moves on to the address page.
 */
import { StyleSheet, View } from 'react-native';

import { height, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Image } from '@/ui/pictures/Image';
import { Button } from '../parts/Button';
import { SheetBody, SheetHeadline } from '../parts/sheet/SheetText';

/** Explains why an adult must agree. */
export function ReasonPage({ onContinue }: { onContinue: () => void }) {
  // `MinorView` takes the text of its refusal link from this same group. Its test recognises this
  // page by the Swedish headline, so the two must change together.
  const t = useTexts('guardian.page_1');
  return (
    <View>
      <Image
        source={require('../../assets/img/signin/under14.png')}
        accessibilityLabel=""
        contentFit="contain"
        style={styles.picture}
      />
      <SheetHeadline>{t('headline', 'Vi behöver ett godkännande!')}</SheetHeadline>
      <SheetBody>
        {t(
          'body',
          'Det finns massor av kul saker här i appen, men för att kunna använda vissa av dem behöver du först få godkänt av din vårdnadshavare.\n\nFör oss är det jätteviktigt att du själv väljer hur och när du lämnar ifrån dig dina personuppgifter, speciellt när du är under 13 år. Därför behöver vi få ett okej från din vårdnadshavare först.',
        )}
      </SheetBody>
      <Button
        label={t('btn_okey', 'Okej...')}
        border
        angleRight
        style={styles.button}
        onPress={onContinue}
      />
    </View>
  );
}

/**
 * Chosen once, when the module loads: a height of 699 gives `rel(80)`, while 700 already gives
 * `rel(130)`.
 */
const side = rel(height < 700 ? 80 : 130);

const styles = StyleSheet.create({
  picture: { width: side, height: side, marginBottom: rel(16), alignSelf: 'center' },
  button: { marginTop: rel(20) },
});
