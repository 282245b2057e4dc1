/*
 * Shows a heart in the colours of a viewer group above a headline and a text. Three shared values
 * drive it: `breath` its shape, `fade` its opacity and `paints` its colours. A new `jury` starts
 * the breath anew and updates the colours, while the fade runs only after mounting.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { height, isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { endlessly } from '../motion';
import { HeartDrawing } from './HeartDrawing';
import { loop, morph } from './morph';
import { usePaints } from './usePaints';
import { H1, P } from '../text/textStyles';

const breathing = loop.map(morph);

/** A beating heart, and below it the reason why the app asks for the birth year. */
export function HeartAnim({ jury }: { jury: number }) {
  const t = useTexts('login.page_7');
  const paints = usePaints(jury);
  const breath = useSharedValue(0);
  const fade = useSharedValue(0);

  useEffect(() => {
    fade.set(withTiming(1, { duration: 500 }));
  }, [fade]);
  // The breath goes back to 0 first, because `withTiming` starts from the current value. If the
  // group changed at 0.6, the heart would otherwise swing only between 0.6 and 1.
  useEffect(() => {
    breath.set(0);
    breath.set(endlessly(withTiming(1, { duration: 1000 }), true));
  }, [breath, jury]);
  const faded = useAnimatedStyle(() => ({ opacity: fade.get() }));

  return (
    <View style={styles.column}>
      <View style={styles.holder}>
        <Animated.View style={[styles.heart, faded]}>
          <HeartDrawing shapes={breathing} progress={breath} paints={paints} hasEdges />
        </Animated.View>
      </View>
      <View style={styles.texts}>
        <H1 white style={styles.headline}>
          {t('headline', 'Flera hjärtan som bankar som ett')}
        </H1>
        <P white style={styles.body}>
          {t(
            'body',
            'Vi behöver veta vilket år du är född för att dina röster ska räknas i rätt tittargrupp. Vi\n          använder även information om ditt födelseår för att förbättra och anpassa Brakko:s tjänster.',
          )}
        </P>
      </View>
    </View>
  );
}

/**
 * The heart grows with the height of the screen: on a phone 177 at a height of 960, and 147.5 at
 * 800, before `rel`.
 */
const side = rel(((isPhone ? 177 : 250) * height) / 960);

/**
 * `holder` takes the height that the texts leave and puts the heart at its lower edge, next to the
 * headline.
 */
const styles = StyleSheet.create({
  column: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: rel(30),
  },
  holder: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  heart: { width: side, height: side },
  texts: { width: '100%', paddingVertical: rel(20) },
  headline: { textAlign: 'left', fontSize: rel(24) },
  body: { textAlign: 'left', fontSize: rel(16), marginTop: rel(10) },
});
