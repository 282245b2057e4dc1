import { MOST_HEARTS } from '@/core/contest/rules';
import { isSequential } from '@/core/values/collections';
import { integer } from '@/core/values/numbers';
import type { Competition, ResultRow } from '@/lineup/state/seasonRecords';
import type { GroupEntry } from '@/voting/state/selectors';

/** The most hearts that a member can give a song that is on stage in both rounds. */
export const MOST_IN_BOTH = 2 * MOST_HEARTS;

export interface VotingRow {
  entry: GroupEntry;
  /** The song's hearts, in percent of the most that the members who voted could have given it. */
  percent: number;
  /**
   * 1: in the final. 2: still in the competition. 3: out. In the final itself, only the winner has
   * an outcome.
   */
  outcome?: number | 'winner';
  /**
   * The most hearts that a member can have given the song. In a heat, the song at place 1 goes on
   * to the final after the first round, and misses the second. So it can have only half as many.
   */
  mostHearts: number;
}

/**
 * The songs of a competition, with the hearts that a group gave them. The song with the most comes
 * first. Pass `entries` sorted by hearts: if two songs have gone on to the final, only the first of
 * them in `entries` has its hearts doubled.
 */
export function votingRows(
  entries: GroupEntry[],
  { positions }: Pick<Competition, 'positions'>,
  results: Pick<ResultRow, 'entry_id' | 'final_position'>[],
): VotingRow[] {
  const placeOf = ({ entry_id }: GroupEntry) =>
    results.find((row) => row.entry_id === entry_id)?.final_position;
  const codeOf = (entry: GroupEntry) => integer(positions[String(placeOf(entry))]);
  const outcomeOf = (code: number) => {
    if (isSequential(positions)) return code === 1 ? 'winner' : undefined;
    return code >= 1 ? code : undefined;
  };
  // In a heat, one song goes on to the final after the first round. It misses the second round, so
  // its hearts should count twice. But the song that goes on after the second round has the same
  // code, 1. So `find` may take the wrong song: it takes the one with more hearts. In the final
  // itself, it takes the winner.
  const doubled = entries.find((entry) => codeOf(entry) === 1);
  const totalOf = (entry: GroupEntry) => entry.totalVotes * (entry === doubled ? 2 : 1);
  const most = MOST_IN_BOTH * new Set(entries.flatMap(({ votes }) => Object.keys(votes))).size;

  return [...entries]
    .sort((one, other) => totalOf(other) - totalOf(one))
    .map((entry) => ({
      entry,
      percent: most && Math.round((100 * Math.min(totalOf(entry), most)) / most),
      outcome: outcomeOf(codeOf(entry)),
      mostHearts: placeOf(entry) === 1 ? MOST_HEARTS : MOST_IN_BOTH,
    }));
}
