import { viewerIsMinor } from '@/backend/user/isMinor';
import { useDispatch } from '@/core/store/useDispatch';
import { openMinorView } from './openMinorView';

/** Gives what does a thing, or asks a child for a guardian's approval in its place. */
export function useUnlessMinor(): (act: () => unknown) => void {
  const dispatch = useDispatch();
  return (act) =>
    dispatch((_, getState) => {
      if (!viewerIsMinor(getState())) return void act();
      const opening = openMinorView();
      // The view lets touches through until it has something to show, and a second would restart it.
      if (getState().life.overlay?.type !== opening.data.type) dispatch(opening);
    });
}
