/*
 * Shows the full terms as a page of their own over a picture that fills the screen. The texts come
 * from TermsBlocks, which takes its colours and sizes from the look object below, so the same
 * blocks can be styled for this dark background. The close button sits outside the scroll view and
 * therefore stays in place while the text moves.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { getContentType, TrackView } from '@/backend/accounts/tracking';
import { headRoom, insets, isPhone, rel } from '@/core/deviceMetrics';
import { TermsBlocks, type TermsLook } from '@/signin/parts/TermsBlocks';
import { Image } from '@/ui/pictures/Image';
import { Theme } from '@/ui/theme/Theme';

/** All terms as one text, white on a dark picture. */
export function TermsView({ closeTermsModal }: { closeTermsModal: () => void }) {
  // The empty dependency list reports one view per mount, not one per redraw.
  useEffect(() => TrackView('villkor', getContentType('terms')), []);
  return (
    <View style={styles.screen}>
      <Image
        source={require('@/assets/img/jury/bg-4-1_dark.jpg')}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <ScrollView style={styles.scroll} showsVerticalScrollIndicator={false}>
        <View testID="terms" style={styles.column}>
          <TermsBlocks look={look} />
        </View>
      </ScrollView>
      <Theme.CloseButton ringColor="#957aD6" onClickClose={closeTermsModal} />
    </View>
  );
}

const look: TermsLook = StyleSheet.create({
  text: { color: 'white' },
  h1: { marginBottom: 20, lineHeight: rel(30), textAlign: 'center' },
  h2: { fontSize: rel(18), lineHeight: rel(24) },
  link: { color: 'white' },
});

/**
 * The scroll margin never falls below 64 plus headRoom: if rel(80) gives 60, 64 is used.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#3E1244' },
  scroll: { marginTop: Math.max(64, rel(80)) + headRoom },
  column: {
    width: isPhone ? '100%' : '80%',
    alignSelf: 'center',
    paddingHorizontal: rel(30),
    paddingBottom: 80 + insets.bottom,
  },
});
