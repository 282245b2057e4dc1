import { MOST_HEARTS } from '@/core/contest/rules';
import { isSequential } from '@/core/values/collections';
import { integer } from '@/core/values/numbers';
import type { Competition, ResultRow } from '@/lineup/state/seasonRecords';
import type { GroupEntry } from '@/voting/state/selectors';

/** The most hearts that a member can give a song that is on stage in both rounds. */
export const MOST_IN_BOTH = 2 * MOST_HEARTS;

export interface VotingRow {
  entry: GroupEntry;
  /** The song's hearts, in percent of `MOST_IN_BOTH` for each member who voted. */
  percent: number;
  /**
   * What the song's place leads to: 1 is the final, 2 the qualification, 3 is out. In the final
   * itself, only the winner has an outcome.
   */
  outcome?: number | 'winner';
  /**
   * The most hearts that a member can have given the song: those of two rounds. For the song at
   * place 1, only those of one round, because nobody can vote for it in the second. This treats
   * every competition like a heat with two rounds.
   */
  mostHearts: number;
}

/**
 * Sorts the songs of a competition by the hearts that a group gave them, after doubling the hearts
 * of one song. Pass `entries` with the most hearts first, because their order decides which song
 * that is (`doubled`).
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
  // This song's hearts count twice. That is meant for the song at place 1 of a heat, because nobody
  // can vote for it in the second round. But of all songs with code 1, `find` takes the one with
  // the most hearts, which may be another. In the final itself, it takes the winner.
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
