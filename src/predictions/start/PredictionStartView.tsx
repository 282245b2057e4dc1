import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useLocation } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { useKeptScroll } from '@/ui/pages/useKeptScroll';
import { NextPred, PrevPred } from './cards';
import { Ranking } from './Ranking';
import { TopSection } from './TopSection';

/**
 * Each visit mounts the page anew, because `useKeptScroll` reads the kept scroll position only when
 * the page mounts.
 */
export const PredictionStartView = () => <PredictionStart key={useLocation().key} />;

function PredictionStart() {
  const scroller = useRef<ScrollView>(null);
  const { events } = useKeptScroll(scroller, true);
  return (
    <View testID="predictions" style={styles.screen}>
      <TopSection />
      <ScrollView
        ref={scroller}
        {...events}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.column}
      >
        <NextPred />
        <PrevPred />
        <Ranking />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAGE_COLOR },
  column: { gap: rel(16), paddingTop: rel(16), paddingBottom: 80 },
});
