import { StyleSheet, View, type ViewStyle } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { keyboard } from '@/device/keyboard/keyboard';
import { H2 } from '@/ui/text/textStyles';
import { LrChatBottom } from './LrChatBottom';

/**
 * Stays empty, because the app doesn't show a live blog's messages. A touch closes the keyboard.
 */
const LrChatView = () => (
  <View
    onStartShouldSetResponder={() => true}
    onResponderGrant={keyboard.dismiss}
    style={styles.area}
  />
);

/** The panel beside or below the live TV, with the field for questions to a live blog. */
export function ChatPanel({ style }: { style: ViewStyle }) {
  const t = useTexts('chat.general');
  const activeLR = useAppSelector(({ lrChat }) => lrChat.activeLR);
  const hasExperts = useAppSelector(({ expertsChat }) => !!expertsChat.activeExpertsChat);
  return (
    <View testID="tv-panel" style={[styles.panel, style]}>
      {activeLR || hasExperts ? (
        <LrChatView />
      ) : (
        <H2 white role="heading" style={styles.noChats}>
          {t('no_chats', 'Just nu finns det inga aktiva chattar igång.')}
        </H2>
      )}
      {activeLR && <LrChatBottom stream={activeLR.stream} />}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1, justifyContent: 'center' },
  area: { flex: 1 },
  noChats: { margin: 30, fontSize: 20 },
});
