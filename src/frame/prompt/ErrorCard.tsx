/*
 * Puts an error prompt together from the shared card parts: picture, message, buttons and code, in
 * that order. The message is passed twice, because the card uses it only as its name and `P` draws
 * it.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { P } from '@/ui/text/textStyles';
import { Card, CardButtons, MoodPicture } from './Card';
import { CodeLine } from './CodeLine';
import type { PromptProps } from './PromptProps';
import type { Mood } from './useMood';

export function ErrorCard({ prompt, close, press, mood }: PromptProps & { mood: Mood }) {
  // `children` are the prompt's button descriptions, not React elements. With false or an empty
  // list no buttons appear, and the code line then keeps its smaller margin.
  const { mess, children, closeable, code } = prompt;
  return (
    <Card words={mess} onClose={closeable ? close : undefined}>
      <MoodPicture mood={mood} />
      <P style={styles.text}>{mess}</P>
      <CardButtons buttons={children} specialSize={14} press={press} />
      <CodeLine code={code} isBelowButtons={!!children && children.length > 0} />
    </Card>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: rel(16), lineHeight: rel(22), textAlign: 'left' },
});
