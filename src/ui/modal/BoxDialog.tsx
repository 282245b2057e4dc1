import { cloneElement, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { openOverlay } from '@/core/life/lifeActions';
import { CrossButton } from '../controls/CrossButton';
import { B } from '../text/textStyles';
import { baseColors, centred } from '../colorStyles';
import { VeiledLayer } from './VeiledLayer';

/** What an overlay passes to the view that it shows. */
export interface InOverlay {
  closeOverlay?: () => void;
}

const BARE = {
  overlayCloseButton: false,
  overlayIsModal: false,
  overlayStyle: { backgroundColor: 'transparent' },
};

/**
 * Opens a view over the whole app and its bar. The view must draw a `BoxDialog` itself, because the
 * overlay adds no background and no cross.
 */
export const openDialog = (view: ReactElement<object>) => openOverlay(cloneElement(view, BARE));

interface Props {
  title: string;
  onClose?: () => void;
  /** The back button of the phone or the browser does nothing. */
  ignoresBack?: boolean;
  /** What screen readers say for the cross. */
  closeLabel?: string;
  veil?: string;
  style?: StyleProp<ViewStyle>;
  /** The box doesn't scroll. If the content may be too high, it must scroll by itself. */
  children: ReactNode;
}

/** A white box with a heading and a cross, on a dark background. */
export function BoxDialog({
  title,
  onClose,
  ignoresBack,
  closeLabel,
  veil,
  style,
  children,
}: Props) {
  return (
    <VeiledLayer
      name={title}
      onClose={onClose}
      ignoresBack={ignoresBack}
      margin={rel(30)}
      style={!!veil && { backgroundColor: veil }}
    >
      <View style={[styles.box, style]}>
        <B role="heading" style={styles.title}>
          {title}
        </B>
        <CrossButton
          size={16}
          reach={8}
          label={closeLabel}
          onPress={onClose}
          style={styles.cross}
        />
        {children}
      </View>
    </VeiledLayer>
  );
}

const styles = StyleSheet.create({
  box: {
    width: '100%',
    maxWidth: 500,
    maxHeight: '80%',
    borderRadius: 20,
    backgroundColor: 'white',
  },
  title: {
    paddingHorizontal: 50,
    paddingTop: 18,
    paddingBottom: 16,
    fontSize: rel(22),
    textAlign: 'center',
    color: baseColors.black,
  },
  cross: {
    ...centred,
    position: 'absolute',
    top: 8,
    right: 8,
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: 'white',
    boxShadow: '0 1px 4px rgba(14, 19, 64, 0.25)',
  },
});
