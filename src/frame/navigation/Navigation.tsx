/*
 * Draws the page loader and the bar together, or neither of them, and passes the current path down
 * to the bar.
 */
import { useLocation } from 'react-router';

import { PageLoader } from '@/ui/status/Loader';
import { Bar } from './Bar';
import { useHasBar } from './useHasBar';

export function Navigation() {
  const location = useLocation();
  if (!useHasBar()) return null;
  return (
    <>
      <PageLoader />
      <Bar pathname={location.pathname} />
    </>
  );
}
