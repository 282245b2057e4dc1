import { LATE_HEARTS_TIME } from '@/core/contest/rules';
import type { RootState } from '@/core/store/RootState';
import { finalPositionOf, songsOnAir } from '../voteCompetition';
import type { VoteRecord } from '../voteActions';

/** Those of the votes that couldn't be given any more: the song is judged, or its round is over. */
export function votesOfThePast(state: RootState, votes: VoteRecord[]): VoteRecord[] {
  const { round = 1, voting, votingClosed, competitionNr } = state.app.state.current;
  const songs = songsOnAir(state);
  const isOver = (entry: number) =>
    (songs.length > 0 && !songs.includes(entry)) ||
    votingClosed?.includes(entry) ||
    // During the voting, only a judged song has a place. After the last round, all songs have one.
    (!!voting && finalPositionOf(state.results.results, competitionNr, entry) > 0);
  return votes.filter((vote) => vote.round !== round || isOver(vote.entry));
}

/**
 * Whether some of the votes couldn't be given any more. The service accepts them for only a minute.
 */
export const areLate = (state: RootState, votes: VoteRecord[]): boolean =>
  votes.length > 0 &&
  (state.app.state.current.voting === false || votesOfThePast(state, votes).length > 0);

/** Returns a function that tells how many milliseconds ago it was first called for a vote. */
export function stopwatch(): (vote: VoteRecord) => number {
  const since = new WeakMap<VoteRecord, number>();
  return (vote) => {
    const begun = since.get(vote) ?? Date.now();
    since.set(vote, begun);
    return Date.now() - begun;
  };
}

const lateFor = stopwatch();

/** Those of the votes that the service can't take any more: they were late a minute ago. */
export const votesOver = (state: RootState, votes: VoteRecord[]): VoteRecord[] =>
  (state.app.state.current.voting ? votesOfThePast(state, votes) : votes).filter(
    (vote) => lateFor(vote) >= LATE_HEARTS_TIME,
  );
