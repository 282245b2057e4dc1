import type { RootState } from '@/core/store/RootState';
import { currentRound } from '@/lineup/state/currentRound';

/** Where the voting stands: before a round, in it, between the two, or after the last. */
export type VoteMode = 'BEFORE' | 'DURING' | 'BETWEEN' | 'AFTER';

/** A competition of one round needs no order of rounds: its voting flag tells all. */
export function voteModeOf(round?: number, roundMode?: string | null, rounds?: number): VoteMode {
  if (rounds === 1 || !roundMode) return 'DURING';
  if (roundMode !== 'a') return 'BEFORE';
  return round === 1 ? 'BETWEEN' : 'AFTER';
}

/** How many rounds the competition on air has; 0 when the line-up doesn't know it. */
export const roundsOnAir = ({ app, lineup }: RootState): number =>
  lineup.competitions.find((one) => one.competition_id === app.state.current.competitionNr)
    ?.rounds ?? 0;

/** The mode of the competition on air: one rule for everything on the vote screen. */
export function currentVoteMode(state: RootState): VoteMode {
  const { round, roundMode } = currentRound(state);
  return voteModeOf(round, roundMode, roundsOnAir(state));
}

/** Whether less than three minutes are left until a deadline; one that nobody knows may be near. */
export const closesSoon = (deadline?: number): boolean =>
  !deadline || deadline - Date.now() < 3 * 60_000;
