import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';

import { SheetBar } from './SheetBar';
import { sheetStyles } from './sheetStyles';

interface Props {
  onClose: () => void;
  children: ReactNode;
  /** Stands below the frame. */
  below?: ReactNode;
}

/** A sheet that is up from the start, with what it holds in a frame. */
export function StandingSheet({ onClose, children, below }: Props) {
  return (
    <View style={sheetStyles.sheet}>
      <SheetBar onClose={onClose} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={sheetStyles.content}
      >
        {children && <View style={sheetStyles.frame}>{children}</View>}
        {below}
      </ScrollView>
    </View>
  );
}
