import { closeDialogs } from '@/core/navigation/followLink';
import { getHistory } from '@/core/navigation/globalHistory';
import type { Action, Thunk } from '@/core/store/actions';

const PATH = '/seasonschange';

/** An open dialog closes, because it may still offer old songs. */
function leadToNewSeason(): void {
  const { location, navigate } = getHistory();
  if (location?.pathname === PATH) return;
  closeDialogs();
  navigate?.(PATH);
}

/**
 * If a new season begins while the app runs, a page plays a clip while the new songs are loaded.
 */
export const changeContest =
  (change: Action): Thunk<void> =>
  (dispatch, getState) => {
    const { id } = getState().season;
    dispatch(change);
    if (id !== -1 && id !== getState().season.id) leadToNewSeason();
  };
