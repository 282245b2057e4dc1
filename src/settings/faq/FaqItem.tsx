import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';

import { rel } from '@/core/deviceMetrics';
import { DEFAULTS } from '@/core/settings/defaults';
import { cutOff } from '@/device/screen/cutOff';
import { outOfReach } from '@/device/screen/outOfReach';
import { facts } from '@/device/system/facts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { B, P } from '@/ui/text/textStyles';
import { FaqText } from './FaqText';
import type { Entry } from './readFaq';
import { useSlide } from './useSlide';

interface Props extends Entry {
  isOpen: boolean;
  onToggle: () => void;
  /** Shows the app's version below the answer, for viewers who write to the support. */
  hasVersion: boolean;
}

/** The answer is mounted only while it is visible, so that its pictures aren't loaded before. */
export function FaqItem({ question, answer, isOpen, onToggle, hasVersion }: Props) {
  const { progress, isDrawn } = useSlide(isOpen);
  const fullHeight = useSharedValue(0);
  const unfolding = useAnimatedStyle(() => ({ height: progress.get() * fullHeight.get() }));
  return (
    <View style={styles.card}>
      <Pressable role="button" aria-expanded={isOpen} onPress={onToggle} style={styles.head}>
        <B style={styles.question}>{question}</B>
      </Pressable>
      <Animated.View {...(!isOpen && outOfReach)} style={[cutOff, unfolding]}>
        {isDrawn && (
          <Pressable
            testID="answer"
            accessible={false}
            tabIndex={-1}
            onPress={onToggle}
            onLayout={({ nativeEvent }) => fullHeight.set(nativeEvent.layout.height)}
            style={styles.answer}
          >
            <FaqText>{answer}</FaqText>
            {hasVersion && (
              <P style={styles.version}>{`\n${facts.appVersion}${DEFAULTS.ENV[0]}`}</P>
            )}
          </Pressable>
        )}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: rel(12), borderRadius: rel(16), backgroundColor: 'white' },
  head: { padding: rel(16), minHeight: 44, justifyContent: 'center', borderRadius: rel(16) },
  question: { fontSize: rel(18), lineHeight: rel(22), color: baseColors.black },
  // Absolute, because the parent's height is 0 when the card begins to open. On a phone, the answer
  // would otherwise be measured as 0 high too.
  answer: { position: 'absolute', top: 0, left: 0, right: 0, padding: rel(16), paddingTop: 0 },
  version: { fontSize: 10, lineHeight: 12, textAlign: 'right', color: '#999999' },
});
