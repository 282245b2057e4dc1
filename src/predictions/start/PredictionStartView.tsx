import { ScrollView, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { NextPred, PrevPred } from './cards';
import { Ranking } from './Ranking';
import { TopSection } from './TopSection';

export const PredictionStartView = () => (
  <View testID="predictions" style={styles.screen}>
    <TopSection />
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.column}>
      <NextPred />
      <PrevPred />
      <Ranking />
    </ScrollView>
  </View>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAGE_COLOR },
  column: { gap: rel(16), paddingTop: rel(16), paddingBottom: 80 },
});
