import type { ViewStyle } from 'react-native';

import { openOverlay } from '@/core/life/lifeActions';
import { MinorView } from '../guardian/MinorView';

// The app can be used until the view has something to show, even on a slow network.
const unseen: ViewStyle = { backgroundColor: 'transparent', pointerEvents: 'box-none' };

/**
 * Call it for something that a child may not use yet: it asks for a guardian's approval instead.
 */
export const openMinorView = () =>
  openOverlay(
    <MinorView overlayIsModal={false} overlayCloseButton={false} overlayStyle={unseen} />,
  );
