import type { ReactNode } from 'react';
import { View } from 'react-native';

import { FieldsScroll } from '@/device/keyboard/FieldsScroll';
import { ModalLayer } from '@/ui/modal/ModalLayer';
import { ACCOUNT_NAME, SheetBar } from './SheetBar';
import { sheetStyles } from './sheetStyles';

interface Props {
  /** false while the parent hides the sheet, so that it doesn't count as an open dialog. */
  isOpen?: boolean;
  onClose: () => void;
  children: ReactNode;
  /** Drawn below the frame. */
  below?: ReactNode;
}

/** A sheet that appears at once, without sliding up. */
export function StandingSheet({ isOpen, onClose, children, below }: Props) {
  return (
    <ModalLayer name={ACCOUNT_NAME} isOpen={isOpen} onClose={onClose} style={sheetStyles.sheet}>
      <SheetBar onClose={onClose} />
      <FieldsScroll contentContainerStyle={sheetStyles.content}>
        {children && <View style={sheetStyles.frame}>{children}</View>}
        {below}
      </FieldsScroll>
    </ModalLayer>
  );
}
