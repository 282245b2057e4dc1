import type { ViewStyle } from 'react-native';

import { openOverlay } from '@/core/life/lifeActions';
import { MinorView } from '../guardian/MinorView';

// The app can be used until the view has something to show, however slow the network is.
const unseen: ViewStyle = { backgroundColor: 'transparent', pointerEvents: 'box-none' };

/** For whatever a child may not use yet: asks for a guardian's approval instead. */
export const openMinorView = () =>
  openOverlay(
    <MinorView overlayIsModal={false} overlayCloseButton={false} overlayStyle={unseen} />,
  );
