import { viewerId } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import type { Places } from './records';
import { CHANGES, compKey } from './slice';

/** A complete prediction that replaces the one before. */
export interface PredictionChange {
  cid: number;
  places: Places;
  /** When it was made, in the device's milliseconds. */
  at: number;
  /** Missing in changes that an older version of the app has stored. */
  season?: number;
  /**
   * The predictions that the service may have had before this change. If it has another one, that
   * was registered on another device since.
   */
  known?: Places[];
  /**
   * The unfinished prediction from before this change, or from before an earlier one that still
   * waits. If the service refuses the change, the viewer gets it back.
   */
  draft?: Places;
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
  if (state.predictions.comps[compKey(cid)]?.[userId]?.result?.length) return undefined;
  // The type is safe: only the outbox of the predictions stores items under `CHANGES`.
  const waiting = state.unfinished.waiting[userId]?.[CHANGES] as PredictionChange[] | undefined;
  return waiting?.findLast((change) => change.cid === cid && isOfSeason(state, change));
}
