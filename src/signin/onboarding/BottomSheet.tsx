import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { height, insets, ios, rel, width } from '@/core/deviceMetrics';
import { FieldsScroll } from '@/device/keyboard/FieldsScroll';
import { KeyboardRoom } from '@/device/keyboard/KeyboardRoom';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { SheetBar } from '../parts/sheet/SheetBar';
import { sheetColors } from '../parts/sheet/sheetColors';

interface Props {
  /** Read by screen readers. */
  name: string;
  onClose: () => void;
  /** Gives the sheet the colour and the logo of "Brakko Konto", the account to sign in with. */
  isAccount?: boolean;
  children: ReactNode;
}

/**
 * Scrolls the focused field above the keyboard. An iPhone doesn't need this: there, the whole sheet
 * moves up (`KeyboardRoom`).
 */
const Scroll = ios ? ScrollView : FieldsScroll;

/** A sheet that opens over a carousel to ask for something. */
export function BottomSheet({ name, onClose, isAccount = false, children }: Props) {
  return (
    <View style={[styles.sheet, ios ? styles.ios : styles.android, isAccount && styles.account]}>
      <ModalLayer name={name} onClose={onClose} style={styles.content}>
        <SheetBar onClose={onClose} hasLogo={isAccount} />
        <Scroll keyboardShouldPersistTaps="handled" style={styles.scroll}>
          <View style={styles.box}>{children}</View>
        </Scroll>
      </ModalLayer>
      {ios && <KeyboardRoom least={insets.bottom} />}
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    position: 'absolute',
    zIndex: 999,
    width,
    paddingHorizontal: rel(16),
    borderTopLeftRadius: rel(16),
    borderTopRightRadius: rel(16),
    backgroundColor: 'white',
  },
  ios: { bottom: 0, maxHeight: 0.9 * height, paddingBottom: rel(10) },
  android: { top: 0.15 * height, height: 0.9 * height, paddingBottom: rel(50) + insets.bottom },
  account: { backgroundColor: sheetColors.paper },
  content: { flexShrink: 1 },
  scroll: { flexGrow: 0 },
  box: {
    marginVertical: rel(32),
    padding: rel(20),
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: rel(16),
    borderColor: sheetColors.line,
  },
});
