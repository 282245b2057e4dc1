import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { CrossButton } from '@/ui/controls/CrossButton';
import { AboveBar } from '@/ui/modal/AboveBar';
import { VeiledLayer } from '@/ui/modal/VeiledLayer';

interface Props {
  name: string;
  /** Adds a cross, which calls this, as Escape does. Going back does nothing. */
  onCross?: () => void;
  children: ReactNode;
  /** Drawn below the white box. */
  below?: ReactNode;
}

/** A followed link doesn't close the dialog: its cross may lead back, away from the new page. */
const stay = () => undefined;

/** A dialog of the quiz: a white box on a dark background. */
export function QuizDialog({ name, onCross, children, below }: Props) {
  return (
    <AboveBar>
      <VeiledLayer name={name} onClose={onCross} onLeave={stay} ignoresBack style={styles.veil}>
        <View style={styles.card}>
          {children}
          {onCross && <CrossButton onPress={onCross} style={styles.cross} />}
        </View>
        {below}
      </VeiledLayer>
    </AboveBar>
  );
}

const styles = StyleSheet.create({
  veil: { gap: rel(20) },
  card: {
    width: '90%',
    maxWidth: rel(400),
    alignItems: 'center',
    gap: rel(16),
    padding: rel(20),
    paddingVertical: rel(26),
    borderRadius: rel(20),
    backgroundColor: 'white',
  },
  cross: {
    position: 'absolute',
    top: rel(12),
    right: rel(12),
    width: 36,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: baseColors.lightgray,
  },
});
