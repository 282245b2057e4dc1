import { StyleSheet } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { italics } from '@/device/screen/loadFonts';
import { baseColors } from '@/ui/colorStyles';
import { Text } from '@/ui/text/Text';
import type { Sender } from './useSender';

/** Use it inside another `Text`, which sets the size of the letters. */
export function SenderName({ sender }: { sender: Sender }) {
  const t = useTexts('chat.chat_feed');
  if (sender.isFormer) return <Text style={styles.former}>{t('former', 'Tidigare Medlem')}</Text>;
  return <Text style={styles.name}>{sender.username}</Text>;
}

const styles = StyleSheet.create({
  name: { color: baseColors.darkgray },
  former: { ...italics, color: '#aaa' },
});
