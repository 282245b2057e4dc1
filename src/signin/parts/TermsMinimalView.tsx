import { ScrollView, StyleSheet } from 'react-native';

import { android, isPhone, rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { TermsBlocks } from './TermsBlocks';

interface Props {
  /** For the sign-in sheet: centres the main headings, and leaves room above the terms. */
  hasCentredHeadings?: boolean;
}

/** The terms in small dark letters, for a white sheet. */
export function TermsMinimalView({ hasCentredHeadings }: Props) {
  return (
    <ScrollView
      style={styles.scroll}
      contentContainerStyle={[
        styles.content,
        hasCentredHeadings && styles.belowEdge,
        !isPhone && styles.centred,
      ]}
      showsHorizontalScrollIndicator={false}
    >
      <TermsBlocks look={{ ...look, h1: [look.h1, hasCentredHeadings && styles.middle] }} />
    </ScrollView>
  );
}

const look = StyleSheet.create({
  text: { color: baseColors.black },
  h1: { marginBottom: 5, fontSize: rel(18) },
  h2: { fontSize: rel(16) },
  link: { fontSize: rel(!isPhone && android ? 12 : 14) },
});

const styles = StyleSheet.create({
  scroll: { width: '100%', flex: 1 },
  content: { paddingBottom: 80 },
  /** Lets the terms begin below the fade that `TC` draws over their upper edge. */
  belowEdge: { paddingTop: rel(24) },
  centred: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  middle: { textAlign: 'center' },
});
