/*
 * Combines the route with two flags from the store; any one of them is enough to hide the bar, and
 * a change in any is picked up at the next render.
 */
import { useLocation } from 'react-router';

import { useAppSelector } from '@/core/store/useAppSelector';
import { avoidLocations } from '../routes/pathRules';

/** Whether the navigation bar shows now. */
export function useHasBar(): boolean {
  const location = useLocation();
  const isCovered = useAppSelector(({ life }) => !!life.overlay || !!life.chatoverlay);
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  return !avoidLocations(location) && !isCovered && !isLocked;
}
