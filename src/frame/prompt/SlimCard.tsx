/*
 * Draws a compact dialog over a dark veil: an optional title, the message, and a row of equally
 * wide buttons. The prompt's buttons and the added close button are first brought to one form, a
 * text and a call, so that the row can draw them alike. The title and message also make up the
 * name that the dialog is announced by.
 */
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { VeiledLayer } from '@/ui/modal/VeiledLayer';
import { B, P } from '@/ui/text/textStyles';
import type { PromptProps } from './PromptProps';

/** A prompt with `layout` 2: some text over a row of text buttons. */
export function SlimCard({ prompt, close, press }: PromptProps) {
  const t = useTexts('messages.general');
  const { mess, title, children, closeable } = prompt;
  // `children` may be missing or `false`, which gives an empty row. The mapping makes a new array,
  // so adding the close button below leaves the prompt's own list in the store unchanged.
  const buttons = (children || []).map((button) => ({
    text: button.text,
    call: () => press(button),
  }));
  // The close button comes last and calls `close` directly, as it has no `call` of its own to run.
  // With two buttons in the prompt, the row then has three.
  if (closeable) buttons.push({ text: t('btn_close', 'Stäng'), call: close });
  // The name must be plain text, so a message that is an element is left out. A title 'Avbryta?'
  // with the message 'Allt går förlorat.' gives two lines. If neither is there, the general name
  // below is used.
  const words = [title, typeof mess === 'string' && mess].filter(Boolean).join('\n');
  return (
    <VeiledLayer
      role="alertdialog"
      name={words || t('dialog', 'Meddelande')}
      onClose={closeable ? close : undefined}
      style={styles.veil}
    >
      <View style={styles.card}>
        <View style={styles.words}>
          {title && (
            <B semi style={styles.title}>
              {title}
            </B>
          )}
          <P style={styles.text}>{mess}</P>
        </View>
        <View style={styles.row}>
          {buttons.map(({ text, call }, index) => (
            <Pressable
              key={index}
              role="button"
              onPress={call}
              style={({ pressed }) => [
                styles.button,
                index > 0 && styles.divided,
                pressed && styles.pressed,
              ]}
            >
              <B semi style={styles.label}>
                {text}
              </B>
            </Pressable>
          ))}
        </View>
      </View>
    </VeiledLayer>
  );
}

const LINE = '#E6E7E9';

const styles = StyleSheet.create({
  veil: { paddingHorizontal: rel(30), backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  card: {
    width: isPhone ? '100%' : rel(400),
    overflow: 'hidden',
    borderRadius: rel(14),
    backgroundColor: 'white',
  },
  words: { gap: rel(8), padding: rel(24) },
  title: { fontSize: rel(16), lineHeight: rel(22), textAlign: 'center', color: baseColors.black },
  text: { width: '100%', fontSize: rel(16), lineHeight: rel(22) },
  row: { flexDirection: 'row' },
  button: {
    flex: 1,
    minHeight: rel(48),
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: rel(8),
    borderTopWidth: 1,
    borderColor: LINE,
  },
  divided: { borderLeftWidth: 1 },
  pressed: { backgroundColor: baseColors.white },
  label: { fontSize: rel(16), textAlign: 'center', color: baseColors.black },
});
