import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getHistory } from '@/core/globalHistory';
import { globalStore } from '@/core/globalStore';
import { makeIdleRequests } from '@/core/idleRequests';
import { Life } from '@/core/Life';
import { closeChatOverlay, connectionState, setPushPath, startStopLife } from '@/core/lifeActions';
import { useAppSelector } from '@/core/useAppSelector';
import { foreground } from '@/device/foreground';
import { network } from '@/device/network';
import { Onboarding } from '@/signin/onboarding/Onboarding';
import { touchWatcher } from '@/ui/touches';
import { Overlay } from './overlay/Overlay';
import { RoutesView } from './routes/RoutesView';

const { dispatch, getState } = globalStore;

function followForeground(): void {
  const isActive = foreground.state() === 'active';
  const { runLife, pushPath } = getState().life;
  if (runLife !== isActive) dispatch(startStopLife(isActive));
  if (!isActive || !pushPath) return;
  dispatch(setPushPath(false));
  dispatch(closeChatOverlay());
  getHistory().navigate?.(pushPath);
}

/** The frame of a signed-in user's app. */
export function Container() {
  const pushPath = useAppSelector(({ life }) => life.pushPath);
  const [isIdle, setIdle] = useState(false);

  useEffect(() => {
    dispatch(makeIdleRequests()).then(
      () => setIdle(true),
      () => undefined,
    );
    const stops = [
      foreground.subscribe(followForeground),
      network.subscribe((isConnected) => dispatch(connectionState(isConnected))),
    ];
    return () => stops.forEach((stop) => stop());
  }, []);
  useEffect(followForeground, [pushPath]);

  return (
    <View style={styles.screen} {...touchWatcher}>
      <RoutesView />
      {isIdle && <Onboarding />}
      <Overlay />
      <Life />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: 'white' } });
