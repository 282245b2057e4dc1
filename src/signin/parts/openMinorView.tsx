import type { ViewStyle } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { openOverlay } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { MinorView } from '../guardian/MinorView';

// `MinorView` lies over the whole page, but on a slow network it stays empty for a while. Until it
// has something to show, touches reach the page below.
const unseen: ViewStyle = { backgroundColor: 'transparent', pointerEvents: 'box-none' };

// While the view is empty, the child may press several things. An approval opens only the latest.
let next: (() => void) | undefined;
let hasReplacedScreen = false;

/**
 * Call it for something that a child may not use yet: it asks for a guardian's approval instead.
 * `onApproved` is called if the approval comes while the view is open. Set `replacesScreen` if the
 * child is led to another screen than the one that they wanted: then the view tells why, even if the
 * approval can't be read.
 */
export const openMinorView =
  (onApproved?: () => void, replacesScreen = false): Thunk<void> =>
  (dispatch, getState) => {
    const { life, user } = getState();
    if (!currentUser({ user })) return;
    const isOpen = life.overlay?.type === MinorView;
    next = onApproved;
    hasReplacedScreen = replacesScreen || (isOpen && hasReplacedScreen);
    // The view may still be empty, so the child may press again. A second press must not restart
    // it.
    if (isOpen) return;
    const view = (
      <MinorView
        onApproved={() => next?.()}
        replacesScreen={() => hasReplacedScreen}
        overlayIsModal={false}
        overlayCloseButton={false}
        overlayStyle={unseen}
      />
    );
    dispatch(openOverlay(view));
  };
