/*
 * Puts together the screens, the live TV and the parts that run beside them. The nested
 * `BehindLayers` group what lies beneath each further layer, with the routes and the navigation
 * innermost. Several parts have a `Boundary` of their own, so that an error in one of them doesn't
 * take down its neighbours.
 */
import { useEffect, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { closeChatOverlay } from '@/core/life/lifeActions';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { cutOff } from '@/device/screen/cutOff';
import { ChatOverlay } from '@/livetv/parts/ChatOverlay';
import { Boundary } from '@/ui/status/Boundary';
import { AboveBarHost } from '@/ui/modal/AboveBar';
import { ChatBadge } from './autopilot/ChatBadge';
import { CheckIns } from './checkIn/CheckIns';
import { Connection } from './connection/Connection';
import { Foreground } from './Foreground';
import { Navigation } from './navigation/Navigation';
import { Overlay } from './overlay/Overlay';
import { RealTimeHandlers } from './realtime/RealTimeHandlers';
import { RoutesView } from './routes/RoutesView';

function Closing() {
  const dispatch = useDispatch();
  // The dispatch waits for an effect, since rendering must not change the store. `void` drops its
  // result, because React takes whatever an effect returns for a cleanup function.
  useEffect(() => void dispatch(closeChatOverlay()), [dispatch]);
  return null;
}

/**
 * If an error ends the live TV, `Closing` tells the store so. Otherwise the navigation bar would
 * stay hidden.
 */
function GuardedChatOverlay() {
  // When `Closing` has closed the live TV, this turns false and gives the boundary a new
  // `resetKey`.
  const isOpen = useAppSelector(({ life }) => !!life.chatoverlay);
  return (
    <Boundary resetKey={isOpen} fallback={<Closing />}>
      <ChatOverlay />
    </Boundary>
  );
}

/**
 * The screens of a signed-in user, and everything around them. Each element is drawn above those
 * before it.
 */
export function Container({ children }: { children: ReactNode }) {
  // `AboveBarHost` comes after `Navigation` but before the live TV, so its dialogs cover the bar
  // and are themselves covered by the live TV.
  return (
    <View style={[styles.screen, cutOff]}>
      <BehindLayers>
        <BehindLayers>
          <BehindLayers>
            <RoutesView />
            <Navigation />
            <Boundary>
              <ChatBadge />
            </Boundary>
          </BehindLayers>
          <AboveBarHost />
        </BehindLayers>
        <GuardedChatOverlay />
        {children}
      </BehindLayers>
      <Overlay />
      <Boundary>
        <RealTimeHandlers />
      </Boundary>
      <Foreground />
      <Connection />
      <Boundary>
        <CheckIns />
      </Boundary>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'white' },
});
