/*
 * Shows a robot picture and three lines of text, without any button. Besides `/lockdown`, the
 * locked route table uses it for unknown paths while voting isn't possible.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { B, H3 } from '@/ui/text/textStyles';
import { anyRobot, robotErrorImages } from '../robotErrorImages';

/** Shown while the app is locked down and nobody can vote. */
export function LockedDownView() {
  const t = useTexts('placeholders.locked');
  // The function itself is passed, not its result: React calls it once, when the view is mounted,
  // and keeps the answer. With `anyRobot()` it would run at every drawing.
  const [robot] = useState(anyRobot);
  return (
    <View style={styles.screen}>
      <Picture source={robotErrorImages[robot]} style={styles.robot} />
      <B style={[styles.text, styles.headline]}>{t('sub_headline', 'Snart är vi igång')}</B>
      <H3 role="heading">{t('headline', 'Räta till boan och gör dig redo.')}</H3>
      <B style={[styles.text, styles.body]}>{t('sub_body', 'När röstningen öppnar så kör vi!')}</B>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 40,
    backgroundColor: 'white',
  },
  robot: { width: 200, height: 200 },
  text: { textAlign: 'center', color: baseColors.black },
  headline: { marginTop: 20, marginBottom: 10, fontSize: rel(30) },
  body: { marginTop: 10, fontSize: rel(20) },
});
