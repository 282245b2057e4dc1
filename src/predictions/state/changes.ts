import { viewerId } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import type { Places } from './records';

/** The outbox with the viewer's changes that the service must know of. */
export const CHANGES = 'predictions';

export interface PredictionChange {
  cid: number;
  places: Places;
  /** Otherwise the service is asked to remove what it has. */
  isComplete: boolean;
  /** When it was made, in the device's milliseconds. */
  at: number;
  /** What the service may have had by then. Anything else was registered on another device since. */
  known?: Places[];
}

/** The viewer's latest change of a competition, until the service has taken or refused it. */
export const changeOnItsWay = (state: RootState, cid: number): PredictionChange | undefined =>
  // Only that outbox has stored them.
  (
    state.unfinished.waiting[viewerId(state)]?.[CHANGES] as PredictionChange[] | undefined
  )?.findLast((change) => change.cid === cid);
