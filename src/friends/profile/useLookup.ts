import { useLocation } from 'react-router';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useLookups } from '../parts/useLookups';
import { personOf } from '../state/selectors';

/**
 * Whether somebody's data is on the device. If not, it is fetched, once each time the page opens.
 */
export function useLookup(userId: string): boolean {
  const isKnown = useAppSelector((state) => {
    const person = personOf(state, userId);
    return !!person && (!person.missing || !!person.deleted);
  });
  useLookups(isKnown ? [] : [userId], useLocation().key);
  return isKnown;
}
