import { viewerId } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import type { Places } from './records';
import { CHANGES, compKey } from './slice';

/** A prediction on its way to the service, where it replaces the viewer's earlier one. */
export interface PredictionChange {
  cid: number;
  places: Places;
  /** The device's time when the viewer made the change, in milliseconds. */
  at: number;
  /** Missing in changes that an older version of the app has stored. */
  season?: number;
  /**
   * The predictions that the service may have had before this change. If the service has another
   * one now, the viewer has made it since, on another device.
   */
  known?: Places[];
  /**
   * The unfinished prediction that the viewer gets back if the service refuses this change. It is
   * the one from before the change. If there was none, but an earlier change still waits to be
   * sent, it is the `draft` of that change.
   */
  draft?: Places;
}

/**
 * Whether a change is for the current season. Another season's competition may have the same id.
 */
export const isOfSeason = ({ season }: RootState, change: PredictionChange): boolean =>
  (change.season ?? season.id) === season.id;

/**
 * The viewer's latest change of a prediction, as long as the service has neither accepted nor
 * refused it. Once the prediction has a result, it is too late for a change, so there is none.
 */
export function changeOnItsWay(state: RootState, cid: number): PredictionChange | undefined {
  const userId = viewerId(state);
  if (state.predictions.comps[compKey(cid)]?.[userId]?.result?.length) return undefined;
  // The type is safe: only the outbox of the predictions stores items under `CHANGES`.
  const waiting = state.unfinished.waiting[userId]?.[CHANGES] as PredictionChange[] | undefined;
  return waiting?.findLast((change) => change.cid === cid && isOfSeason(state, change));
}
