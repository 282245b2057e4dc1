import { useLocation } from 'react-router';

import { avoidLocations } from '@/core/navigation/avoidLocations';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Bar } from './Bar';

/** The bar along the bottom edge, on every screen that leaves it room. */
export function Navigation() {
  const location = useLocation();
  const isCovered = useAppSelector(({ life }) => !!life.overlay || !!life.chatoverlay);
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  if (avoidLocations(location) || isCovered || isLocked) return null;
  return <Bar pathname={location.pathname} />;
}
