import type { RootState } from '@/core/store/RootState';
import { appReducer } from '@/core/contest/appSlice';
import { lineupReducer } from '@/lineup/state/lineupSlice';
import type { Competition } from '@/lineup/state/seasonRecords';

/** For tests: a complete prediction of the third heat, with the ids of its seven songs. */
export const PICKS = [301, 303, 302, 304, 305, 306, 307];

export const heat = (competition_id: number, changes: Partial<Competition> = {}): Competition => ({
  competition_id,
  name: `Deltävling ${competition_id}`,
  location: '',
  city: '',
  start_time: '',
  rounds: 2,
  appVoting: 1,
  predictionsAvailable: 1,
  participants: 7,
  positions: { 1: 1, 2: 1, 3: 2, 4: 2, 5: 3, 6: 3, 7: 3 },
  ...changes,
});

/** A state in which the third heat has its songs and can be predicted. */
export function heatState(
  competitions = [heat(3)],
  current = {},
): Pick<RootState, 'app' | 'lineup'> {
  const start = { type: 'start' };
  const app = appReducer(undefined, start);
  const contestants = PICKS.map((id) => ({
    contestant_id: id - 270,
    song_title: '',
    artist_name: `Artist ${id}`,
  }));
  const entries = PICKS.map((id) => ({
    entry_id: id,
    contestant_id: id - 270,
    competition_id: 3,
    start_number: id - 300,
  }));
  return {
    app: { ...app, state: { ...app.state, current: { availPredictions: [3], ...current } } },
    lineup: { ...lineupReducer(undefined, start), competitions, contestants, entries },
  };
}
