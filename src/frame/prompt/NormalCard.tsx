/*
 * Lays out a prompt as a card with its message, its buttons and its code, and gives the card a way
 * to close only when the prompt is `closeable`.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { H4 } from '@/ui/text/textStyles';
import { Card, CardButtons } from './Card';
import { CodeLine } from './CodeLine';
import type { PromptProps } from './PromptProps';

export function NormalCard({ prompt, close, press }: PromptProps) {
  // A `mess` that is an object, such as an element, is placed as it is, while other messages get
  // the heading style.
  const { mess, children, closeable, code } = prompt;
  return (
    <Card words={mess} onClose={closeable ? close : undefined}>
      {typeof mess === 'object' ? (
        mess
      ) : (
        <H4 style={[styles.text, closeable && styles.besideCross]}>{mess}</H4>
      )}
      <CardButtons buttons={children} specialSize={18} press={press} />
      <CodeLine code={code} isBelowButtons={!!children && children.length > 0} />
    </Card>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: rel(18), lineHeight: rel(24), textAlign: 'left' },
  besideCross: { marginRight: rel(28) },
});
