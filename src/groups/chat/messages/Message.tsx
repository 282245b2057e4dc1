import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { parseMessage, trimString } from '@/feed/state/messageParsers';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import type { ChatMessage } from '../../state/chat/chatSlice';
import { BubbleFrame } from './BubbleFrame';
import { clockTime } from './calendar';
import { PICTURE, ProfilePic } from './ProfilePic';
import { SenderName } from './SenderName';
import { useSender } from './useSender';

/**
 * The sender's name. It stands above messages that aren't the viewer's own. Screen readers find it
 * in each bubble.
 */
export function SenderLine({ memberId }: { memberId: string }) {
  return (
    <Text aria-hidden numberOfLines={1} style={styles.sender}>
      <SenderName sender={useSender(memberId)} />
    </Text>
  );
}

interface Props {
  message: ChatMessage;
  /** Whether it directly follows a text of the same sender and day. */
  isSub: boolean;
  /**
   * Whether no other text of the same sender and day directly follows. Then the sender's picture is
   * beside this one.
   */
  isLast: boolean;
}

/** A member's message: the viewer's own on the right, those of others on the left. */
export function Message({ message, isSub, isLast }: Props) {
  const sender = useSender(message.memberId);
  const { self } = sender;
  const { content = '', createdAt } = message;
  return (
    <View style={[styles.row, self && styles.ownRow, isLast && styles.last]} testID="message">
      <View style={styles.beside}>{isLast && <ProfilePic sender={sender} />}</View>
      <View style={[styles.column, self && styles.ownColumn]}>
        <BubbleFrame message={message} sender={sender} style={self && styles.ownBubble}>
          <Text style={[styles.text, self && styles.ownText]}>
            {isSub ? content : trimString(parseMessage(content).text)}
          </Text>
          <Text style={[styles.time, self && styles.ownText]}>{clockTime(createdAt)}</Text>
        </BubbleFrame>
      </View>
    </View>
  );
}

const SIDE = rel(20);
const GAP = 8;

const styles = StyleSheet.create({
  sender: {
    height: rel(18) + 3,
    marginLeft: SIDE + PICTURE + GAP + 12,
    marginRight: SIDE,
    fontSize: rel(14),
    lineHeight: rel(18),
  },
  row: { flexDirection: 'row', gap: GAP, paddingHorizontal: SIDE, paddingBottom: 4 },
  ownRow: { flexDirection: 'row-reverse' },
  last: { paddingBottom: 10 },
  beside: { width: PICTURE, justifyContent: 'flex-end', paddingBottom: 3 },
  column: { width: '76%', alignItems: 'flex-start' },
  ownColumn: { alignItems: 'flex-end' },
  ownBubble: { backgroundColor: baseColors.blue },
  text: { fontSize: rel(15), lineHeight: rel(18), color: baseColors.black },
  time: { marginTop: 2, fontSize: rel(10), textAlign: 'right', color: baseColors.black },
  ownText: { color: 'white' },
});
