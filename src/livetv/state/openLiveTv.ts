import { getContentType, TrackAction, TrackView } from '@/backend/accounts/tracking';
import type { Thunk } from '@/core/store/actions';
import { closeChatOverlay, hideLoader, openChatOverlay } from '@/core/life/lifeActions';
import { orientation } from '@/device/screen/orientation';
import { stopAllVideos } from '@/core/life/appEvents';

/**
 * How many milliseconds to wait before the screen is locked to portrait or landscape. A phone may
 * ignore the lock in the very moment in which it reports that it was turned.
 */
const TURN = 10;

export const lockScreen = (to: 'portrait' | 'landscape') =>
  void setTimeout(() => orientation.lock(to), TURN);

/** Shows the live TV on the whole screen, in landscape. */
export const openLiveTv = (): Thunk<void> => (dispatch) => {
  stopAllVideos();
  lockScreen('landscape');
  dispatch(hideLoader());
  dispatch(openChatOverlay());
};

/**
 * Closes the live TV when the viewer wants to leave it. In the store, it is called `chatoverlay`.
 */
export const leaveLiveTv = (): Thunk<void> => (dispatch) => {
  TrackView('groups', getContentType('groups'));
  TrackAction('klick_rotatedevice_daveviru');
  lockScreen('portrait');
  dispatch(closeChatOverlay());
};
