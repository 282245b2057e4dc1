import { viewerIsMinor } from '@/backend/user/isMinor';
import { useDispatch } from '@/core/store/useDispatch';
import { openMinorView } from './openMinorView';

/**
 * Returns a function that runs `act`, or asks for a guardian's approval if the viewer is a child.
 */
export function useUnlessMinor(): (act: () => unknown) => void {
  const dispatch = useDispatch();
  return (act) =>
    dispatch((_, getState) => {
      if (viewerIsMinor(getState())) dispatch(openMinorView());
      else act();
    });
}
