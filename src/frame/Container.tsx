import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLocation } from 'react-router';

import { getHistory } from '@/core/globalHistory';
import { globalStore } from '@/core/globalStore';
import { makeIdleRequests } from '@/core/idleRequests';
import { Life } from '@/core/Life';
import { closeChatOverlay, connectionState, setPushPath, startStopLife } from '@/core/lifeActions';
import { useAppSelector } from '@/core/useAppSelector';
import { foreground } from '@/device/foreground';
import { network } from '@/device/network';
import { H2, P } from '@/ui/textStyles';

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
  const { pathname } = useLocation();
  const { current } = useAppSelector(({ app }) => app.state);
  const pushPath = useAppSelector(({ life }) => life.pushPath);

  useEffect(() => {
    dispatch(makeIdleRequests()).catch(() => undefined);
    const stops = [
      foreground.subscribe(followForeground),
      network.subscribe((isConnected) => dispatch(connectionState(isConnected))),
    ];
    return () => stops.forEach((stop) => stop());
  }, []);
  useEffect(followForeground, [pushPath]);

  return (
    <View style={styles.screen}>
      <H2>{`Låt ${current.onStage} är på scen`}</H2>
      <P>{current.voting ? 'Röstningen är öppen' : 'Röstningen är stängd'}</P>
      <P>{pathname}</P>
      <Life />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: 'white' },
});
