import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import type { PromptButton } from '@/core/life/lifeActions';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { CrossButton } from '@/ui/controls/CrossButton';
import { Button } from '@/ui/controls/Button';
import { VeiledLayer } from '@/ui/modal/VeiledLayer';
import { Picture } from '@/ui/pictures/Picture';
import { B } from '@/ui/text/textStyles';
import type { Mood } from './useMood';

interface CardProps {
  /**
   * The message. If it is plain text, screen readers use it as the card's name. The card doesn't
   * draw the message: `children` must do that.
   */
  words: ReactNode;
  /** Without it the card has no cross. */
  onClose?: () => void;
  children: ReactNode;
}

/** A white card. A pale veil covers the app behind it, which gets no touches. */
export function Card({ words, onClose, children }: CardProps) {
  const t = useTexts('messages.general');
  const name = typeof words === 'string' && words ? words : t('dialog', 'Meddelande');
  return (
    <VeiledLayer
      role="alertdialog"
      name={name}
      onClose={onClose}
      margin={rel(20)}
      style={styles.veil}
    >
      <View style={styles.card}>
        {children}
        {onClose && (
          <CrossButton size={rel(12)} reach={14} onPress={onClose} style={styles.close} />
        )}
      </View>
    </VeiledLayer>
  );
}

export function MoodPicture({ mood: { exclamation, robot } }: { mood: Mood }) {
  return (
    <>
      <Picture source={robot} style={styles.robot} />
      <B style={styles.exclamation}>{exclamation}</B>
    </>
  );
}

interface ButtonsProps {
  buttons: PromptButton[] | false;
  /** The font size of buttons with `special`. */
  specialSize: number;
  press: (button: PromptButton) => void;
}

export function CardButtons({ buttons, specialSize, press }: ButtonsProps) {
  if (!buttons || !buttons.length) return null;
  return (
    <View style={styles.buttons}>
      {buttons.map((button, index) => (
        <Button
          key={index}
          onPress={() => press(button)}
          shadow={baseColors.pink}
          underlayColor="#ef9dd1"
          style={[
            styles.button,
            button.special && { marginTop: 10, marginBottom: 0, fontSize: rel(specialSize) },
            button.style,
          ]}
        >
          {button.text}
        </Button>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  veil: { backgroundColor: 'rgba(244, 246, 248, 0.8)' },
  card: {
    width: isPhone ? '100%' : rel(400),
    maxHeight: '100%',
    padding: rel(24),
    borderRadius: rel(20),
    backgroundColor: 'white',
    boxShadow: '0 8px 32px rgba(14, 19, 64, 0.18)',
  },
  close: {
    position: 'absolute',
    top: rel(12),
    right: rel(12),
    width: rel(32),
    height: rel(32),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 99,
    backgroundColor: 'white',
    boxShadow: '0 1px 6px rgba(14, 19, 64, 0.25)',
  },
  // On a small phone the text needs the space more than the picture does.
  robot: { width: 200, height: 200, flexShrink: 1, alignSelf: 'center' },
  exclamation: {
    marginTop: rel(16),
    marginBottom: rel(8),
    fontSize: rel(24),
    color: baseColors.black,
  },
  buttons: { alignItems: 'center', marginTop: rel(16) },
  button: {
    width: '100%',
    maxWidth: rel(300),
    marginVertical: 6,
    fontSize: rel(16),
    borderWidth: 2,
    borderColor: baseColors.pink,
    backgroundColor: 'white',
  },
});
