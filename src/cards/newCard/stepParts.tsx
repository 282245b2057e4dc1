/*
 * The heading and the buttons that the steps share. `StepButtons` remembers a press for as long as
 * it is mounted, so a step that asks again must be mounted anew.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { rnd } from '@/core/values/numbers';
import { baseColors } from '@/ui/colorStyles';
import type { ButtonType } from '@/ui/controls/buttonStyles';
import { Aloud } from '@/ui/text/Aloud';
import { H1, P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';

interface HeadingProps {
  text: string;
  /**
   * An empty text counts as none, and isn't drawn as a bare string, which a `View` can't hold.
   */
  detail?: string;
  /** Shown below, and said with the heading. */
  children?: ReactNode;
}

export const Heading = ({ text, detail, children }: HeadingProps) => (
  <Aloud>
    <View style={styles.heading}>
      <H1 style={styles.headline}>{text}</H1>
      {!!detail && <P style={styles.detail}>{detail}</P>}
    </View>
    {children}
  </Aloud>
);

export interface Choice {
  text: string;
  onPress: () => void;
  /**
   * Without a type, the button is 'long'.
   */
  type?: ButtonType;
  jury?: number;
}

/** The buttons of a step of `GetCardOverlayView`. After one press they all disappear. */
export function StepButtons({ choices }: { choices: Choice[] }) {
  const [isPressed, setPressed] = useState(false);
  // The buttons are told to go before the choice runs, and nothing brings them back, even if its
  // work fails later.
  const press = ({ onPress }: Choice) => {
    setPressed(true);
    onPress();
  };
  return (
    <View style={styles.place}>
      {!isPressed &&
        choices.map((choice, at) => (
          <Theme.Button
            key={at}
            type={choice.type ?? 'long'}
            jury={choice.jury}
            lockOnClick
            onPress={() => press(choice)}
          >
            {choice.text}
          </Theme.Button>
        ))}
    </View>
  );
}

/** A step's only button. Its text is one of `texts`, chosen at random. */
export function StepButton({ texts, onPress }: { texts: string[]; onPress: () => void }) {
  // The index is chosen once, so the text doesn't change when the step is drawn again. With 8
  // texts it is 0 to 7. `texts` must not be empty.
  const [choice] = useState(() => rnd(0, texts.length - 1));
  return <StepButtons choices={[{ text: texts[choice], onPress }]} />;
}

/**
 * `place` has a fixed height, so its room stays when the buttons are gone.
 */
const styles = StyleSheet.create({
  heading: { gap: rel(6), paddingHorizontal: 10 },
  headline: { fontSize: rel(34), color: baseColors.black },
  detail: { fontSize: rel(16), lineHeight: rel(21) },
  place: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'center',
    gap: 10,
  },
});
