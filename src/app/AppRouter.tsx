import { useLayoutEffect, useSyncExternalStore, type ReactNode } from 'react';
import { Router, useLocation, useNavigate } from 'react-router';

import { setHistory } from '@/core/navigation/globalHistory';
import { createHistory } from '@/core/navigation/history';
import { wayBack } from '@/device/screen/wayBack';

const history = createHistory();
wayBack.leadThrough(history);

/** Lets code outside the screens use the router. */
function CreateGlobalHistory() {
  const navigate = useNavigate();
  const location = useLocation();
  // The effects of the screens may navigate at once. A layout effect runs before them.
  useLayoutEffect(() => {
    setHistory({ navigate, location, entries: history.entries, startAnew: history.startAnew });
  }, [navigate, location]);
  return null;
}

export function AppRouter({ children }: { children: ReactNode }) {
  const location = useSyncExternalStore(history.listen, () => history.location);
  return (
    <Router location={location} navigationType={history.action} navigator={history}>
      <CreateGlobalHistory />
      {children}
    </Router>
  );
}
