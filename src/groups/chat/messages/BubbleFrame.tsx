import { use, useRef, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { facts } from '@/device/system/facts';
import { isByHand } from '@/device/touch/isByHand';
import { notSelectable } from '@/device/touch/notSelectable';
import { reactionName } from '@/friends/parts/reactionNames';
import { Pressable } from '@/ui/controls/Pressable';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import type { ChatMessage } from '../../state/chat/chatSlice';
import { MessageReactions } from '../reactions/MessageReactions';
import { mergedReactions } from '../reactions/mergedReactions';
import { ChatContext } from './surroundings';
import { senderName, type Sender } from './useSender';

const isBrowser = facts.os === 'web';

interface Props {
  message: ChatMessage;
  sender: Sender;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A bubble that can be reacted to: it reports a long press, and shows its reactions. */
export function BubbleFrame({ message, sender, style, children }: Props) {
  const t = useTexts('chat.reactions');
  const name = senderName(sender, useTexts('chat.chat_feed'));
  const { longPress, showReactions } = use(ChatContext);
  const frame = useRef<View>(null);
  const reactions = mergedReactions(message.reactions);
  const hasReactions = reactions.size > 0;
  const choose = t('choose', 'Välj en reaktion');
  const given = [...new Set(reactions.values())].map(reactionName).join(', ');

  const report = () =>
    frame.current?.measureInWindow((_x, top, _width, height) =>
      longPress?.({ messageId: message.id, top, height, hasReactions }),
    );

  return (
    <View style={styles.holder}>
      <Pressable
        ref={frame}
        testID="bubble"
        onLongPress={report}
        accessibilityActions={[{ name: 'longpress', label: choose }]}
        onAccessibilityAction={report}
        accessibilityHint={given ? `${t('title', 'Reaktioner')}: ${given}. ${choose}` : choose}
        // In a browser, keys and screen readers can't press long. On a phone, a short press does
        // nothing, so there the bubble isn't called a button.
        {...(isBrowser && { role: 'button', onPress: (press) => !isByHand(press) && report() })}
        // After a long press, the reactions to choose from are under the finger. A browser would
        // take the end of the touch for a click on one of them.
        onTouchEnd={(event) => event.cancelable && event.preventDefault()}
        style={[styles.bubble, notSelectable, style]}
      >
        {!!name && <View {...namedDrawing(name)} style={styles.sender} />}
        {children}
      </Pressable>
      {hasReactions && (
        <MessageReactions
          reactions={reactions}
          left={sender.self}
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
  // Invisible: only a screen reader needs the sender's name in each bubble. Android skips a view
  // without a size.
  sender: { position: 'absolute', width: 1, height: 1 },
});
