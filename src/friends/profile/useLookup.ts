import { useLocation } from 'react-router';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useLookups } from '../parts/useLookups';
import { personOf } from '../state/selectors';

/** Whether the device knows about somebody. If not, this looks them up. */
export function useLookup(userId: string): boolean {
  const isKnown = useAppSelector((state) => {
    const person = personOf(state, userId);
    return !!person && (!person.missing || !!person.deleted);
  });
  useLookups(isKnown ? [] : [userId], useLocation().key);
  return isKnown;
}
