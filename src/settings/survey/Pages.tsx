/*
 * Lays out the questions of a survey as pages in one horizontal row and slides the row until the
 * page with the number `page` fills the window. The caller owns that number and the answers: a
 * block reports the chosen alternative, and `onAnswer` passes it up together with its question.
 * Pages other than the current one get the `outOfReach` props.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { rel, width } from '@/core/deviceMetrics';
import { cutOff } from '@/device/screen/cutOff';
import { outOfReach } from '@/device/screen/outOfReach';
import { H1 } from '@/ui/text/textStyles';
import type { Alternative, Question } from '../state/surveyApi';
import { BoolBlock } from './blocks/BoolBlock';
import { EmotionBlock } from './blocks/EmotionBlock';
import { useWording } from './useWording';

interface Props {
  questions: Question[];
  page: number;
  onAnswer: (question: Question, alternative: Alternative) => void;
}

/** The questions side by side. All stay mounted, so that none loses its answer. */
export function Pages({ questions, page, onAnswer }: Props) {
  const wordsOf = useWording();
  const shift = useSharedValue(0);
  // Each page is one `width` wide, so the row comes to rest at `-page * width`: with a width of
  // 400, page 2 brings it to -800. On page 0 the target equals the starting value, and nothing
  // slides.
  useEffect(() => shift.set(withTiming(-page * width)), [shift, page]);
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }] }));
  return (
    <View style={styles.window}>
      <Animated.View style={[styles.row, { width: questions.length * width }, sliding]}>
        {questions.map((question, index) => {
          // A type other than 'BOOL' gets the slider, so a new type of question needs its own case
          // here.
          const Block = question.type === 'BOOL' ? BoolBlock : EmotionBlock;
          const heading = wordsOf(question);
          return (
            <View key={index} {...(index !== page && outOfReach)} style={styles.page}>
              <View style={styles.heading}>
                <H1>{heading}</H1>
              </View>
              <Block
                heading={heading}
                steps={question.alternatives}
                index={index}
                setAnswer={(alternative) => onAnswer(question, alternative)}
              />
            </View>
          );
        })}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, width, alignSelf: 'center', ...cutOff },
  row: { flex: 1, flexDirection: 'row' },
  page: { width, justifyContent: 'center' },
  heading: {
    minHeight: rel(80),
    marginBottom: rel(30),
    paddingHorizontal: rel(30),
    justifyContent: 'center',
  },
});
