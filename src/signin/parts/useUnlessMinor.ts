import { viewerIsMinor } from '@/backend/user/isMinor';
import { useDispatch } from '@/core/store/useDispatch';
import { openMinorView } from './openMinorView';

/**
 * Returns a function that runs `act`. If the viewer sees only the reduced app for children, it
 * opens `MinorView` instead, which asks for a guardian's approval.
 */
export function useUnlessMinor(): (act: () => unknown) => void {
  const dispatch = useDispatch();
  return (act) =>
    dispatch((_, getState) => {
      if (viewerIsMinor(getState())) dispatch(openMinorView());
      else act();
    });
}
