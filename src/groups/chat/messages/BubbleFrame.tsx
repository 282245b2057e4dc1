import { use, useRef, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { notSelectable } from '@/device/touch/notSelectable';
import { Pressable } from '@/ui/controls/Pressable';
import type { ChatMessage } from '../../state/chat/chatSlice';
import { MessageReactions } from '../reactions/MessageReactions';
import { mergedReactions } from '../reactions/mergedReactions';
import { ChatContext } from './surroundings';

interface Props {
  message: ChatMessage;
  self?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A bubble that can be reacted to: it reports a long press, and shows its reactions. */
export function BubbleFrame({ message, self, style, children }: Props) {
  const t = useTexts('chat.reactions');
  const { longPress, showReactions } = use(ChatContext);
  const frame = useRef<View>(null);
  const reactions = mergedReactions(message.reactions);
  const hasReactions = reactions.size > 0;

  const report = () =>
    frame.current?.measureInWindow((_x, top, _width, height) =>
      longPress?.({ messageId: message.id, top, height, hasReactions }),
    );

  // In a browser, the Enter key and the space bar do the same as a long press on the focused
  // bubble.
  function onKeyDown(event: { key: string; repeat: boolean; preventDefault(): void }) {
    if (event.key !== 'Enter' && event.key !== ' ') return;
    event.preventDefault();
    if (!event.repeat) report();
  }

  return (
    <View style={styles.holder}>
      <Pressable
        ref={frame}
        testID="bubble"
        onLongPress={report}
        accessibilityActions={[{ name: 'longpress', label: t('choose', 'Välj en reaktion') }]}
        onAccessibilityAction={report}
        {...{ onKeyDown }}
        // After a long press, the reactions to choose from are under the finger. A browser would
        // take the end of the touch for a click on one of them.
        onTouchEnd={(event) => event.cancelable && event.preventDefault()}
        style={[styles.bubble, notSelectable, style]}
      >
        {children}
      </Pressable>
      {hasReactions && (
        <MessageReactions
          reactions={reactions}
          left={self}
          onPress={() => showReactions?.(message.id)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  holder: { maxWidth: '100%' },
  bubble: {
    paddingHorizontal: 12,
    paddingTop: 10,
    paddingBottom: 10,
    borderRadius: rel(20),
    backgroundColor: 'white',
  },
});
