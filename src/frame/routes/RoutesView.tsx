import { StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import { useLocation, useNavigate, useRoutes } from 'react-router';

import { currentUser } from '@/backend/currentUser';
import { isMinor } from '@/backend/isMinor';
import { avoidLocations } from '@/core/avoidLocations';
import { navigationMargin } from '@/core/deviceMetrics';
import type { RootState } from '@/core/rootReducer';
import { useAppSelector } from '@/core/useAppSelector';
import { hasStartOrder } from '../hasStartOrder';
import { LockedRoutes } from './LockedRoutes';
import { routeTable } from './routeTable';
import { useLastLocations } from './useLastLocations';

/**
 * The screen of the current path. What its table depends on is read afresh at each change of the
 * route, and by itself redraws nothing: a broadcast that goes live must not touch an open screen.
 */
export function RoutesView() {
  const isLocked = useAppSelector(({ app }) => !!app.lockdown);
  const isSignedIn = useAppSelector((state) => !!currentUser(state));
  const isChild = useAppSelector((state) => isMinor(currentUser(state)));
  const state = useStore<RootState>().getState();
  const { competitionNr, live } = state.app.state.current;
  const lastLocations = useLastLocations();
  const navigate = useNavigate();
  const location = useLocation();
  const screen = useRoutes(
    routeTable({
      isChild,
      hasStartOrder: hasStartOrder(state),
      competitionNr,
      lastLocations,
      navigate,
    }),
  );

  if (isLocked) {
    const canVote = hasStartOrder(state) && !!live && !!competitionNr;
    return (
      <View style={styles.area}>
        <LockedRoutes isSignedIn={isSignedIn} canVote={canVote} />
      </View>
    );
  }
  const isBarHidden = avoidLocations(location) || !!state.life.overlay || !!state.life.chatoverlay;
  return (
    <View style={[styles.area, { marginBottom: isBarHidden ? 0 : navigationMargin }]}>
      {screen}
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
