import { useLocation } from 'react-router';

import { useAppSelector } from '@/core/store/useAppSelector';
import { PageLoader } from '@/ui/status/Loader';
import { avoidLocations } from '../routes/pathRules';
import { Bar } from './Bar';

export function Navigation() {
  const location = useLocation();
  const isCovered = useAppSelector(({ life }) => !!life.overlay || !!life.chatoverlay);
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  if (avoidLocations(location) || isCovered || isLocked) return null;
  return (
    <>
      <PageLoader />
      <Bar pathname={location.pathname} />
    </>
  );
}
