import { useNavigate } from 'react-router';

import { historyEntry } from './globalHistory';

/** Goes back one place, or to the start page if there is none. */
export function useGoBack(): () => void {
  const navigate = useNavigate();
  return () => void (historyEntry(1) ? navigate(-1) : navigate('/', { replace: true }));
}
