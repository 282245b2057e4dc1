import type { ViewStyle } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { openOverlay } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import { MinorView } from '../guardian/MinorView';

// The page below can be used until the view has something to show, even on a slow network.
const unseen: ViewStyle = { backgroundColor: 'transparent', pointerEvents: 'box-none' };

/** Where the approval leads. If several links come while the view is open, the last one counts. */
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
    // The view lets touches through until it has something to show. A second press must not
    // restart it.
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
