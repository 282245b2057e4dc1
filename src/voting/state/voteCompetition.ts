import { createSelector } from 'reselect';

import type { RootState } from '@/core/store/RootState';
import { isSequential } from '@/core/values/collections';
import { getCompetition, type CompetitionDetails } from '@/lineup/state/getCompetition';
import { getEntry } from '@/lineup/state/getEntry';
import type { Entry, ResultRow } from '@/lineup/state/seasonRecords';

/**
 * An entry on the vote screen. It doesn't say who is on stage: that changes all the time, and would
 * redraw every entry.
 */
export type VoteEntry = Entry & {
  finalPosition: number;
  /**
   * How many rounds the entry's own competition has. The vote screen may list the whole season, so
   * entries may differ in this.
   */
  rounds: number;
};
export type VoteCompetition = Omit<CompetitionDetails, 'entries' | 'live' | 'predictionOpen'> & {
  entries: VoteEntry[];
};

export const finalPositionOf = (results: ResultRow[], cid: number | undefined, entryId: number) =>
  results.find((row) => row.competition_id === cid && row.entry_id === entryId)?.final_position ??
  0;

/**
 * The entries on the vote screen: those of the competition on air. If there is none, or if the
 * start order isn't known yet (`startOrder`), those of the whole season. null if the line-up lacks
 * the competition.
 */
export const voteCompetition = createSelector(
  ({ lineup }: RootState) => lineup,
  ({ results }: RootState) => results.results,
  ({ app }: RootState) => (app.startOrder ? app.state.current.competitionNr : 0),
  (lineup, results, competitionNr): VoteCompetition | null => {
    const { live, predictionOpen, entries, ...competition } = getCompetition(
      lineup,
      { current: {} },
      competitionNr,
    );
    if (!entries) return null;
    const { competitionId } = competition as VoteCompetition;
    const list = entries.map(({ onStage, onStageTs, isOut, hasVideo, ...entry }) => ({
      ...entry,
      finalPosition: finalPositionOf(results, competitionId, entry.entry_id),
      rounds: getEntry(lineup, entry.entry_id)?.rounds ?? 0,
    }));
    if (competitionId === 0) list.sort((one, other) => one.entry_id - other.entry_id);
    return { ...(competition as VoteCompetition), entries: list };
  },
);

const GOES_ON_TO_QUALIFICATION = 2;

export const isFinalQualification = createSelector(
  ({ lineup }: RootState) => lineup.competitions,
  ({ app }: RootState) => app.state.current.competitionNr,
  (competitions, competitionNr): boolean => {
    const [lastHeat, qualification] = competitions.slice(-3);
    if (competitions.length < 3 || qualification.competition_id !== competitionNr) return false;
    const { positions } = lastHeat;
    return !isSequential(positions) && Object.values(positions).includes(GOES_ON_TO_QUALIFICATION);
  },
);

/** The entry on stage, or 0. The contest may send it as text. */
export const onStageEntry = ({ app }: Pick<RootState, 'app'>): number =>
  Number(app.state.current.onStage) || 0;

export const songsOnAir = ({ app, lineup }: Pick<RootState, 'app' | 'lineup'>): number[] =>
  lineup.entries
    .filter(({ competition_id }) => competition_id === app.state.current.competitionNr)
    .map(({ entry_id }) => entry_id);
