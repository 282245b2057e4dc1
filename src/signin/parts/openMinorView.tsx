import type { ViewStyle } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { openOverlay } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { MinorView } from '../guardian/MinorView';

// `MinorView` lies over the whole page, but on a slow network it stays empty for a while. Until it
// has something to show, touches reach the page below.
const unseen: ViewStyle = { backgroundColor: 'transparent', pointerEvents: 'box-none' };

/** The latest `onApproved`: the child may press several links while the view is open. */
let next: (() => void) | undefined;

/**
 * Call it for something that a child may not use yet: it asks for a guardian's approval instead.
 * `onApproved` is called if the approval comes while the view is open.
 */
export const openMinorView =
  (onApproved?: () => void): Thunk<void> =>
  (dispatch, getState) => {
    const { life, user } = getState();
    if (!currentUser({ user })) return;
    const isOpen = life.overlay?.type === MinorView;
    if (onApproved || !isOpen) next = onApproved;
    // The view may still be empty, so the child may press again. A second press must not restart
    // it.
    if (isOpen) return;
    const view = (
      <MinorView
        onApproved={onApproved && (() => next?.())}
        overlayIsModal={false}
        overlayCloseButton={false}
        overlayStyle={unseen}
      />
    );
    dispatch(openOverlay(view));
  };
