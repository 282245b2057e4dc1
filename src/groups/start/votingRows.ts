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
   * The most hearts that a member can have given the song: those of two rounds. For the song at
   * place 1, only those of one round, because in a heat it misses the second.
   */
  mostHearts: number;
}

/**
 * The songs of a competition, sorted by the hearts that a group gave them. One song's hearts count
 * twice (`doubled`). To find it, `entries` must already be sorted by hearts, with the most first.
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
  // In a heat, the song at place 1 misses the second round, so its hearts should count twice. But
  // this doesn't look at the place: of the songs that go on to the final (code 1), it takes the one
  // with the most hearts. In the final itself, it takes the winner.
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
