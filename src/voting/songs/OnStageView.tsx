import { StyleSheet } from 'react-native';

import { insets, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Touchable } from '@/ui/controls/Touchable';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';

/** A button from another entry's page to the entry on stage. */
export function OnStageView({ onPress }: { onPress: () => void }) {
  const t = useTexts('vote.vote');
  return (
    <Touchable role="button" onPress={onPress} style={styles.place}>
      <Theme.WidgetBackground style={styles.pill}>
        <B white style={styles.text}>
          {t('jumpto', 'Hoppa till liveartisten')}
        </B>
      </Theme.WidgetBackground>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 10, top: 10 + insets.top },
  pill: { borderRadius: 99, paddingHorizontal: rel(14), paddingVertical: rel(7) },
  text: { fontSize: rel(13) },
});
