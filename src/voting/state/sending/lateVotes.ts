import { LATE_HEARTS_TIME } from '@/core/contest/rules';
import type { RootState } from '@/core/store/RootState';
import { finalPositionOf, songsOnAir } from '../voteCompetition';
import type { VoteRecord } from '../voteActions';

/**
 * Returns the votes whose voting is over: the song is decided, or its round or competition has
 * ended.
 */
export function votesOfThePast(state: RootState, votes: VoteRecord[]): VoteRecord[] {
  const { round = 1, voting, votingClosed, competitionNr } = state.app.state.current;
  const songs = songsOnAir(state);
  const isOver = (entry: number) =>
    (songs.length > 0 && !songs.includes(entry)) ||
    votingClosed?.includes(entry) ||
    // A song that has a place while the voting is open is decided, and takes no more hearts. After
    // the last round every song has a place, also those that took hearts until the end. So places
    // count only while the voting is open.
    (!!voting && finalPositionOf(state.results.results, competitionNr, entry) > 0);
  return votes.filter((vote) => vote.round !== round || isOver(vote.entry));
}

/**
 * Whether the voting is over for some of the votes. The service still accepts them for a minute, so
 * they are urgent.
 */
export const areLate = (state: RootState, votes: VoteRecord[]): boolean =>
  votes.length > 0 &&
  (state.app.state.current.voting === false || votesOfThePast(state, votes).length > 0);

/**
 * Returns a function that tells how many milliseconds ago it was first called with the same vote.
 */
export function stopwatch(): (vote: VoteRecord) => number {
  const since = new WeakMap<VoteRecord, number>();
  return (vote) => {
    const begun = since.get(vote) ?? Date.now();
    since.set(vote, begun);
    return Date.now() - begun;
  };
}

const lateFor = stopwatch();

/**
 * Returns the votes that the service no longer accepts, because they have been late for a minute.
 */
export const votesOver = (state: RootState, votes: VoteRecord[]): VoteRecord[] =>
  (state.app.state.current.voting ? votesOfThePast(state, votes) : votes).filter(
    (vote) => lateFor(vote) >= LATE_HEARTS_TIME,
  );
