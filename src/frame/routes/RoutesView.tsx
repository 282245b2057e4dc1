import { StyleSheet } from 'react-native';
import { useStore } from 'react-redux';
import { createPath, useLocation, useNavigate, useRoutes } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { belowPage, insets } from '@/core/deviceMetrics';
import { screenFailed } from '@/core/life/appEvents';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { FirstHeading } from '@/ui/text/FirstHeading';
import { hasStartOrder } from '../hasStartOrder';
import { ToMenu } from '../navigation/ToMenu';
import { AskGuardian } from './AskGuardian';
import { lockedRouteTable } from './lockedRouteTable';
import { avoidLocations, isClosed } from './pathRules';
import { routeTable } from './routeTable';
import { useLastLocations } from './useLastLocations';

/**
 * The screen of the current path. What is on stage, and whether the start order is published, is
 * read from the store without following it. So when a broadcast begins, the open screen isn't
 * redrawn. The next path gets the new values.
 */
export function RoutesView() {
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  const isSignedIn = useAppSelector((state) => !!currentUser(state));
  const isChild = useAppSelector(viewerIsMinor);
  const state = useStore<RootState>().getState();
  const { competitionNr, live } = state.app.state.current;
  const lastLocations = useLastLocations();
  const navigate = useNavigate();
  const location = useLocation();
  const asksGuardian = !isLocked && isClosed(isChild, location.pathname);
  const canVote = hasStartOrder(state) && !!live && !!competitionNr;
  const screen = useRoutes(
    isLocked
      ? lockedRouteTable({ isSignedIn, canVote })
      : routeTable({
          isChild,
          hasStartOrder: hasStartOrder(state),
          competitionNr,
          lastLocations,
        }),
  );
  // Overlays don't count here: while one covers the page, the space for the bar stays. Otherwise
  // the page would be redrawn when the overlay closes.
  const hasBar = !isLocked && !avoidLocations(location);
  return (
    <FirstHeading
      of={location.pathname}
      role="main"
      style={[styles.area, hasBar ? styles.overBar : styles.overSystemBar]}
    >
      <ToMenu />
      <ErrorBoundary
        resetKey={location.key}
        onLeave={() => navigate('/')}
        onError={screenFailed.tell}
      >
        {asksGuardian ? <AskGuardian path={createPath(location)} /> : screen}
      </ErrorBoundary>
    </FirstHeading>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  overBar: { marginBottom: belowPage },
  // Keeps the page above the system's lower bar. A page with a background of its own uses
  // `toTheEdge` to draw it behind that bar, too.
  overSystemBar: insets.bottom ? { paddingBottom: insets.bottom, backgroundColor: PAGE_COLOR } : {},
});
