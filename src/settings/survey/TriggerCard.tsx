/*
 * Shows a card that invites the viewer to a survey and opens it when pressed. Two mascots, a large
 * and a small one, cheer up in opposite corners as soon as the card appears. Each runs its own
 * animation, and the card itself holds no state.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useNavigate } from 'react-router';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B } from '@/ui/text/textStyles';
import { surveyPath } from '../state/activeSurvey';
import { FRAMES } from './mascot/face';
import { Mascot } from './mascot/Mascot';

function LightingUp({ size, to, duration }: { size: number; to: number; duration: number }) {
  const frame = useSharedValue<number>(FRAMES.content);
  // The animation starts once the mascot is mounted, so the contented face is seen first. If `to`
  // or `duration` changes later, the face moves on from its current frame instead of starting
  // over.
  useEffect(() => frame.set(withTiming(to, { duration })), [frame, to, duration]);
  return <Mascot size={size} frame={frame} />;
}

/**
 * The small mascot stops at 85 percent of the last frame and needs half the time, so the two
 * neither move in step nor end with the same face.
 */
export function TriggerCard({ surveyId }: { surveyId: string }) {
  const t = useTexts('survey.startpage');
  const navigate = useNavigate();
  return (
    <Pressable role="button" onPress={() => navigate(surveyPath(surveyId))} style={styles.card}>
      <View style={styles.large}>
        <LightingUp size={80} to={FRAMES.last} duration={2000} />
      </View>
      <View style={styles.small}>
        <LightingUp size={50} to={0.85 * FRAMES.last} duration={1000} />
      </View>
      <B style={styles.headline}>
        {t('headline_2', 'Vad tyckte du om\nprogrammet?').toUpperCase()}
      </B>
    </Pressable>
  );
}

/**
 * The large mascot reaches 5 beyond the left and bottom edges, where `overflow` cuts it off along
 * the rounded corner.
 */
const styles = StyleSheet.create({
  card: {
    flex: 1,
    justifyContent: 'center',
    borderRadius: rel(20),
    overflow: 'hidden',
    backgroundColor: 'white',
  },
  large: { position: 'absolute', left: -5, bottom: -5, transform: [{ rotate: '-15deg' }] },
  small: { position: 'absolute', top: 5, right: 5, transform: [{ rotate: '5deg' }] },
  headline: {
    // Keeps the text clear of the mascots.
    marginHorizontal: 72,
    fontSize: rel(20),
    lineHeight: rel(24),
    textAlign: 'center',
    color: baseColors.black,
  },
});
