import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { useDispatch } from '@/core/store/useDispatch';
import { openMinorView } from '@/signin/parts/openMinorView';

/** Gives what does a thing, or asks a child for a guardian's approval in its place. */
export function useUnlessMinor(): (act: () => unknown) => void {
  const dispatch = useDispatch();
  return (act) =>
    dispatch(
      (_, getState) => void (isMinor(currentUser(getState())) ? dispatch(openMinorView()) : act()),
    );
}
