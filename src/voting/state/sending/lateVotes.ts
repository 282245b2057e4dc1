import type { RootState } from '@/core/store/RootState';
import { songsOnAir } from '../voteCompetition';
import type { VoteRecord } from '../voteActions';

/** Those of the votes whose song or round is over. */
export function votesOfThePast(state: RootState, votes: VoteRecord[]): VoteRecord[] {
  const { round = 1, votingClosed } = state.app.state.current;
  const songs = songsOnAir(state);
  const isOver = (entry: number) => songs.length > 0 && !songs.includes(entry);
  return votes.filter(
    ({ entry, ...vote }) => isOver(entry) || vote.round !== round || votingClosed?.includes(entry),
  );
}

/** Whether some of the votes couldn't be given any more. The service takes them for a minute only. */
export const areLate = (state: RootState, votes: VoteRecord[]): boolean =>
  votes.length > 0 &&
  (state.app.state.current.voting === false || votesOfThePast(state, votes).length > 0);
