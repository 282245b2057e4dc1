import { getContentType, TrackAction, TrackView } from '@/backend/accounts/tracking';
import type { Thunk } from '@/core/store/actions';
import { closeChatOverlay, hideLoader, openChatOverlay } from '@/core/life/lifeActions';
import { orientation } from '@/device/screen/orientation';
import { stopAllVideos } from '@/core/life/appEvents';

/** A lock in the very moment of a turn is lost. */
const TURN = 10;

export const lockScreen = (to: 'portrait' | 'landscape') =>
  void setTimeout(() => orientation.lock(to), TURN);

/** Lays the broadcast across the whole screen. */
export const openLiveTv = (): Thunk<void> => (dispatch) => {
  stopAllVideos();
  lockScreen('landscape');
  dispatch(hideLoader());
  dispatch(openChatOverlay());
};

/** The viewer's own way out. */
export const leaveLiveTv = (): Thunk<void> => (dispatch) => {
  TrackView('groups', getContentType('groups'));
  TrackAction('klick_rotatedevice_daveviru');
  lockScreen('portrait');
  dispatch(closeChatOverlay());
};
