import { useNavigate } from 'react-router';

import { historyEntry } from './globalHistory';

/** One place back; who has been nowhere else comes home, rather than being held where they are. */
export function useGoBack(): () => void {
  const navigate = useNavigate();
  return () => void (historyEntry(1) ? navigate(-1) : navigate('/', { replace: true }));
}
