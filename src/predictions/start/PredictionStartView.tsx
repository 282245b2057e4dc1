/*
 * Lays out the start page of the predictions. `TopSection` is outside the scroll view, so it stays
 * in place while the cards and highscore lists move under it.
 */
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { KeptScrollView } from '@/ui/pages/KeptScrollView';
import { NextPred, PrevPred } from './cards';
import { Ranking } from './Ranking';
import { TopSection } from './TopSection';

export const PredictionStartView = () => (
  <View testID="predictions" style={styles.screen}>
    <TopSection />
    <KeptScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.column}>
      <NextPred />
      <PrevPred />
      <Ranking />
    </KeptScrollView>
  </View>
);

/**
 * The gap leaves no hole when a card renders nothing.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAGE_COLOR },
  column: { gap: rel(16), paddingTop: rel(16), paddingBottom: 80 },
});
