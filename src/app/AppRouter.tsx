import { useLayoutEffect, useSyncExternalStore, type ReactNode } from 'react';
import { Router, useLocation, useNavigate } from 'react-router';

import { setHistory } from '@/core/navigation/globalHistory';
import { createHistory } from '@/core/navigation/history';

const history = createHistory();

/** Puts the router within reach of code outside the screens. */
function CreateGlobalHistory() {
  const navigate = useNavigate();
  const location = useLocation();
  // Before any screen's own effects, which may navigate already.
  useLayoutEffect(() => {
    setHistory({ navigate, location, entries: history.entries });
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
