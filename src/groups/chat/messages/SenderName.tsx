/*
 * Writes a sender's name, as `senderName` words it, in dark gray, or in lighter italics if the
 * sender is marked as former. Both styles leave out the size, which the surrounding `Text` passes
 * on.
 */
import { StyleSheet } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { italics } from '@/device/screen/loadFonts';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import { senderName, type Sender } from './useSender';

/** Use it inside another `Text`, which sets the size of the letters. */
export function SenderName({ sender }: { sender: Sender }) {
  const t = useTexts('chat.chat_feed');
  return <Text style={sender.isFormer ? styles.former : styles.name}>{senderName(sender, t)}</Text>;
}

const styles = StyleSheet.create({
  name: { color: baseColors.darkgray },
  former: { ...italics, color: '#aaa' },
});
