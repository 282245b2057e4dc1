import { useNavigate } from 'react-router';

import { historyEntry } from './globalHistory';

/** Leads back one page, or to the start page if the app was opened on this page. */
export function useGoBack(): () => void {
  const navigate = useNavigate();
  return () => void (historyEntry(1) ? navigate(-1) : navigate('/', { replace: true }));
}
