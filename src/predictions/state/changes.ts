import { viewerId } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import type { Places } from './records';
import { compKey } from './slice';

/** The outbox with the viewer's changes that the service must know of. */
export const CHANGES = 'predictions';

export interface PredictionChange {
  cid: number;
  places: Places;
  /** Otherwise the service is asked to remove what it has. */
  isComplete: boolean;
  /** When it was made, in the device's milliseconds. */
  at: number;
  /** Missing in those that an older version of the app has stored. */
  season?: number;
  /** What the service may have had by then. Anything else was registered on another device since. */
  known?: Places[];
}

/** Each season numbers its competitions anew. */
export const isOfSeason = ({ season }: RootState, change: PredictionChange): boolean =>
  (change.season ?? season.id) === season.id;

/**
 * The viewer's latest change of a competition, until the service has taken or refused it. Once the
 * prediction is scored, it is too late for a change.
 */
export function changeOnItsWay(state: RootState, cid: number): PredictionChange | undefined {
  const userId = viewerId(state);
  if (state.predictions.comps[compKey(cid)]?.[userId]?.result) return undefined;
  // Only that outbox has stored them.
  const waiting = state.unfinished.waiting[userId]?.[CHANGES] as PredictionChange[] | undefined;
  return waiting?.findLast((change) => change.cid === cid && isOfSeason(state, change));
}
