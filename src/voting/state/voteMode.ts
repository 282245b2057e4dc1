import type { RootState } from '@/core/store/RootState';
import { currentRound } from '@/lineup/state/currentRound';

/** The state of the voting: before a round, during it, between the rounds, or after the last. */
export type VoteMode = 'BEFORE' | 'DURING' | 'BETWEEN' | 'AFTER';

/**
 * A competition with a single round is always "DURING". `voting` in the contest's state says
 * whether its voting is open.
 */
export function voteModeOf(round?: number, roundMode?: string | null, rounds?: number): VoteMode {
  if (rounds === 1 || !roundMode) return 'DURING';
  if (roundMode !== 'a') return 'BEFORE';
  return round === 1 ? 'BETWEEN' : 'AFTER';
}

export const roundsOnAir = ({ app, lineup }: RootState): number =>
  lineup.competitions.find((one) => one.competition_id === app.state.current.competitionNr)
    ?.rounds ?? 0;

export function currentVoteMode(state: RootState): VoteMode {
  const { round, roundMode } = currentRound(state);
  return voteModeOf(round, roundMode, roundsOnAir(state));
}

export const closesSoon = (deadline?: number): boolean =>
  !deadline || deadline - Date.now() < 3 * 60_000;
