import { useCallback, useState } from 'react';
import { useLocation } from 'react-router';

import { historyEntry } from '@/core/navigation/globalHistory';

/**
 * For `TopTabs`: when the viewer goes back to a page, the tab that they left is open. On a new
 * visit, `first` is open.
 */
export function useKeptTab(first?: string) {
  const { state } = useLocation();
  const [current, setCurrent] = useState<string | undefined>(state?.openTab ?? first);
  const onChange = useCallback((name: string) => {
    setCurrent(name);
    const entry = historyEntry();
    if (entry) entry.state = { ...entry.state, openTab: name };
  }, []);
  return { current, onChange };
}
