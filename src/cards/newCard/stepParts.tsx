import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { rnd } from '@/core/values/numbers';
import { baseColors } from '@/ui/colorStyles';
import { H1, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';

export const Heading = ({ text, detail }: { text: string; detail?: string }) => (
  <View aria-live="polite" style={styles.heading}>
    <H1 style={styles.headline}>{text}</H1>
    {!!detail && <P style={styles.detail}>{detail}</P>}
  </View>
);

/** Longer than the pause in a double click, which would else answer the next step too. */
const LATE = 500;

/** The button that ends a step, with one of its texts. It takes one press, and is gone then. */
export function StepButton({ texts, onPress }: { texts: string[]; onPress: () => void }) {
  const [choice] = useState(() => rnd(0, texts.length - 1));
  const [isThere, setThere] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setThere(true), LATE);
    return () => clearTimeout(timer);
  }, []);
  const press = () => {
    setThere(false);
    onPress();
  };
  return (
    <View style={styles.place}>
      {isThere && (
        <Theme.Button type="long" lockOnClick onPress={press}>
          {texts[choice]}
        </Theme.Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { gap: rel(6), paddingHorizontal: 10 },
  headline: { fontSize: rel(34), color: baseColors.black },
  detail: { fontSize: rel(16), lineHeight: rel(21) },
  place: { height: 48, alignItems: 'center' },
});
