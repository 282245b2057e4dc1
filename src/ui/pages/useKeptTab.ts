import { useCallback, useState } from 'react';
import { useLocation } from 'react-router';

import { historyEntry } from '@/core/navigation/globalHistory';

/** For `TopTabs`: going back leads to the tab that was open, and a new visit to the `first`. */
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
