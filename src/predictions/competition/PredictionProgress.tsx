/*
 * Draws a progress bar for a prediction and reads its changes out to screen readers. The fraction
 * of filled places drives the animated width, while the same numbers give the text. At the target,
 * the two numbers give way to a message that depends on `isSending`.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';

interface Props {
  progress: number;
  /**
   * Must be above 0, as `progress` is divided by it.
   */
  target: number;
  /** The service hasn't taken the complete prediction yet. */
  isSending: boolean;
}

/**
 * Counts the filled places. When all are filled, it shows whether the service has the prediction.
 */
export function PredictionProgress({ progress, target, isSending }: Props) {
  const t = useTexts('prediction.add');
  const { main } = useJuryColors();
  // Starts at the current fraction, so the bar doesn't grow from 0 when it first appears. Later
  // changes animate: from 3 to 4 of 6, the width goes from 50% to about 67% in half a second.
  const fraction = useSharedValue(progress / target);
  useEffect(
    () => fraction.set(withTiming(progress / target, { duration: 500 })),
    [fraction, progress, target],
  );
  const length = useAnimatedStyle(() => ({ width: `${100 * fraction.get()}%` }));

  const isDone = progress === target;
  const thanks = isSending
    ? t('prediction_sending', 'Din tippning skickas …')
    : t('prediction_registered', 'Tackar! Din tippning är registrerad.');
  const news = isDone
    ? thanks
    : t('progress', '{{now}} av {{max}}', { now: progress, max: target });
  // Starts with the first text, so nothing is spoken on mounting. After that, a text is spoken
  // when it differs from the last one. The last pick may thus be heard as two messages: first that
  // the prediction is being sent, then that it is registered.
  const heard = useRef(news);
  useEffect(() => {
    if (news !== heard.current) screenReader.say(news);
    heard.current = news;
  }, [news]);
  return (
    <View
      accessible
      role="progressbar"
      aria-label={isDone ? thanks : t('menu_prediction', 'Tippa')}
      aria-valuemin={0}
      aria-valuemax={target}
      aria-valuenow={progress}
      style={styles.track}
    >
      <Animated.View style={[styles.fill, { backgroundColor: main }, length]}>
        {!isDone && (
          <B white style={styles.number}>
            {progress}
          </B>
        )}
      </Animated.View>
      <B white={isDone} numberOfLines={1} style={isDone ? styles.thanks : styles.number}>
        {isDone ? thanks : target}
      </B>
    </View>
  );
}

/**
 * `fill` is positioned absolutely, so the target or the thanks can lie over it. Its `minWidth`
 * leaves room for the number at small fractions: 1 of 20 would be just 5% wide.
 */
const styles = StyleSheet.create({
  track: {
    height: 24,
    marginHorizontal: rel(16),
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: 'white',
    boxShadow: '0 0 0 1px #D5D8DF',
  },
  fill: {
    position: 'absolute',
    left: 0,
    height: 24,
    minWidth: 28,
    justifyContent: 'center',
    borderRadius: 12,
  },
  number: { paddingRight: 9, fontSize: 16, textAlign: 'right', color: baseColors.gray },
  thanks: { fontSize: Math.max(12, rel(16)), textAlign: 'center' },
});
