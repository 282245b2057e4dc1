import type { RootState } from '@/core/store/RootState';

/** The entries of the competition on air. */
export const songsOnAir = ({ app, lineup }: RootState): number[] =>
  lineup.entries
    .filter(({ competition_id }) => competition_id === app.state.current.competitionNr)
    .map(({ entry_id }) => entry_id);
